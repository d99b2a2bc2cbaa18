namespace Varnholt;

sealed class UISaveDamagedViewComponent : ViewComponent
{
    [Bind("Panel/EG_MiddleArea/E_Desc")] public Label E_Desc;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
}

/// <summary>Tells after the start that a save could not be read, and what became of it.</summary>
sealed class UISaveDamaged : WindowModel<UISaveDamagedViewComponent>;

[AUIEvent(typeof(UISaveDamaged), "UI_SaveDamaged")]
sealed class UISaveDamagedEventHandler : AUIEventHandler<UISaveDamaged>
{
    protected override void RegisterUIEvent(UISaveDamaged self) => self.View.ESGetBtn.AddListener(() =>
    {
        AudioHelper.Click();
        UIHelper.Hide<UISaveDamaged>();
    });

    protected override void Show(UISaveDamaged self, Entity? contextData)
    {
        self.View.E_Desc.SetTextByKey(GameHost.Current!.FarmLost
            ? TextKey.SaveLost
            : GameHost.Current.Saves!.IsMended ? TextKey.SaveMended : TextKey.SaveDamaged);
    }
}

static class UISaveDamagedSystem
{
    /// <summary>Opens the window if there is something to tell.</summary>
    public static Task TellDamagedSaves(this UIComponent self) =>
        GameHost.Current!.DamagedSaves > 0 || GameHost.Current.Saves!.IsMended ? self.ShowWindow<UISaveDamaged>() : Task.CompletedTask;
}
