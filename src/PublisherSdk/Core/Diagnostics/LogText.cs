namespace Quelto.Plimsa.Core.Diagnostics;

/// <summary>Texts of log lines. Nothing here throws: a line with a mistake is better than none.</summary>
public static class LogText
{
    /// <summary>The filled format; the bare one with its arguments behind it when they don't fit.</summary>
    public static string Format(string format, object?[] args)
    {
        try { return string.Format(format, args); }
        catch (FormatException) { return $"{format} [{string.Join(", ", args)}]"; }
    }

    /// <summary>A text that stands in a format as it is.</summary>
    internal static string Escape(string text) => text.Replace("{", "{{").Replace("}", "}}");
}
