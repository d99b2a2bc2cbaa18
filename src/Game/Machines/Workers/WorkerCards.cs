namespace Varnholt;

sealed class UIGetEmployee : NoticeCard;

[AUIEvent(typeof(UIGetEmployee), "UI_GetEmployee")]
sealed class UIGetEmployeeEventHandler : NoticeCardEventHandler<UIGetEmployee>
{
    /// <summary>Whoever was hired greets in person.</summary>
    protected override void Show(UIGetEmployee self, Entity? contextData)
    {
        base.Show(self, contextData);
        if (contextData is Employee worker) self.View.uiTransform.GetBelow<Figure>()!.Skin = EmployeeHelper.LooksOf(worker.index);
    }
}

sealed class UIGetDrone : NoticeCard;

[AUIEvent(typeof(UIGetDrone), "UI_GetDrone")]
sealed class UIGetDroneEventHandler : NoticeCardEventHandler<UIGetDrone>;
