/*
 * Turns messages into text and hands them to the engine's log; a null message becomes the word
 * "null", and a context that isn't null follows in brackets.
 */
using System.Diagnostics;
using System.Globalization;

namespace Base;

/// <summary>The game's log. What is only of use to a developer is written in debug builds alone.</summary>
public static class DLog
{
    /// <summary>
    /// Where the calling code is compiled without DEBUG, the call vanishes together with the
    /// evaluation of its arguments, so no argument may do work that the caller relies on.
    /// </summary>
    [Conditional("DEBUG")]
    public static void Log(object? message) => Engine.Log.Info(Text(message));

    [Conditional("DEBUG")]
    public static void Log(object? message, EngineObject? context) => Engine.Log.Info(Text(message, context));

    [Conditional("DEBUG")]
    public static void LogFormat(string format, params object?[] args) => Engine.Log.Info(string.Format(CultureInfo.InvariantCulture, format, args));

    public static void LogWarning(object? message) => Engine.Log.Warning(Text(message));
    public static void LogWarning(object? message, EngineObject? context) => Engine.Log.Warning(Text(message, context));
    public static void LogError(object? message) => Engine.Log.Error(Text(message));
    public static void LogError(object? message, EngineObject? context) => Engine.Log.Error(Text(message, context));

    static string Text(object? message) => message?.ToString() ?? "null";

    /// <summary>
    /// Message "Saved" with a context that prints as "Door" gives "Saved [Door]".
    /// </summary>
    static string Text(object? message, EngineObject? context) => context == null ? Text(message) : $"{Text(message)} [{context}]";
}
