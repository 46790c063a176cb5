/*
 * Passes the lines of LogCategory on to the engine's log, with Debug written as Info, and fills in
 * formats first because that log gets finished text.
 */
using Engine;

namespace Quelto.Plimsa.Core.Diagnostics;

/// <summary>Writes to the engine's log, which knows no level below Info.</summary>
sealed class ConsoleLogAdapter : ILogAdapter
{
    /// <summary>
    /// LogCategory compares this with a category's channels, so one that is only Remote writes
    /// nothing here.
    /// </summary>
    public LogChannelType Channel => LogChannelType.Local;

    public void Write(LogVerbosity level, LogCategory category, string text)
    {
        switch (level)
        {
            case LogVerbosity.Error: Log.Error(text); break;
            case LogVerbosity.Warning: Log.Warning(text); break;
            default: Log.Info(text); break;
        }
    }

    public void WriteFormat(LogVerbosity level, LogCategory category, string format, object?[] args) => Write(level, category, LogText.Format(format, args));
    public void Exception(LogCategory category, Exception exception) => Log.Exception(exception);
    public void Exception(LogCategory category, Exception exception, string text) => Log.Exception(exception, text);
}
