using System.Globalization;
using static Varnholt.Desktop.Language;

namespace Varnholt.Desktop;

/// <summary>What the command line asks for. All of it is for looking at the game, none is needed to play.</summary>
sealed record Options
{
    public static string Help => Say(
        """
        All but --size, --language and --console play a copy: the player's own farm stays as it is.

        --show WINDOW        opens a window of the game, such as UI_Market
        --save FILE          plays this saved game
        --at SECONDS         lets so much time pass before the first picture
        --seconds N          ends N seconds after the farm has appeared
        --shot FILE.png      photographs the last picture
        --size 540x960       size of the picture in pixels
        --language cn|en     instead of the player's own
        --console on         F9 opens the developers' console
        --scene NAME         a small scene of one engine piece instead of the game
        """,
        """
        除了 --size、--language 和 --console，都使用副本，玩家自己的农场不变。

        --show 窗口          打开游戏里的一个窗口，例如 UI_Market
        --save 文件          用这个存档来玩
        --at 秒数            先让时间过去这么久再显示
        --seconds 秒数       农场出现后过这么久就结束
        --shot 文件.png      拍下最后的画面
        --size 540x960       画面的大小（像素）
        --language cn|en     不用玩家自己的语言
        --console on         按 F9 打开开发者控制台
        --scene 名称         不开游戏，只看引擎的一个小场景
        """);

    public string? Show { get; private set; }
    public string? Save { get; private set; }
    public float At { get; private set; }
    public float? Seconds { get; private set; }
    public string? Shot { get; private set; }
    public Point? Size { get; private set; }
    public string? Scene { get; private set; }
    public bool Console { get; private set; }

    /// <summary>The player's own farm is only opened to be played.</summary>
    public bool IsPlayed => Scene == null && Save == null && At == 0 && Show == null && Seconds == null;

    /// <summary>Nobody sits before the screen who could close a message.</summary>
    public bool Unattended => Seconds != null || Environment.GetEnvironmentVariable("CI") != null;

    /// <summary>Throws an <see cref="ArgumentException"/> that says which word is wrong.</summary>
    public static Options Read(string[] words)
    {
        var options = new Options();
        for (int i = 0; i < words.Length; i += 2)
        {
            if (!Help.Contains($"\n{words[i]} ", StringComparison.Ordinal))
                throw new ArgumentException(Say($"there is no switch '{words[i]}'", $"没有“{words[i]}”这个选项"));
            string name = words[i], value = i + 1 < words.Length
                ? words[i + 1]
                : throw new ArgumentException(Say($"{name} needs a value", $"{name} 后面要有一个值"));
            switch (name)
            {
                case "--language": break;      // chosen already
                case "--show": options.Show = value; break;
                case "--save": options.Save = File.Exists(value)
                    ? value
                    : throw new ArgumentException(Say($"there is no saved game '{value}'", $"没有存档“{value}”")); break;
                case "--at": options.At = Number(name, value); break;
                case "--seconds": options.Seconds = Number(name, value); break;
                case "--shot": options.Shot = value; break;
                case "--size": options.Size = ReadSize(value); break;
                case "--scene": options.Scene = value; break;
                case "--console": options.Console = value == "on"
                    ? true
                    : throw new ArgumentException(Say($"--console takes 'on', not '{value}'", $"--console 后面只能是 on，不能是“{value}”")); break;
            }
        }
        if (options.Shot != null) options.Seconds ??= 1;
        return options;
    }

    static float Number(string name, string value) =>
        float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && number >= 0 && float.IsFinite(number)
            ? number
            : throw new ArgumentException(Say($"{name} takes a number of seconds, not '{value}'", $"{name} 后面是秒数，不能是“{value}”"));

    static Point ReadSize(string value) =>
        value.Split('x') is [var x, var y] && int.TryParse(x, out int width) && int.TryParse(y, out int height)
        && width is > 99 and < 10000 && height is > 99 and < 10000
            ? new Point(width, height)
            : throw new ArgumentException(Say($"--size takes width x height such as 540x960, not '{value}'",
            $"--size 后面是宽x高，例如 540x960，不能是“{value}”"));
}
