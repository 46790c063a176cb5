/*
 * Takes the messages, formats and exceptions of one subject and hands them to the engine's log and
 * to the registered adapters. The methods named after a level end in Write or WriteFormat, which
 * ask Passes, put Head in front and call Send. Exceptions go to Send without asking Passes, except
 * transient network failures, which become warnings. The settings come from IDiagnosticsService at
 * the time of writing; without that service lines still reach the engine's log.
 */
using Engine;

namespace Quelto.Plimsa.Core.Diagnostics;

/// <summary>Writes the log lines of one subject. Any thread may write, and nothing ever throws.</summary>
public sealed class LogCategory : ILogCategory
{
    static readonly ConsoleLogAdapter DefaultAdapter = new();

    LogVerbosity? ownVerbosity;
    long _lastTimeStampTicks;
    string _lastTimeStamp = "";

    public LogCategory(string name, LogChannelType channelType)
    {
        ChannelType = channelType;
        Name = string.IsNullOrWhiteSpace(name) ? "Unknown" : name;
        // The exception is only logged, so the category stays usable under the name Unknown.
        if (string.IsNullOrWhiteSpace(name)) DiagnosticsService.ThrowOrLog<ArgumentException>("Category name cannot be null or whitespace", "name");
    }

    public string Name { get; }
    public bool Enabled { get; set; } = true;
    public LogChannelType ChannelType { get; }

    /// <summary>That of the whole log, unless somebody wants to read more of this subject, or less.</summary>
    public LogVerbosity Verbosity { get => ownVerbosity ?? Diagnostics?.Verbosity ?? LogVerbosity.Debug; set => ownVerbosity = value; }

    /// <summary>
    /// Looked up anew on every use, so categories made before the service, such as those in static
    /// fields, follow it once it is registered.
    /// </summary>
    static IDiagnosticsService? Diagnostics => QueltoPlimsaServices.TryGet(out IDiagnosticsService? service) ? service : null;

    public void Debug(string message) => Write(LogVerbosity.Debug, "", message);
    public void DebugFormat(string format, params object?[] args) => WriteFormat(LogVerbosity.Debug, "", format, args);
    public void DebugTag(string tag, string message) => Write(LogVerbosity.Debug, tag, message);
    public void DebugTagFormat(string tag, string format, params object?[] args) => WriteFormat(LogVerbosity.Debug, tag, format, args);

    public void Info(string message) => Write(LogVerbosity.Info, "", message);
    public void InfoFormat(string format, params object?[] args) => WriteFormat(LogVerbosity.Info, "", format, args);
    public void InfoTag(string tag, string message) => Write(LogVerbosity.Info, tag, message);
    public void InfoTagFormat(string tag, string format, params object?[] args) => WriteFormat(LogVerbosity.Info, tag, format, args);

    public void Warn(string message) => Write(LogVerbosity.Warning, "", message);
    public void WarnFormat(string format, params object?[] args) => WriteFormat(LogVerbosity.Warning, "", format, args);
    public void WarnTag(string tag, string message) => Write(LogVerbosity.Warning, tag, message);
    public void WarnTagFormat(string tag, string format, params object?[] args) => WriteFormat(LogVerbosity.Warning, tag, format, args);

    public void Error(string message) => Write(LogVerbosity.Error, "", message);
    public void ErrorFormat(string format, params object?[] args) => WriteFormat(LogVerbosity.Error, "", format, args);
    public void ErrorTag(string tag, string message) => Write(LogVerbosity.Error, tag, message);
    public void ErrorTagFormat(string tag, string format, params object?[] args) => WriteFormat(LogVerbosity.Error, tag, format, args);

    /// <summary>An error, unless it is a failure of the network that heals by itself: that is a warning.</summary>
    public void Exception(Exception exception)
    {
        // The warning can be held back by level and switches, the error can't. The error has no
        // Head, so adapters learn the name only from the category.
        if (TransientFailure.Is(exception)) Warn($"[transient network] {exception}");
        else Send((Category: this, exception), static (adapter, line) => adapter.Exception(line.Category, line.exception));
    }

    /// <inheritdoc cref="Exception(System.Exception)"/>
    public void Exception(Exception exception, string message)
    {
        if (TransientFailure.Is(exception)) Warn($"{message}: [transient network] {exception}");
        else Send((Category: this, exception, Text: Head("") + message), static (adapter, line) => adapter.Exception(line.Category, line.exception, line.Text));
    }

    public void Exception(string message) => Exception(new Exception(message));
    public void ExceptionFormat(string format, params object?[] args) => Exception(LogText.Format(format, args));
    /// <summary>
    /// The tag lands behind the name, where Head would put it too: "Ads: [Load] message".
    /// </summary>
    public void ExceptionTag(string tag, Exception exception, string message) => Exception(exception, $"[{tag}] {message}");
    public void ExceptionTagFormat(string tag, Exception exception, string format, params object?[] args) =>
        ExceptionTag(tag, exception, LogText.Format(format, args));

    /// <summary>Makes the exception and logs it. It isn't thrown.</summary>
    public void ThrowOrLog<TException>(params object?[] args) where TException : Exception => Exception(DiagnosticsService.Make<TException>(args));

    void Write(LogVerbosity level, string tag, string message)
    {
        if (!Passes(level)) return;
        Send((Category: this, level, Text: Head(tag) + message), static (adapter, line) => adapter.Write(line.level, line.Category, line.Text));
    }

    void WriteFormat(LogVerbosity level, string tag, string format, object?[] args)
    {
        if (!Passes(level)) return;
        // The head becomes part of the format, so it is escaped, lest a tag like {0} be taken for
        // a placeholder. Filling in the arguments is left to the adapter.
        Send((Category: this, level, Format: LogText.Escape(Head(tag)) + format, args),
            static (adapter, line) => adapter.WriteFormat(line.level, line.Category, line.Format, line.args));
    }

    /// <summary>
    /// With Verbosity at Warning, Info fails and Warning passes if the category is enabled. Without
    /// a service, null != false is true, so the runtime switch counts as on.
    /// </summary>
    bool Passes(LogVerbosity level) =>
        level == LogVerbosity.Error || Verbosity <= level && Enabled && Diagnostics?.RuntimeDebugLogsEnabled != false;

    /// <summary>What stands before a message: the time if it is wanted, the name, and the tag.</summary>
    string Head(string tag)
    {
        string head = tag.Length > 0 ? $"{Name}: [{tag}] " : Name + ": ";
        return Diagnostics?.EnableLogTimestamps == true ? $"[{TimeStamp()}] {head}" : head;
    }

    /// <summary>A new text at most once a second.</summary>
    string TimeStamp()
    {
        // The age is measured in UTC, which summer time doesn't shift, while the text shows local
        // time. A text made at 12:00:05.9 still serves at 12:00:06.8.
        long now = DateTime.UtcNow.Ticks;
        if (now - _lastTimeStampTicks < TimeSpan.TicksPerSecond) return _lastTimeStamp;
        _lastTimeStamp = DateTime.Now.ToString("HH:mm:ss", System.Globalization.CultureInfo.InvariantCulture);
        _lastTimeStampTicks = now;
        return _lastTimeStamp;
    }

    /// <summary>
    /// The line travels as an argument, so the callers' lambdas can be static and capture nothing.
    /// </summary>
    void Send<TLine>(TLine line, Action<ILogAdapter, TLine> write)
    {
        Send(DefaultAdapter, line, write);
        if (Diagnostics is not { } diagnostics) return;
        foreach (ILogAdapter adapter in diagnostics.Adapters) Send(adapter, line, write);
    }

    void Send<TLine>(ILogAdapter adapter, TLine line, Action<ILogAdapter, TLine> write)
    {
        // An adapter hears only the categories that have all of its channels.
        if ((adapter.Channel & ChannelType) != adapter.Channel) return;
        // An adapter that throws stops neither the caller nor the next adapter. The failure goes
        // straight to the engine's log, because the way through this class would call the same
        // adapter again.
        try { write(adapter, line); }
        catch (Exception exception) { Log.Exception(exception, adapter); }
    }
}
