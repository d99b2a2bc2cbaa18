namespace Varnholt.Engine.Tests;

/// <summary>The common widgets in all their states.</summary>
static class WidgetScene
{
    public static void Build(Stage stage)
    {
        stage.Assets.Templates.Texts ??= Texts(column: 1);
        var screen = Scenes.Screen(stage);
        screen.Box("lawn", default, new(1080, 1920)).Add(new Image { Color = new(0x74, 0xB8, 0x40) });
        var paper = screen.Box("paper", default, new(1040, 1880));
        paper.Add(new Image { Sprite = stage.Assets.Sprite("panel") });
        int n = 0;
        foreach (string key in (string[])["ESGetBtn", "ESGrayGetBtn", "ESGreatBtn", "ESFreeBtn", "ESMaxBtn", "ESCanNotUnlockBtn", "ESMoneyBtn", "ESMoneyGrayBtn", "ESGemBtn", "ESGemGrayBtn", "ESAdBtn", "ESDollarBtn", "ESLevelText", "ESTimeImg", "ESProgressBar", "ESStarBar", "ESGetItem", "ESCloseBtn", "ESNoThanksBtn"])
        {
            var made = stage.Assets.Templates.Make(key, paper);
            made.Position = new(-320 + n % 3 * 320, 780 - n / 3 * 180);
            n++;
        }
    }

    /// <summary>The sources of the texts, since the game's tables are not read here.</summary>
    static Func<string, string?> Texts(int column)
    {
        var words = new Dictionary<string, string>();
        foreach (string file in Directory.GetFiles(Path.Combine(AssetStore.FindFolder(), "..", "..", "assets", "texts"), "*.tsv"))
            foreach (string line in File.ReadAllLines(file))
                if (line.Split('\t') is [var key, ..] cells) words[key] = cells[column];
        return key => words.GetValueOrDefault(key);
    }
}
