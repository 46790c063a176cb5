/*
 * Holds the settings that LogCategory asks for when it writes, and the adapters that get its lines
 * besides the engine's log. If the settings want it, the service also listens to the engine's log:
 * OnWritten turns the level into the SDK's own, IsFiltered sorts lines out, and the rest go to
 * OnLogReceivedEvent. Dispose ends the listening. ThrowOrLog and Make need no instance and build
 * an exception from its type and arguments.
 */
using System.Collections.Concurrent;
using Engine;

namespace Quelto.Plimsa.Core.Diagnostics;

/// <summary>Steers the log of all modules.</summary>
public interface IDiagnosticsService
{
    bool EnableLogTimestamps { get; }

    /// <summary>When it is off, only errors are written.</summary>
    bool RuntimeDebugLogsEnabled { get; set; }
    bool CaptureEngineLogs { get; }
    LogFilteringSettings LogFilteringSettings { get; }
    LogVerbosity Verbosity { get; }
    ConcurrentBag<ILogAdapter> Adapters { get; }

    /// <summary>Raised for the engine's log lines that pass the filters, while they are captured; on the thread that wrote them.</summary>
    event Action<LogVerbosity, string>? OnLogReceivedEvent;

    void Register(ILogAdapter? adapter);
}

/// <inheritdoc/>
public sealed class DiagnosticsService : IDiagnosticsService, IDisposable
{
    readonly IQueltoLogSettings settings;

    public DiagnosticsService(IQueltoLogSettings settings, bool isDeveloper = false)
    {
        (this.settings, Verbosity) = (settings, settings.GetVerbosity(isDeveloper));
        // Decided once, here; a later change of the setting neither starts nor ends the capture.
        if (settings.CaptureEngineLogs) Log.Written += OnWritten;
    }

    public event Action<LogVerbosity, string>? OnLogReceivedEvent;

    public bool EnableLogTimestamps => settings.EnableLogTimestamps;
    public bool RuntimeDebugLogsEnabled { get; set; } = true;
    public bool CaptureEngineLogs => settings.CaptureEngineLogs;
    public LogFilteringSettings LogFilteringSettings => settings.LogFilteringSettings;
    public LogVerbosity Verbosity { get; }
    public ConcurrentBag<ILogAdapter> Adapters { get; } = [];

    /// <summary>
    /// A null adapter is logged and left out. One that is registered twice gets its lines twice.
    /// </summary>
    public void Register(ILogAdapter? adapter)
    {
        if (adapter == null) ThrowOrLog<ArgumentException>("adapter cannot be null");
        else Adapters.Add(adapter);
    }

    public void Dispose() => Log.Written -= OnWritten;

    /// <summary>Makes the exception and writes it to the engine's log. It isn't thrown.</summary>
    public static void ThrowOrLog<TException>(params object?[] args) where TException : Exception => Log.Exception(Make<TException>(args));

    internal static Exception Make<TException>(object?[] args) where TException : Exception
    {
        // If no constructor takes these arguments, a plain Exception carries them:
        // ArgumentException with 1 and 2 gives the text "ArgumentException: 1, 2".
        try { return (Exception)Activator.CreateInstance(typeof(TException), args)!; }
        catch (MissingMethodException) { return new Exception($"{typeof(TException).Name}: {string.Join(", ", args)}"); }
    }

    void OnWritten(LogLevel level, string line)
    {
        LogVerbosity verbosity = level switch { LogLevel.Error => LogVerbosity.Error, LogLevel.Warning => LogVerbosity.Warning, _ => LogVerbosity.Info };
        if (IsFiltered(verbosity, line)) return;
        OnLogReceivedEvent?.Invoke(verbosity, line);
    }

    bool IsFiltered(LogVerbosity verbosity, string line)
    {
        LogFilteringSettings filter = LogFilteringSettings;
        // One filter that applies is enough. With Verbosity at Warning the first drops Info lines;
        // the last drops lines that begin with a listed prefix, in the same case.
        return filter.filterEngineLogsWithVerbosity && verbosity < Verbosity
            || filter.enable3rdPartyLogsFiltering && !LogContext.Wrote(line)
            || filter.enablePrefixLogFiltering && filter.logFilteringPrefixes.Exists(prefix => line.StartsWith(prefix, StringComparison.Ordinal));
    }
}
