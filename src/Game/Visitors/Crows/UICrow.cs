namespace Varnholt;

sealed class UICrowViewComponent : ViewComponent { [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn; }
/// <summary>Comes with the first crows and tells what to do about them.</summary>
sealed class UICrow : WindowModel<UICrowViewComponent>;

[AUIEvent(typeof(UICrow), "UI_Crow")]
sealed class UICrowEventHandler : AUIEventHandler<UICrow>
{
    protected override void RegisterUIEvent(UICrow self) => self.View.ESGetBtn.AddListener(() =>
    {
        AudioHelper.Click();
        UIHelper.Hide<UICrow>();
    });
}
