namespace Varnholt.Content;

/// <summary>A mistake in the sources, told as compilers do, so that build and editors show its place.</summary>
sealed class ContentError(string file, int line, string what) : Exception($"{file}({Math.Max(1, line)}): error VC1: {what}");
