namespace Varnholt;

/// <summary>
/// Keeps a window's panel back until its pictures are there, but not so long that the press would seem lost. The dark behind it
/// comes at once.
/// </summary>
sealed class PictureWait : Component, ILateUpdate
{
    const float Longest = 1;

    float waited = Longest;
    bool held;

    public void Begin()
    {
        waited = 0;
        Hold(true);      // until the frame ends: only then has the window chosen its pictures
    }

    public void LateUpdate(float seconds)
    {
        if (waited >= Longest) return;
        waited += Stage.RealFrameSeconds;
        if (Stage.Painter.HasPictures(Node)) waited = Longest;
        Hold(waited < Longest);
    }

    void Hold(bool back)
    {
        if (back == held) return;
        held = back;
        if (Node.Get<Animator>() is { State: { } opening } animator)
        {
            if (held) animator.Rewind();
            else animator.Play(opening);
        }
        Node.GetOrAdd<Fade>().Alpha = held ? 0 : 1;      // after the clip, which has a say in it, too
    }
}
