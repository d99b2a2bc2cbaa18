namespace Varnholt;

static class GameInfo
{
    /// <summary>Also that of the folder with the player's farm: with another name it would not be found.</summary>
    public const string Name = "Varnholt";
}
