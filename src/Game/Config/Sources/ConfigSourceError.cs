namespace Varnholt;

/// <summary>A mistake in the tables' or texts' sources, with its place.</summary>
sealed class ConfigSourceError(string file, int line, string what) : Exception($"{file}({line}): {what}")
{
    public string File => file;
    public int Line => line;
    public string What => what;
}
