namespace Varnholt.Tests.Interface;

/// <summary>Widgets that no window of the game holds yet: each finds its objects and says what it is told.</summary>
public sealed class WidgetTests : IDisposable
{
    readonly PlayedFarm farm = new();
    public void Dispose() => farm.Dispose();

    T Make<T>() where T : Widget, new() =>
        Binder.Widget<T>(farm.Scene, farm.Game.Stage.Assets.Templates.Make(typeof(T).Name, Global.Instance.uiOtherRoot));

    void Check<T>(Action<T> tell, string words) where T : Widget, new()
    {
        var widget = Make<T>();
        tell(widget);
        Assert.Contains(words, Texts(widget.Bound.uiTransform));
    }

    static IEnumerable<string> Texts(Node node) =>
        node.Components.OfType<Label>().Select(label => label.Text).Concat(node.Children.SelectMany(Texts));

    void Press<T>(Action<T, Action> listen) where T : Widget, new()
    {
        var widget = Make<T>();
        bool pressed = false;
        listen(widget, () => pressed = true);
        farm.Click(widget.Bound.uiTransform.GetBelow<Button>()!);
        Assert.True(pressed, typeof(T).Name);
        widget.SetActive(false);
        farm.Wait(.8);
    }

    [Fact]
    public void Amounts_and_prices_are_written_as_everywhere()
    {
        Check<ESIncomeText>(w => w.SetText(12_500), "12.5K");
        Check<ESCurrencyText>(w => w.SetText(CurrencyInfo.Gem(12)), "<sprite name=T_钻石>12 ");
        Check<ESMoneyUnlockBtn>(w => w.SetText(0), "<sprite name=T_钱>0 ");
        Check<ESMoneyUnlockGrayBtn>(w => w.SetText(300), "<sprite name=T_钱>300 ");
        Check<ESSaleBtn>(w => w.View.ESMoneyText.SetText(820), "<sprite name=T_钱>820 ");
        Check<ESRealCurrencyBtn>(w => w.SetText(5), "$5");
        Check<ESResetCondition>(w => w.SetText(2, 5), "(2/5)");
        Check<ESAdCountGrayBtn>(w => w.SetText(3, 3), "<sprite name=T_广告>3/3 ");
        Check<ESAdBtn>(w => w.SetText("Now"), "Now");
        Check<ESAdCurrencyValueBtn>(w => w.SetGemText(1_500), "<sprite name=T_钻石>1.5K ");
        AdComponent.Instance.isRemoveReward = true;
        Check<ESAdCountGrayBtn>(w => w.SetText(3, 3), "3/3");
    }

    [Fact]
    public void A_press_does_what_the_holder_says()
    {
        Press<ESMoneyUnlockBtn>((w, action) => w.AddListener(action));
        Press<ESRealCurrencyBtn>((w, action) => w.AddListener(action));
        Press<ESResetBtn>((w, action) => w.AddListener(action));
        Press<ESAdGetBtn>((w, action) => w.AddListener(action));
    }

    [Fact]
    public void The_picture_of_the_start_can_go_under_in_light()
    {
        UIHelper.Show<UILoading>();
        farm.Wait(.1);
        var picture = UIHelper.Visible<UILoading>()!;
        var fade = picture.DoFadeWindow();
        farm.Wait(.5);
        Assert.Equal((1, false), (picture.View.E_Progress.Fill, fade.IsCompleted));
        farm.Wait(.6);
        Assert.Equal((1, true), (picture.View.E_WhiteLight.Alpha, fade.IsCompleted));
    }

    [Fact]
    public void A_bar_fills_once_for_every_level()
    {
        var image = new Node("bar", Global.Instance.uiNormalRoot).Add(new Image());
        var bar = farm.Scene.AddChild<WidgetLevelUpProgressImage, Image, int, float>(image, 3, .5f);
        var levels = new List<int>();
        bar.oneLevelUpAction = () => levels.Add(bar.currentLevel);
        bar.RefreshProgress(5, .3f).Forget();
        farm.Wait(.2);
        Assert.InRange(image.Fill, .6f, .99f);
        bar.RefreshProgress(6, .2f).Forget();      // one more is won meanwhile
        farm.Wait(2.5);
        Assert.Equal([4, 5, 6], levels);
        Assert.Equal(.2f, image.Fill, .001f);
    }
}
