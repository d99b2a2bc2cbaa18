namespace Varnholt;

sealed class UISaveFailedViewComponent : ViewComponent
{
    [Bind("Panel/EG_MiddleArea/E_Desc")] public Label E_Desc;
    [Bind("Panel/EG_MiddleArea/E_Folder")] public Label E_Folder;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
}

/// <summary>Tells at once when the farm cannot be saved, and what to do; and whoever closes the game then, what that costs.</summary>
sealed class UISaveFailed : WindowModel<UISaveFailedViewComponent>;

[AUIEvent(typeof(UISaveFailed), "UI_SaveFailed")]
sealed class UISaveFailedEventHandler : AUIEventHandler<UISaveFailed>
{
    public override UIWindowType WindowType => UIWindowType.PopUp;

    protected override void RegisterUIEvent(UISaveFailed self) => self.View.ESGetBtn.AddListener(() =>
    {
        AudioHelper.Click();
        SaveIOComponent.Instance.TrySave();
    });

    protected override void Show(UISaveFailed self, Entity? contextData)
    {
        self.View.E_Desc.SetTextByKey(TextKey.SaveFull);
        self.View.E_Folder.Text = SaveIOComponent.Instance.storeSettings.Folder;
    }
}

static class UISaveFailedSystem
{
    /// <summary>It closes by itself once the farm is saved, and comes anew with each try of the player's that fails.</summary>
    [Event]
    public static Task SavedEventTellFailure(EntityScene scene, SavedEvent a)
    {
        var windows = scene.GetComponent<UIComponent>();
        if (!a.failed || a.isNews) windows.HideWindow<UISaveFailed>();
        return a.isNews ? windows.ShowWindow<UISaveFailed>() : Task.CompletedTask;
    }

    /// <summary>The player wants to close the game.</summary>
    public static bool MayLeave()
    {
        var saves = SaveIOComponent.Instance;
        if (saves.TrySave()) return true;
        UIHelper.Visible<UISaveFailed>()?.View.E_Desc.SetTextByKey(TextKey.SaveLeaving,
            Math.Max(1, (TimeHelper.ClientNow - saves.savedAt) / TimeHelper.Minute));
        return false;
    }
}
