global using static Varnholt.ConfigAccess;

namespace Varnholt;

static class ConfigAccess
{
    /// <summary>The config tables, from anywhere.</summary>
    public static Tables Config => ConfigTablesComponent.Instance.tables;
}
