namespace Varnholt.Tests;

public class GetItemsTests
{
    const int Peach = 12, GoldApple = 18;

    static void Get(params int[] seeds) => ItemHelper.ShowUIGetItems([.. seeds.Select(static seed => new ItemCount { itemId = seed, count = 1, rewardType = ERewardType.Prop })]).Forget();

    [Fact]
    public void A_small_gain_goes_by_itself_or_with_the_next_press_which_reaches_what_lies_behind()
    {
        using var farm = new PlayedFarm().Begin();
        UIHelper.Show<UIAchievement>();
        farm.Wait(1);
        Get(Peach);
        farm.Wait(.4);
        Assert.NotNull(UIHelper.Visible<UIGetItems>());
        farm.Wait(1.5);
        Assert.Null(UIHelper.Visible<UIGetItems>());

        Get(Peach);
        farm.Wait(.4).Click(UIHelper.Visible<UIAchievement>()!.View.ESCloseBtn.View.E_CloseButton);
        Assert.Equal((null, null), (UIHelper.Visible<UIGetItems>(), UIHelper.Visible<UIAchievement>()));
    }

    [Fact]
    public void What_is_rare_or_much_or_earned_stays_until_it_is_claimed()
    {
        using var farm = new PlayedFarm().Begin();
        foreach (int[] gain in (int[][])[[GoldApple], [Peach, Peach, Peach], [Peach]])
        {
            if (gain is [Peach]) ItemHelper.ShowEarned(Peach);
            else Get(gain);
            farm.Wait(5).Click(UIHelper.Visible<UIGetItems>()!.View.ESGetBtn.View.E_GetButton);
            Assert.Null(UIHelper.Visible<UIGetItems>());
        }
    }
}
