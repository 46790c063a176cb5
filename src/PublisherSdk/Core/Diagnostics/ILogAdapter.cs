namespace Quelto.Plimsa.Core.Diagnostics;

/// <summary>A place where log lines go. It is called from any thread.</summary>
public interface ILogAdapter
{
    /// <summary>Hears only the categories that have all of these channels.</summary>
    LogChannelType Channel { get; }

    void Write(LogVerbosity level, LogCategory category, string text);
    void WriteFormat(LogVerbosity level, LogCategory category, string format, object?[] args);
    void Exception(LogCategory category, Exception exception);
    void Exception(LogCategory category, Exception exception, string text);
}
