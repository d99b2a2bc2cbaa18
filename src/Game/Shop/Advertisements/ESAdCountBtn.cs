namespace Varnholt;

sealed class ESAdCountBtnViewComponent : ViewComponent
{
    [Bind("E_AdCountButton")] public Button E_AdCountButton;
    [Bind("E_AdCountButton/E_Text")] public Label E_Text;
    [Bind("E_AdCountButton/ES_AdMark")] public ESAdMark ESAdMark;
}
/// <summary>An offer for an advertisement or a ticket, with a text of its holder's.</summary>
sealed class ESAdCountBtn : Widget<ESAdCountBtnViewComponent>;
