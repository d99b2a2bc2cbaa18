namespace Varnholt.Content;

static class Files
{
    /// <summary>Whoever reads the file meanwhile sees the old one or the new one, never a part.</summary>
    public static void Write(string file, byte[] content)
    {
        string part = $"{file}.{Environment.ProcessId}.{Environment.CurrentManagedThreadId}.part";
        File.WriteAllBytes(part, content);
        File.Move(part, file, overwrite: true);
    }

    /// <summary>Removes all others from a folder.</summary>
    public static void Keep(string folder, IReadOnlySet<string> kept)
    {
        if (!Directory.Exists(folder)) return;
        foreach (string file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            if (!kept.Contains(file)) File.Delete(file);
    }
}
