using System.Security.Cryptography;
using System.Text;

namespace Varnholt.Content;

/// <summary>
/// What was once painted or rendered, under a fingerprint of all that it was made from. All checkouts of a user share it;
/// VARNHOLT_CACHE names another folder.
/// </summary>
static class Cache
{
    static readonly TimeSpan Kept = TimeSpan.FromDays(30);

    public static string Folder { get; } = Open(Environment.GetEnvironmentVariable("VARNHOLT_CACHE") is { Length: > 0 } named
        ? named
        : Path.Combine(UserFolder(), "varnholt-content"));

    /// <summary>Also safe when several builds make the same thing at once: a file appears only when it is whole.</summary>
    public static byte[] Get(string fingerprint, Func<byte[]> make)
    {
        string file = Path.Combine(Folder, fingerprint[..2], fingerprint);
        if (File.Exists(file)) return File.ReadAllBytes(file);
        byte[] made = make();
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        Files.Write(file, made);
        return made;
    }

    public static string Fingerprint(params IEnumerable<string> parts)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string part in parts)
        {
            hash.AppendData(Encoding.UTF8.GetBytes(part));
            hash.AppendData([0]);
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 16));
    }

    /// <summary>The tool's own code in a folder: when the painter changes, everything is painted anew.</summary>
    public static string Code(string folder)
    {
        var assembly = typeof(Cache).Assembly;
        var names = assembly.GetManifestResourceNames().Where(n => n.StartsWith(folder + "/", StringComparison.Ordinal))
            .Order(StringComparer.Ordinal);
        return Fingerprint(names.Select(n => new StreamReader(assembly.GetManifestResourceStream(n)!).ReadToEnd()));
    }

    /// <summary>Once a day forgets what was made more than a month ago.</summary>
    public static void Clean()
    {
        string mark = Path.Combine(Folder, "cleaned");
        var now = DateTime.UtcNow;
        if (now - File.GetLastWriteTimeUtc(mark) < TimeSpan.FromDays(1)) return;
        File.WriteAllBytes(mark, []);
        foreach (string file in Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories))
            if (now - File.GetLastWriteTimeUtc(file) > Kept) File.Delete(file);
    }

    static string Open(string folder)
    {
        try { return Directory.CreateDirectory(folder).FullName; }
        catch (Exception e) when (e is IOException
        or UnauthorizedAccessException) { return Directory.CreateDirectory(Path.Combine(Path.GetTempPath(), "varnholt-content")).FullName; }
    }

    static string UserFolder() =>
        OperatingSystem.IsWindows() ? Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData)
        : Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } cache ? cache
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) is { Length: > 0 } home
        ? home
        : Path.GetTempPath(), ".cache");
}
