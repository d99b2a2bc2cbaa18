namespace Varnholt.Engine;

/// <summary>Something is wrong in a template or in the theme; the message begins with file and line.</summary>
public sealed class TemplateError(string where, string what) : Exception($"{where}: {what}");
