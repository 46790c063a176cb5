/*
 * Filters lines by level and passes them to one place: the custom logger if one is set, else the
 * engine's log.
 */
namespace Quelto.ZIF;

/// <summary>The log of the ad network's wrapper. Any thread may write.</summary>
public static class ZifLogger
{
    const string TAG = "[ZifSdk]";

    /// <summary>
    /// The order matters, since Log compares the levels as numbers. Each level lets through itself
    /// and those before it.
    /// </summary>
    public enum LogLevel { None, Error, Warning, Debug }

    public interface ICustomLogger
    {
        void Log(string tag, string message, LogLevel level);
    }

    public static LogLevel CurrentLogLevel { get; set; } = LogLevel.Debug;

    /// <summary>Gets the lines instead of the engine's log.</summary>
    public static ICustomLogger? CustomLogger { get; set; }

    public static void LogError(string message) => Log(message, LogLevel.Error);
    /// <summary>
    /// Keeps only the message; the exception's type and stack trace don't reach the log.
    /// </summary>
    public static void LogError(Exception exception) => LogError(exception.Message);
    public static void LogWarning(string message) => Log(message, LogLevel.Warning);
    public static void LogDebug(string message) => Log(message, LogLevel.Debug);

    public static void Log(string message, LogLevel level)
    {
        // With Warning (2) as the current level, an Error (1) passes and a Debug line (3) is
        // dropped. The custom logger, too, gets only what passes here.
        if (CurrentLogLevel < level) return;
        if (CustomLogger != null) CustomLogger.Log(TAG, message, level);
        else if (level == LogLevel.Error) Engine.Log.Error($"{TAG} {message}");
        else if (level == LogLevel.Warning) Engine.Log.Warning($"{TAG} {message}");
        else Engine.Log.Info($"{TAG} {message}");
    }
}
