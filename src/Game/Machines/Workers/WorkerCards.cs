namespace Varnholt;

sealed class UIGetEmployee : NoticeCard;

[AUIEvent(typeof(UIGetEmployee), "UI_GetEmployee")]
sealed class UIGetEmployeeEventHandler : NoticeCardEventHandler<UIGetEmployee>;

sealed class UIGetDrone : NoticeCard;

[AUIEvent(typeof(UIGetDrone), "UI_GetDrone")]
sealed class UIGetDroneEventHandler : NoticeCardEventHandler<UIGetDrone>;
