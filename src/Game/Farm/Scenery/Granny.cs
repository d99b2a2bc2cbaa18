namespace Varnholt;

/// <summary>Marta on her bench: she waves back to whoever presses her.</summary>
static class Granny
{
    /// <summary>Seconds that her greeting stays: from afar her hand alone is hardly seen.</summary>
    const float Greets = 2.4f;

    /// <summary>From afar her head is so much larger.</summary>
    const float Head = 1.25f;

    [FarmShown(18)]
    public static void WaveBack(World farm)
    {
        var place = farm.GetComponent<WorldView>().templateObjTransform!.Child("环境/奶奶");
        var (figure, hello) = (place.Child("Granny").Get<Figure>()!, place.Child("3DCanvas/Hello"));
        figure.Part("head").GetOrAdd<Calm>().Size = Head;
        place.Child("3DCanvas/E_Button").Get<Button>()!.SetListener(() =>
        {
            AudioHelper.Click();
            figure.Play(StateKey.Greet);
            hello.Active = true;
            hello.Stage.Tweens.Kill(hello);
            hello.Stage.Tweens.Start(hello, Greets, static _ => { }).Then(() => hello.Active = false);
        });
    }
}
