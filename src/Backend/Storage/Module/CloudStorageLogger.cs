using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.Storage;

/// <summary>The log of the cloud storage.</summary>
public static class CloudStorageLogger
{
    static readonly LazyRef<LogCategory> ServiceRef = new LogContext(nameof(CloudStorageLogger)).GetOrCreateCategory(nameof(Service));

    public static LogCategory Service => ServiceRef.Reference;
}
