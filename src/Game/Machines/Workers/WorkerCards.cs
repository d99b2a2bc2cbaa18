namespace Varnholt;

sealed class UIGetEmployee : NoticeCard;

[AUIEvent(typeof(UIGetEmployee), "UI_GetEmployee")]
sealed class UIGetEmployeeEventHandler : NoticeCardEventHandler<UIGetEmployee>
{
    static readonly string[] words =
        [TextKey.CardWorker1, TextKey.CardWorker2, TextKey.CardWorker3, TextKey.CardWorker4, TextKey.CardWorker5];

    /// <summary>Whoever was hired greets in person.</summary>
    protected override void Show(UIGetEmployee self, Entity? contextData)
    {
        base.Show(self, contextData);
        if (contextData is not Employee worker) return;
        self.View.uiTransform.GetBelow<Figure>()!.Skin = EmployeeHelper.LooksOf(worker.index);
        self.View.uiTransform.Child("EG_MiddleArea/E_Desc").Get<Label>()!.SetTextByKey(words[worker.index]);
    }
}

sealed class UIGetDrone : NoticeCard;

[AUIEvent(typeof(UIGetDrone), "UI_GetDrone")]
sealed class UIGetDroneEventHandler : NoticeCardEventHandler<UIGetDrone>;
