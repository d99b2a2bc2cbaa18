namespace Varnholt;

sealed class UIFirstHarvesterViewComponent : ViewComponent { [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn; }
/// <summary>Celebrates the first harvest arm: from now on the farm earns by itself.</summary>
sealed class UIFirstHarvester : WindowModel<UIFirstHarvesterViewComponent>;

[AUIEvent(typeof(UIFirstHarvester), "UI_FirstHarvester")]
sealed class UIFirstHarvesterEventHandler : AUIEventHandler<UIFirstHarvester>
{
    public override UIWindowType WindowType => UIWindowType.Other;
    protected override void RegisterUIEvent(UIFirstHarvester self) => self.View.ESGetBtn.AddListener(UIHelper.Hide<UIFirstHarvester>);
    protected override void Show(UIFirstHarvester self, Entity? contextData) => AudioHelper.Play("s_win");
}
