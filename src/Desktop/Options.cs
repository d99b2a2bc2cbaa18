using System.Globalization;

namespace Varnholt.Desktop;

/// <summary>What the command line asks for. All of it is for looking at the game, none is needed to play.</summary>
sealed record Options
{
    public const string Help = """
        --show WINDOW        opens a window of the game, such as UI_Market
        --save FILE          plays a copy of this saved game; the player's own stays as it is
        --at SECONDS         lets so much time pass before the first picture
        --seconds N          ends after N seconds
        --shot FILE.png      photographs the last picture
        --size 540x960       size of the picture in pixels
        --language cn|en     instead of the computer's own
        --scene NAME         a small scene of one engine piece instead of the game
        """;

    public string? Show { get; private set; }
    public string? Save { get; private set; }
    public float At { get; private set; }
    public float? Seconds { get; private set; }
    public string? Shot { get; private set; }
    public Point? Size { get; private set; }
    public string? Language { get; private set; }
    public string? Scene { get; private set; }

    /// <summary>Nobody sits before the screen who could close a message.</summary>
    public bool Unattended => Seconds != null || Environment.GetEnvironmentVariable("CI") != null;

    /// <summary>Throws an <see cref="ArgumentException"/> that says which word is wrong.</summary>
    public static Options Read(string[] words)
    {
        var options = new Options();
        for (int i = 0; i < words.Length; i += 2)
        {
            string name = words[i], value = i + 1 < words.Length ? words[i + 1] : throw new ArgumentException($"{name} needs a value");
            switch (name)
            {
                case "--show": options.Show = value; break;
                case "--save": options.Save = value; break;
                case "--at": options.At = Number(name, value); break;
                case "--seconds": options.Seconds = Number(name, value); break;
                case "--shot": options.Shot = value; break;
                case "--size": options.Size = ReadSize(value); break;
                case "--language": options.Language = value is "cn" or "en" ? value : throw new ArgumentException($"--language is cn or en, not '{value}'"); break;
                case "--scene": options.Scene = value; break;
                default: throw new ArgumentException($"there is no switch '{name}'");
            }
        }
        if (options.Shot != null) options.Seconds ??= 1;
        return options;
    }

    static float Number(string name, string value) =>
        float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && number >= 0 ? number : throw new ArgumentException($"{name} takes a number of seconds, not '{value}'");

    static Point ReadSize(string value) =>
        value.Split('x') is [var x, var y] && int.TryParse(x, out int width) && int.TryParse(y, out int height) && width is > 99 and < 10000 && height is > 99 and < 10000
            ? new Point(width, height)
            : throw new ArgumentException($"--size takes width x height such as 540x960, not '{value}'");
}
