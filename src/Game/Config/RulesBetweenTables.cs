namespace Varnholt;
static class RulesBetweenTables { public static IEnumerable<ConfigFault> Faults(Tables tables) => []; }
