namespace Varnholt;

sealed class UIGetEmployee : NoticeCard;

[AUIEvent(typeof(UIGetEmployee), "UI_GetEmployee")]
sealed class UIGetEmployeeEventHandler : NoticeCardEventHandler<UIGetEmployee>
{
    /// <summary>Whoever was hired greets in person.</summary>
    protected override void Show(UIGetEmployee self, Entity? contextData)
    {
        base.Show(self, contextData);
        if (contextData is not Employee worker) return;
        string who = EmployeeHelper.LooksOf(worker.index);
        self.View.uiTransform.GetBelow<Figure>()!.Skin = who;
        self.View.uiTransform.Child("EG_MiddleArea/E_Desc").Get<Label>()!.SetTextByKey($"card/worker/{who}");
    }
}

sealed class UIGetDrone : NoticeCard;

[AUIEvent(typeof(UIGetDrone), "UI_GetDrone")]
sealed class UIGetDroneEventHandler : NoticeCardEventHandler<UIGetDrone>;
