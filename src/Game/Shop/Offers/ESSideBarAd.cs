namespace Varnholt;

sealed class ESSideBarAdViewComponent : ViewComponent
{
    [Bind("ES_AdCountBtn")] public ESAdCountBtn ESAdCountBtn;
    [Bind("EG_TimeInfo")] public Node EG_TimeInfo;
    [Bind("EG_TimeInfo/Bg/ES_TimeText")] public ESTimeText ESTimeText;
}
/// <summary>An offer, and how long it will go on once it was taken.</summary>
sealed class ESSideBarAd : Widget<ESSideBarAdViewComponent>;
