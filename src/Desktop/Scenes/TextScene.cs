namespace Varnholt.Desktop;

static class TextScene
{
    static readonly Color ink = new(0x6B, 0x3E, 0x1E), leaf = new(0x2A, 0x74, 0x33), paper = new(0xFF, 0xF7, 0xE2);

    public static void Build(Stage stage)
    {
        var screen = Boxes.Screen(stage);
        screen.Box("paper", default, new(1000, 1800)).Add(new Image { Color = paper });
        Show(screen, 800, 100, new Label { Text = "Harvest 50 tomatoes", FontSize = 80, Color = Color.White, Outline = ink });
        Show(screen, 680, 80, new Label { Text = "Deliver 12.48M", FontSize = 50, Color = Color.White, Outline = leaf });
        Show(screen, 600, 60, new Label { Text = "Popularity 180/300 AV To We. 农场洒水收割机器人", FontSize = 36, Color = ink });
        Show(screen, 540, 50, new Label { Text = "The quick brown fox jumps over the lazy dog 0123456789", FontSize = 28, Color = ink });
        Show(screen, 440, 120,
            new Label { Text = "A line that is much too long for its rectangle gets smaller, and at last it ends with dots before it "
                + "leaves it", FontSize = 40, Color = ink });
        Show(screen, 250, 200,
            new Label { Text = "Carts bring <color=#C23A26>takings</color> as long as the sprinkler turns. Upgrade it to water more "
                + "beds at once!", FontSize = 44, Color = ink, Wraps = true });
        Show(screen, 20, 200,
            new Label { Text = "洒水器转动时，手推车会带来收入。升级洒水器，就能同时浇灌更多的田地！每个人都喜欢新鲜的番茄。", FontSize = 44, Color = ink, Wraps = true,
            Align = TextAlign.TopLeft });
        int y = -180;
        foreach (float size in (float[])[24, 28, 32, 40, 56, 72])
        {
            Show(screen, y, size * 1.3f,
                new Label { Text = $"Settings {size} 设置 Qfgy", FontSize = size, Color = Color.White, Outline = ink });
            y -= (int)(size * 1.5f) + 10;
        }
    }

    static void Show(Node screen, float y, float height, Label label)
    {
        var back = screen.Box("back", new(0, y), new(900, height));
        back.Add(new Image { Color = new Color(0xE3, 0xBE, 0x82) });
        back.Box("label", default, new(900, height)).Add(label);
    }
}
