namespace Varnholt.Engine.Tests;

/// <summary>The common widgets in all their states, or any template alone.</summary>
static class WidgetScene
{
    /// <summary>A window or widget by its key, over the plain lawn.</summary>
    public static void Show(Stage stage, string key, bool chinese)
    {
        stage.Assets.Templates.Texts ??= Texts(chinese);
        stage.Assets.Templates.Make(key, Screen(stage));
    }

    static readonly string sources = Path.Combine(AssetStore.FindFolder(), "..", "..");

    public static void Build(Stage stage, string page, bool chinese)
    {
        var templates = stage.Assets.Templates;
        templates.Texts ??= Texts(chinese);
        templates.Add(page, page + ".xml", File.ReadAllText(Path.Combine(sources, "tests", "Scenes", page + ".xml")));
        var made = templates.Make(page, Screen(stage));
        stage.Advance(.01f);
        if (made.FindDeep("Off") is { } off) off.GetBelow<Button>()!.Interactable = false;
        if (made.FindDeep("Press") is { } press) stage.Pointer.Down(press.Box!.MiddleInWindow, finger: 1);
        if (made.FindDeep("Hover") is { } hover) stage.Pointer.Move(hover.Box!.MiddleInWindow);
    }

    static Node Screen(Stage stage)
    {
        var screen = Scenes.Screen(stage);
        screen.Box("lawn", default, new(1080, 1920)).Add(new Image { Color = new(0x74, 0xB8, 0x40) });
        return screen;
    }

    /// <summary>The sources of the texts, since the game's tables are not read here.</summary>
    static Func<string, string?> Texts(bool chinese)
    {
        var words = new Dictionary<string, string>();
        foreach (string file in Directory.GetFiles(Path.Combine(sources, "assets", "texts"), "*.tsv"))
            foreach (string line in File.ReadAllLines(file))
                if (line.Split('\t') is [var key, ..] cells) words[key] = cells[chinese ? 2 : 1];
        return key => words.GetValueOrDefault(key);
    }
}
