namespace Varnholt.Tests.Interface;

public sealed class MainScreenTests : IDisposable
{
    readonly PlayedFarm farm = new();

    public MainScreenTests()
    {
        farm.Begin();
        QuestHelper.GetQuestReward(farm.Scene, QuestHelper.GetCurQuest(farm.Scene)!.configId);      // the one for the tutorial
    }

    public void Dispose() => farm.Dispose();

    [Fact]
    public void A_pressed_claim_flies_to_the_counter_and_shows_the_next_quest()
    {
        farm.Wait(2);
        var strip = UIHelper.Get<UIMain>()!.View.ESQuestBar;
        var quest = strip.quest!;
        Assert.False(strip.View.E_Button.Node.Active);
        quest.FinishProgress();
        farm.Wait(.1);

        var counter = UIHelper.Get<UICurrencyBar>()!.View.ESCurrencyBar.View.ESMoneyText.View.E_MoneyValueText;
        string before = counter.Text;
        farm.Click(strip.View.E_Button);
        farm.Wait(.1);
        Assert.NotSame(quest, strip.quest);
        Assert.Equal(before, counter.Text);      // the coins are still in the air
        farm.Wait(4);
        Assert.Equal(NumberUnitConversion.ToUnit(farm.Wallet.money), counter.Text);
        Assert.NotEqual(before, counter.Text);
    }

    [Fact]
    public void Switches_are_pressed_where_they_are_seen_and_stay_as_they_were_set()
    {
        var windows = farm.Scene.GetComponent<UIComponent>();
        farm.Wait(2);
        farm.Click(UIHelper.Get<UICurrencyBar>()!.View.ESSettingBtn.View.E_SettingButton);
        farm.Wait(1);
        var view = windows.GetWindow<UISetting>()!.View;
        farm.Click(view.E_MusicSettingToggle);
        farm.Click(view.ESCloseBtn.View.E_CloseButton);
        farm.Wait(1);
        Assert.False(windows.IsWindowInVisible<UISetting>());

        var settings = farm.Scene.GetComponent<SettingComponent>();
        Assert.Equal((false, true), (settings.musicOn, settings.soundOn));
        UIHelper.Show<UISetting>();
        Assert.Equal((false, true), (view.E_MusicSettingToggle.IsOn, view.E_SoundSettingToggle.IsOn));
    }

    [Theory]
    [InlineData(-.47f)]
    [InlineData(.47f)]
    public void A_button_of_the_shelf_is_pressed_on_the_first_and_the_last_letter_of_its_name_too(float aside)
    {
        var collection = UIHelper.Get<UIMain>()!.View.ESIllustrated;
        farm.World.GetComponent<IllustratedComponent>().GetComponent<WrapFeatureComponent>().active = true;
        collection.SetActive(true);
        farm.Wait(2);
        var name = collection.View.uiTransform.GetBelow<Label>()!;
        farm.Hand.Press(name.Node.Box!.MiddleInWindow + new Vector2(aside * name.TextSize.X * farm.Game.Stage.View.CanvasScale, 0));
        Assert.NotNull(UIHelper.Visible<UIIllustrated>());
    }

    [Theory]
    [InlineData(540, 960, false), InlineData(1000, 900, false), InlineData(1050, 900, true), InlineData(2560, 1080, true)]
    public void The_quest_lies_over_the_menu_or_before_it_where_there_is_room(int width, int height, bool before)
    {
        var (view, stage) = (UIHelper.Get<UIMain>()!.View, farm.Game.Stage);
        Widget[] buttons = [view.ESResearchBtn, view.ESIllustrated, view.ESAdvancedResearch, view.ESAchievementBtn, view.ESSeedStore,
            view.ESBag];
        stage.View.Window = new(width, height);
        farm.Game.Frame(.02f);
        foreach (var button in buttons) button.SetActive(true);
        view.Panel.Box!.LayoutNow();
        var places = buttons.Select(static button => Place(button.Bound.uiTransform)).ToList();
        var quest = Place(view.ESQuestBar.View.uiTransform);
        Assert.Equal(places.OrderBy(static place => place.Left), places);
        Assert.Equal(before, quest.Right < places[0].Left + 1 && quest.Bottom < places[0].Top);
        Assert.Equal(!before, quest.Bottom >= places[0].Top);
        Assert.True(quest.Left >= -stage.View.CanvasSize.X / 2 && places[0].Left >= -stage.View.CanvasSize.X / 2
            && places[^1].Right <= stage.View.CanvasSize.X / 2);
    }

    static Area Place(Node part) => part.Box!.Local.Through(part.World);

    [Fact]
    public void The_settings_can_come_in_front_of_a_window_without_the_counters()
    {
        var bar = UIHelper.Get<UICurrencyBar>()!;
        NumericHelper.AddCurrency(CurrencyInfo.Gem(1));
        UIHelper.Show<UISetting>();
        farm.Wait(1);
        var settings = bar.View.ESSettingBtn.View.E_SettingButton.Node;
        Node? Touched() => farm.Game.Stage.Pointer.NodeAt(settings.Box!.MiddleInWindow);
        Assert.NotSame(settings, Touched());
        farm.Scene.Publish(new ShowCurrencyEvent());
        NumericHelper.AddCurrency(CurrencyInfo.Gem(1));
        farm.Wait(.1);
        Assert.Equal((settings, false), (Touched(), bar.View.ESCurrencyBar.View.ESGemBar.View.uiTransform.Active));
        farm.Scene.Publish(new HideCurrencyEvent());
        Assert.NotSame(settings, Touched());
        Assert.True(bar.View.ESCurrencyBar.View.ESGemBar.View.uiTransform.Active);
    }
}
