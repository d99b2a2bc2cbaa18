namespace Varnholt;

// A weed in flower was pulled: what it held rises over the bed and flies into the basket. If the player did it himself a card tells of it
// and leads on to the reward. Until this has closed no other find begins.

sealed class FoundCardViewComponent : ViewComponent { [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn; }

sealed class UIGetPetal : WindowModel<FoundCardViewComponent>;

sealed class UIGetWholeFlower : WindowModel<FoundCardViewComponent>;

[AUIEvent(typeof(UIGetPetal), "UI_GetPetal")]
sealed class UIGetPetalEventHandler : AUIEventHandler<UIGetPetal>
{
    public override UIWindowType WindowType => UIWindowType.Other;
    protected override void RegisterUIEvent(UIGetPetal self) => self.View.ESGetBtn.AddListener(FlowerFind.OnGet<UIGetPetal>);
    protected override void HideWindow(UIGetPetal self) => FlowerFind.End(self);
}

[AUIEvent(typeof(UIGetWholeFlower), "UI_GetWholeFlower")]
sealed class UIGetWholeFlowerEventHandler : AUIEventHandler<UIGetWholeFlower>
{
    public override UIWindowType WindowType => UIWindowType.Other;
    protected override void RegisterUIEvent(UIGetWholeFlower self) => self.View.ESGetBtn.AddListener(FlowerFind.OnGet<UIGetWholeFlower>);
    protected override void HideWindow(UIGetWholeFlower self) => FlowerFind.End(self);
}

static class FlowerFind
{
    [Event(1)]
    public static Task GetFlowerEventUIGetPetalShow(EntityScene scene, GetFlowerEvent a) =>
        a.data.isFlower ? Task.CompletedTask : Show<UIGetPetal>(scene, a, TemplateKey.漂浮花瓣, FlowerHelper.AddPetal);

    [Event(2)]
    public static Task GetFlowerEventUIGetWholeFlowerShow(EntityScene scene, GetFlowerEvent a) =>
        a.data.isFlower ? Show<UIGetWholeFlower>(scene, a, TemplateKey.漂浮花, FlowerHelper.AddFlower) : Task.CompletedTask;

    /// <summary>How far it rises, in units of the farm, and for how long.</summary>
    const float Height = 2, Rising = .5f;

    /// <param name="add">Puts it into the basket, from a place on the screen.</param>
    public static async Task Show<TCard>(EntityScene scene, GetFlowerEvent find, string template,
        Action<EntityScene, Vector2> add) where TCard : WindowModel
    {
        try
        {
            var found = await scene.GetComponent<TemplatePoolContainer>()
                .FetchAsync(template, CurrentFarm.View(scene)!.templateObjTransform);
            found.Stage.Tweens.Kill(found);
            found.WorldPosition = find.producer.GetComponent<ProducerView>().flyTransform.WorldPosition;
            found.MoveTo(found.WorldPosition + new Vector2(0, Height), Rising, Ease.OutQuad);
            await Wait();
            add(scene, UIUtil.BeforeFarm(found.WorldPosition));
            TemplatePool.Recycle(found);
            if (!find.byHand) return;
            await Wait();
            await scene.GetComponent<UIComponent>().ShowInTurn<TCard>();
        }
        catch
        {
            find.data.getting = false;      // or no flower could be picked until the next start
            throw;
        }
    }

    static Task Wait() => TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(1000);

    /// <summary>The next flower can be picked.</summary>
    public static void End(Entity window) => FlowerHelper.GetComponent(window.DomainScene()).getting = false;

    public static void OnGet<TCard>() where TCard : WindowModel
    {
        AudioHelper.Click();
        UIHelper.Hide<TCard>();
        UIHelper.Show<UIGetFlower>();
    }
}
