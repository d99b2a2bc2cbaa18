namespace Varnholt.Tests;

public class GetItemsTests
{
    const int Peach = 12, GoldApple = 18;

    [Fact]
    public void A_small_gain_goes_by_itself_or_with_the_next_press_which_reaches_what_lies_behind()
    {
        using var farm = new PlayedFarm().Begin();
        UIHelper.Show<UIAchievement>();
        farm.Wait(1);
        ItemHelper.ShowUIGetItems(Peach);
        farm.Wait(.4);
        Assert.NotNull(UIHelper.Visible<UIGetItems>());
        farm.Wait(1.5);
        Assert.Null(UIHelper.Visible<UIGetItems>());

        ItemHelper.ShowUIGetItems(Peach);
        farm.Wait(.4).Click(UIHelper.Visible<UIAchievement>()!.View.ESCloseBtn.View.E_CloseButton);
        Assert.Equal((null, null), (UIHelper.Visible<UIGetItems>(), UIHelper.Visible<UIAchievement>()));
    }

    [Fact]
    public void What_is_rare_or_much_stays_until_it_is_claimed()
    {
        using var farm = new PlayedFarm().Begin();
        foreach (int[] gain in (int[][])[[GoldApple], [Peach, Peach, Peach]])
        {
            ItemHelper.ShowUIGetItems(gain);
            farm.Wait(5).Click(UIHelper.Visible<UIGetItems>()!.View.ESGetBtn.View.E_GetButton);
            Assert.Null(UIHelper.Visible<UIGetItems>());
        }
    }
}
