namespace Varnholt;

/// <summary>Marta on her bench: she waves back to whoever presses her.</summary>
static class Granny
{
    [FarmShown(18)]
    public static void WaveBack(World farm)
    {
        var place = farm.GetComponent<WorldView>().templateObjTransform!.Child("环境/奶奶");
        var figure = place.Child("Granny").Get<Figure>()!;
        place.Child("3DCanvas/E_Button").Get<Button>()!.SetListener(() =>
        {
            AudioHelper.Click();
            figure.Play("Greet");
        });
    }
}
