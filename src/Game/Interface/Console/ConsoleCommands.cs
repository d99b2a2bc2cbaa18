namespace Varnholt;

/// <summary>What a developer can type into the console: a name, a space and what the command needs.</summary>
static class ConsoleCommands
{
    public static readonly Dictionary<string, (string Help, Action<EntityScene, string> Do)> All = new(StringComparer.OrdinalIgnoreCase)
    {
        ["SetMoney"] = ("SetMoney with input", ModifyMoney),
        ["SetGem"] = ("SetGem with input", ModifyGem),
        ["SetAdTicket"] = ("SetAdTicket with input", ModifyAdTicket),
        ["FinishCul"] = ("FinishCul", FinishCul),
        ["ShowTouch"] = ("ShowTouch: where the farm can be pressed, and how far the camera goes", ShowTouch),
        ["ShowRow"] = ("ShowRow with table and key, such as TbProducer 3", ShowRow),
    };

    public static void Run(EntityScene scene, string line)
    {
        string[] words = line.Trim().Split(' ', 2);
        if (!All.TryGetValue(words[0], out var command))
        {
            foreach (var (name, (help, _)) in All) LogPrinter.Info($"{name}: {help}");
            return;
        }
        try { command.Do(scene, words.Length > 1 ? words[1].Trim() : ""); }
        catch (FormatException e) { LogPrinter.Warning($"{words[0]}: {e.Message}"); }
    }

    static void ModifyMoney(EntityScene scene, string text)
    {
        double money = double.Parse(text);
        if (!double.IsFinite(money)) throw new FormatException($"'{text}' is no amount of money");
        scene.GetComponent<PlayerInfoComponent>().Money = money;
    }

    static void ModifyGem(EntityScene scene, string text) => scene.GetComponent<PlayerInfoComponent>().Gem = Count(text);
    static void ModifyAdTicket(EntityScene scene, string text) => scene.GetComponent<PlayerInfoComponent>().AdCount = Count(text);

    /// <summary>Whoever gives no number wants as many as there can be.</summary>
    static int Count(string text) => int.TryParse(text, out int count) ? count : int.MaxValue;

    static void ShowTouch(EntityScene scene, string text)
    {
        var screen = Global.Instance.uiOtherRoot;
        var lines = screen.Get<MathDebugger>() ?? screen.Add(new MathDebugger());
        (lines.Show, lines.Rectangle) = (!lines.Show, Corners.Of(CameraHelper.Camera(scene).Range, Affine.Identity));
    }

    static void ShowRow(EntityScene scene, string text)
    {
        string[] words = text.Split(' ', 2);
        object table = typeof(Tables).GetField(words[0])?.GetValue(ConfigTablesComponent.Instance.tables)
            ?? throw new FormatException($"there is no table '{words[0]}'");
        if (table is MapTable { RecordType: var type, Records: var rows })
            table = rows.FirstOrDefault(row => $"{RecordSchema.Of(type).Fields[0].GetValue(row)}" == words[^1])
                ?? throw new FormatException($"there is no row '{words[^1]}'");
        LogPrinter.Info(table);
    }

    static void FinishCul(EntityScene scene, string text) =>
        WorldHelper.GetCurrentWorld(scene).GetComponent<RegionComponent>().GetComponent<CultivatorsComponent>().Finish();
}
