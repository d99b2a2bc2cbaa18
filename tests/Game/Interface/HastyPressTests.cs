namespace Varnholt.Tests;

public class HastyPressTests
{
    [Fact]
    public void A_window_hears_no_press_before_it_has_unfolded_and_its_last_one_reaches_nothing_behind_it()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Wait(2);
        var open = UIHelper.Get<UICurrencyBar>()!.View.ESSettingBtn.View.E_SettingButton;
        farm.Click(open);
        var close = UIHelper.Visible<UISetting>()!.View.ESCloseBtn.View.E_CloseButton;
        farm.Hand.Press(close);
        Assert.NotNull(UIHelper.Visible<UISetting>());

        farm.Click(close);
        Assert.Null(UIHelper.Visible<UISetting>());
        farm.Hand.Press(open);      // the window is still leaving, and lies over it
        Assert.Null(UIHelper.Visible<UISetting>());
        farm.Wait(.3);
        farm.Hand.Press(open);
        Assert.NotNull(UIHelper.Visible<UISetting>());
    }
}
