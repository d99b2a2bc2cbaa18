namespace Varnholt;

static class GameInfo
{
    public const string Name = "Varnholt";
}
