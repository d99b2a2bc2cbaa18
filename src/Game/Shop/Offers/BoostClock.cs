namespace Varnholt;

/// <summary>What a clock on the main screen tells of its boost or gift.</summary>
/// <param name="Name">Of the words for what it does.</param>
/// <param name="Acts">Else it rests.</param>
/// <param name="Wait">Milliseconds until that ends.</param>
readonly record struct BoostClock(string Icon, string Name, double Value, bool Acts, long Wait)
{
    public string Words
    {
        get
        {
            string left = TimeFormat.MinuteSecondFormat(Wait / 1000);
            return Acts ? L10NHelper.Text("boost/left", L10NHelper.Text($"boost/now/{Name}", Value), left) : L10NHelper.Text("boost/rests", left);
        }
    }

    /// <summary>The income falls now: nobody is to wonder why.</summary>
    /// <param name="title">The key of its name.</param>
    public static void TellEnd(EntityScene scene, string icon, string title) => scene.Tell(new(icon, L10NHelper.Text("boost/over", L10NHelper.Text(title))));

    /// <summary>A press on it, and a mouse that rests on it, tell what goes on and how long.</summary>
    public static void Tell(Entity owner, Button button, Func<BoostClock> look)
    {
        button.Node.Add<Says>().Words = () => look().Words;
        button.AddListener(() =>
        {
            AudioHelper.Click();
            owner.DomainScene().Answer(new(look().Icon, look().Words));
        });
    }
}
