namespace Quelto.Plimsa.Core.Diagnostics;

/// <summary>One subject of the log, with a switch of its own.</summary>
public interface ILogCategory
{
    /// <summary>Names under which a build can leave out all lines of a level. This one writes them all.</summary>
    const string DebugSwitch = "ENABLE_DEBUG_LOGS", InfoSwitch = "ENABLE_INFO_LOGS", WarnSwitch = "ENABLE_WARN_LOGS", ErrorSwitch = "ENABLE_ERROR_LOGS";

    string Name { get; }

    /// <summary>Errors are written all the same.</summary>
    bool Enabled { get; set; }
    LogChannelType ChannelType { get; }
    LogVerbosity Verbosity { get; }
}
