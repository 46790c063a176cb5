namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>The engine's log. The host decides where the lines go; <see cref="Errors"/> counts what should never happen.</summary>
public static class Log
{
    static int errors;

    /// <summary>Called for every line, on the thread that wrote it.</summary>
    public static event Action<LogLevel, string>? Written;

    public static int Errors => errors;

    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>Logs an exception as an error, with the object in whose code it was thrown.</summary>
    public static void Exception(Exception exception, object? context = null) =>
        Write(LogLevel.Error, context == null ? exception.ToString() : $"{context}: {exception}");

    internal static void Reset()
    {
        Written = null;
        errors = 0;
    }

    static void Write(LogLevel level, string text)
    {
        if (level == LogLevel.Error) Interlocked.Increment(ref errors);
        Written?.Invoke(level, text);
    }
}
