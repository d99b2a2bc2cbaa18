namespace Varnholt;

/// <summary>Where all systems find the tables, and the language that texts are shown in.</summary>
sealed class ConfigTablesComponent : Entity, IAwake
{
    /// <summary>Read thousands of times a frame. It outlives its game: tables never change, and saves are checked without a game.</summary>
    [field: ThreadStatic] public static ConfigTablesComponent Instance { get; set; }

    public Tables tables;
    public bool hasLoaded;

    public LanguageType CurrentLanguageType { get; set; }
}

static class ConfigTablesComponentSystem
{
    [Awake] public static void ConfigTablesComponentAwakeSystem(ConfigTablesComponent self) => ConfigTablesComponent.Instance = self;

    /// <summary>Nobody changes tables, so a process that starts the game again with the same assets need not read them again.</summary>
    [ThreadStatic] static (AssetStore Assets, Tables Tables) lastRead;

    /// <summary>Reads all tables. A missing or damaged one ends the start-up with a message that names it.</summary>
    public static void Load(this ConfigTablesComponent self)
    {
        if (self.hasLoaded) return;
        var resources = self.Domain.GetComponent<ResourcesComponent>();
        if (!resources.useAddressed) self.tables = Read(resources.assets);
        else
            self.Domain.GetComponent<AddressedAssetComponent>()
                .LoadAssets(AssetLabelManagement.GetLabel(EAssetFolder.Configs)!,
                files => self.tables = new(TablePack.Open(files.Single())));
        self.hasLoaded = true;
    }

    public static Tables Read(AssetStore assets)
    {
        if (lastRead.Assets != assets) lastRead = (assets, new(TablePack.Open(File.ReadAllBytes(assets.FileOf("config", TablePack.Name)))));
        return lastRead.Tables;
    }

    public static void SwitchLanguage(this ConfigTablesComponent self, LanguageType language)
    {
        if (!Enum.IsDefined(language)) throw new ArgumentOutOfRangeException(nameof(language), language, null);
        self.CurrentLanguageType = language;
        Global.Instance.Stage.Assets.Templates.Texts = L10NHelper.GetTextByLanguage;
    }

    /// <summary>The Chinese text of a key, or the given one if there is none.</summary>
    public static string TextL10NCn(this ConfigTablesComponent self, string key, string originText) =>
        self.tables.TbL10N.GetOrDefault(key)?.TextCn ?? originText;

    /// <summary>The English text of a key, or the given one if there is none.</summary>
    public static string TextL10NEn(this ConfigTablesComponent self, string key, string originText) =>
        self.tables.TbL10N.GetOrDefault(key)?.TextEn ?? originText;
}
