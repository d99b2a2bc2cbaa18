namespace Varnholt;

sealed class NoticeCardViewComponent : ViewComponent { [Bind("ES_GetBtn")] public ESGetBtn ESGetBtn; }

/// <summary>
/// Celebrates something that is new on the farm. All that is to be seen stands in its template, and its one button closes it:
/// a card is a class without contents, with a <see cref="NoticeCardEventHandler{T}"/>.
/// </summary>
abstract class NoticeCard : WindowModel<NoticeCardViewComponent>;

abstract class NoticeCardEventHandler<T> : AUIEventHandler<T> where T : NoticeCard, new()
{
    public override UIWindowType WindowType => UIWindowType.Other;
    protected override void RegisterUIEvent(T self) => self.View.ESGetBtn.AddListener(UIHelper.Hide<T>);
    protected override void Show(T self, Entity? contextData) => AudioHelper.Play(SoundKey.Win);
}
