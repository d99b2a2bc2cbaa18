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
        var bench = place.GetOrAdd<GrannysBench>();
        (bench.Body, bench.Talk) = (figure.Part("body"), place.Child("3DCanvas"));
        figure.Part("head").GetOrAdd<Calm>().Size = Head;
        place.Child("3DCanvas/E_Button").Get<Button>()!.SetListener(() =>
        {
            AudioHelper.Click();
            figure.Play("Greet");
            hello.Active = true;
            hello.Stage.Tweens.Kill(hello);
            hello.Stage.Tweens.Start(hello, Greets, static _ => { }).Then(() => hello.Active = false);
        });
    }
}

/// <summary>It is empty while she speaks in a note or looks over a sign at the edge: she is in one place at a time.</summary>
sealed class GrannysBench : Component, IUpdate
{
    public Node Body, Talk;

    public void Update(float seconds)
    {
        if (UIHelper.Get<UIMain>()?.View is not { } main) return;
        bool elsewhere = main.ESResearchTipBtn.View.uiTransform.Shown || main.ESTurnTableTipBtn.View.uiTransform.Shown;
        Body.Active = Talk.Active = !elsewhere;
    }
}
