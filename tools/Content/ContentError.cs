using System.Diagnostics;
using System.Reflection;
using Varnholt.Engine;

namespace Varnholt.Content;

/// <summary>A mistake in the sources, told as compilers do, so that build and editors show its place.</summary>
sealed class ContentError(string file, int line, string what) : Exception($"{file}({Math.Max(1, line)}): error VC1: {what}")
{
    /// <summary>Any failure in the same way. Who knows no place in the sources is told with the line of code that gave up.</summary>
    public static string Tell(Exception e)
    {
        while (e is TypeInitializationException or TargetInvocationException or AggregateException && e.InnerException != null)
            e = e.InnerException;
        switch (e)
        {
            case ContentError: return e.Message;
            case ConfigSourceError table: return new ContentError(table.File, table.Line, table.What).Message;
            case TemplateError: return InFolder("templates", e.Message);
            case ClipError: return InFolder(File.Exists(Path.Combine(Sources.Folder, "effects", e.Message.Split('(')[0]))
                ? "effects"
                : "clips", e.Message);
        }
        var place = new StackTrace(e, fNeedFileInfo: true).GetFrames().FirstOrDefault(frame => frame.GetFileName() != null);
        return $"{place?.GetFileName() ?? Sources.Folder}({Math.Max(1, place?.GetFileLineNumber() ?? 1)}): error VC4: "
            + $"{e.Message.ReplaceLineEndings(" ")}";
    }

    /// <summary>Takes over "file(line): what" of whoever read a folder of the sources.</summary>
    public static string InFolder(string kind, string message)
    {
        int end = message.IndexOf("): ", StringComparison.Ordinal) + 1;
        return end > 0
            ? $"{Path.Combine(Sources.Folder, kind, message[..end])}: error VC3{message[end..]}"
            : $"{Path.Combine(Sources.Folder, kind)}: error VC3: {message}";
    }
}
