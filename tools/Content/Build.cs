namespace Varnholt.Content;

/// <summary>Turns the sources into what the game loads. What comes out for each kind lies in a folder of the kind's name.</summary>
static class Build
{
    public static int Run(string content)
    {
        using var alone = Alone(content);
        var mistakes = new Mistakes();
        mistakes.Collect(() => new PictureBuild(Sources.Art).Run(content, mistakes));
        mistakes.Collect(() => new SoundBuild(Path.Combine(Sources.Folder, "audio")).Run(content, mistakes));
        foreach (string folder in Directory.EnumerateDirectories(Sources.Folder))
            if (Path.GetFileName(folder) is not ("art" or "audio" or "config" or "texts") and var kind) Copy(kind, content, mistakes);
        mistakes.Collect(() => TableBuild.Run(content, mistakes));
        if (!mistakes.Any) mistakes.Collect(() => Check.Run(content, mistakes));
        Cache.Clean();
        mistakes.Tell();
        return mistakes.Any ? 1 : 0;
    }

    /// <summary>Files that the game reads as they are written, and finds by their names.</summary>
    static void Copy(string kind, string content, Mistakes mistakes)
    {
        string from = Path.Combine(Sources.Folder, kind), to = Path.Combine(content, kind);
        var kept = new HashSet<string>();
        var keys = new Dictionary<string, string>();
        if (Directory.Exists(from))
            foreach (string file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories)
                .Where(f => !f.EndsWith(".md", StringComparison.Ordinal)))
            {
                string copy = Path.Combine(to, Path.GetRelativePath(from, file)), key = Path.GetFileNameWithoutExtension(file);
                if (!keys.TryAdd(key, file))
                    mistakes.Add(new ContentError(file, 1, $"the key '{key}' belongs to {keys[key]} already").Message);
                kept.Add(copy);
                if (File.Exists(copy) && File.GetLastWriteTimeUtc(copy) == File.GetLastWriteTimeUtc(file)) continue;
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                Files.Write(copy, File.ReadAllBytes(file));
                File.SetLastWriteTimeUtc(copy, File.GetLastWriteTimeUtc(file));
            }
        Files.Keep(to, kept);
    }

    /// <summary>Two builds in one checkout take turns.</summary>
    static FileStream Alone(string content)
    {
        Directory.CreateDirectory(content);
        string file = Path.Combine(Path.GetDirectoryName(Path.GetFullPath(content))!, "content.lock");
        for (int tries = 0; ; tries++)
        {
            try { return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException) when (tries < 1200) { Thread.Sleep(100); }
        }
    }
}
