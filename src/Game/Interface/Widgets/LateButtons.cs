namespace Varnholt;

/// <summary>Buttons that have taken the place of others, below a hand that may still be pressing those.</summary>
static class LateButtons
{
    /// <summary>Seconds without a press until they are there, and in which they come to light.</summary>
    const float Calm = 1.2f, Appearing = .3f;
    /// <summary>So much is seen of them until then: a bare card would look as if nothing came any more.</summary>
    const float Pale = .4f;
    /// <summary>Milliseconds from one look to the next.</summary>
    const int Look = 50;

    /// <summary>They are pale and not to be pressed before the hand has rested for a moment: nobody shall buy or accept what he has not read.</summary>
    /// <param name="buttons">One, or what holds several.</param>
    public static async Task ComeLate(this Node buttons)
    {
        var fade = buttons.GetOrAdd<Fade>();
        if (!fade.Interactable || !buttons.Shown) return;
        (fade.Alpha, fade.Interactable) = (Pale, false);
        while (buttons.Shown && buttons.Stage.Pointer.Unpressed < Calm) await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(Look);
        if (buttons.IsDestroyed) return;
        fade.Interactable = true;
        if (buttons.Shown) fade.FadeTo(1, Appearing);
        else fade.Alpha = 1;
    }
}
