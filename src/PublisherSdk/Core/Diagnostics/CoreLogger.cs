using Quelto.Plimsa.Core.Utils;

namespace Quelto.Plimsa.Core.Diagnostics;

/// <summary>The log of the SDK's core.</summary>
public static class CoreLogger
{
    static readonly LogContext Context = new("CoreLogger");
    static readonly LazyRef<LogCategory> CoreRef = Context.GetOrCreateCategory("Core");
    static readonly LazyRef<LogCategory> ExternalRef = Context.GetOrCreateCategory("External", LogChannelType.Remote);

    public static LogCategory Core => CoreRef.Reference;

    /// <summary>For lines that aren't written on this device, but only sent away.</summary>
    public static LogCategory External => ExternalRef.Reference;
}
