namespace Varnholt;

/// <summary>Lets a window come and go. For the game it is gone as soon as it is closed; the player sees it leave.</summary>
static class WindowMotion
{
    public static void Open(Node window, bool waitsForPictures)
    {
        var fade = window.GetOrAdd<Fade>();
        (fade.Alpha, fade.Interactable) = (1, true);
        window.Stage.Tweens.Kill(window);
        window.Active = false;      // or a window that is just leaving would not come anew
        window.Active = true;
        if (waitsForPictures) Panel(window)?.GetOrAdd<PictureWait>().Begin();
    }

    static readonly string[] panels = ["Panel", "EG_Content/Panel", "Brief"];

    static Node? Panel(Node window) => panels.Select(window.Find).FirstOrDefault(panel => panel is { Active: true });

    /// <param name="stillClosed">Asked at the end of the movement: the window may have been opened again.</param>
    public static void Close(Node window, Func<bool> stillClosed)
    {
        if (Panel(window)?.Get<Animator>() is not { } animator || !animator.Has(ResourcesPathWrap.UICloseAnim))
        {
            window.Active = false;
            return;
        }
        Leave(animator);
        if (window.Find("E_BlackBG") is { Shown: true } dark && dark.Get<Animator>() is { } shade) Leave(shade);
        window.GetOrAdd<Fade>().Interactable = false;
        window.Stage.Tweens.Start(window, animator.Length(ResourcesPathWrap.UICloseAnim), static _ => { })
            .Then(() => { if (stillClosed()) window.Active = false; });
    }

    /// <summary>Also while the game stands still: a window makes way for an advertisement.</summary>
    static void Leave(Animator animator)
    {
        animator.RealTime = true;
        animator.Play(ResourcesPathWrap.UICloseAnim);
    }
}
