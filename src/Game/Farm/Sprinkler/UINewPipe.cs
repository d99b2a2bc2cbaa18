namespace Varnholt;

sealed class UINewPipeViewComponent : ViewComponent { [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn; }
/// <summary>Tells that the sprinkler has one more arm.</summary>
sealed class UINewPipe : WindowModel<UINewPipeViewComponent>;

[AUIEvent(typeof(UINewPipe), "UI_NewPipe")]
sealed class UINewPipeEventHandler : AUIEventHandler<UINewPipe>
{
    public override UIWindowType WindowType => UIWindowType.Other;
    protected override void RegisterUIEvent(UINewPipe self) => self.View.ESGetBtn.AddListener(UIHelper.Hide<UINewPipe>);
    protected override void Show(UINewPipe self, Entity? contextData) => AudioHelper.Play(SoundKey.Win);
}
