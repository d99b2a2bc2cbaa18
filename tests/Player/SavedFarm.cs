namespace Varnholt.Player;

/// <summary>A farm as the bytes that the game keeps of it.</summary>
static class SavedFarm
{
    public static readonly string FileName = SaveIOComponentSystem.GetSaveFileName(1);

    public static byte[] ReadFarm(this IFileStore files) => files.Read(FileName);

    /// <summary>For a game that is to begin with this farm.</summary>
    public static MemoryFileStore Store(byte[] farm)
    {
        var files = new MemoryFileStore();
        files.Write(FileName, farm);
        return files;
    }
}
