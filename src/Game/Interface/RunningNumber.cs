namespace Varnholt;

/// <summary>Lets the number in a text run up to a new amount. What is spent is gone at once, and what has changed while it was out of sight is no news.</summary>
sealed class RunningNumber : Component, IUpdate
{
    const float Haste = 6;

    double amount, shown;
    float wait;
    bool seen;

    /// <summary>So much of it was spent in sight.</summary>
    public event Action<double>? Spent;

    public static RunningNumber On(Label text) => text.Node.GetOrAdd<RunningNumber>();

    public double Amount
    {
        set
        {
            double spent = amount - value;
            amount = value;
            if (!seen || shown > amount) Show(amount);
            if (seen && spent > 0) Spent?.Invoke(spent);
        }
    }

    /// <summary>Stands still for so long.</summary>
    public void Wait(float seconds) => wait = seconds;

    /// <summary>Coins are on their way: it runs on when the first one lands, however many follow.</summary>
    public void Expect(float seconds)
    {
        if (wait <= 0 || shown == amount) wait = seconds;
    }

    protected override void OnDisable() => seen = false;

    void IUpdate.Update(float seconds)
    {
        seen = true;
        if (shown == amount || (wait -= seconds) > 0) return;
        double next = amount - (amount - shown) * Math.Exp(-Haste * seconds);
        Show(amount - next < Math.Max(.5, amount * .001) ? amount : next);
    }

    void Show(double number)
    {
        shown = number;
        Node.Get<Label>()!.Text = NumberUnitConversion.ToUnit(number);
    }
}
