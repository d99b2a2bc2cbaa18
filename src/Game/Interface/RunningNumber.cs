namespace Varnholt;

/// <summary>
/// Lets the number in a text run up to a new amount. What is spent is gone at once, and what has changed while it was out
/// of sight is no news.
/// </summary>
sealed class RunningNumber : Component, IUpdate
{
    const float Haste = 8;

    double amount, shown;
    float wait, secret;
    bool seen;

    public static RunningNumber On(Label text) => text.Node.GetOrAdd<RunningNumber>();

    public double Amount
    {
        set
        {
            amount = value;
            if (!seen || shown > amount) Show(amount);
        }
    }

    /// <summary>Stands still for so long, whatever comes in meanwhile.</summary>
    public void Keep(float seconds) => secret = seconds;

    /// <summary>Coins are on their way: it runs on when the first one lands, whoever sent it and however many follow.</summary>
    public void Expect(float seconds) => wait = wait > 0 ? Math.Min(wait, seconds) : seconds;

    protected override void OnDisable() => seen = false;

    void IUpdate.Update(float seconds)
    {
        seen = true;
        (wait, secret) = (wait - seconds, secret - seconds);
        if (shown == amount || wait > 0 || secret > 0) return;
        double next = amount - (amount - shown) * Math.Exp(-Haste * seconds);
        Show(amount - next < Math.Max(.5, amount * .001) ? amount : next);
    }

    void Show(double number)
    {
        shown = number;
        Node.Get<Label>()!.Text = NumberUnitConversion.Held(number);
    }
}
