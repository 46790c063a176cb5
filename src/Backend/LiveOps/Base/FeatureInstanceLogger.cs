/*
 * Gives the schedule's code one shared log category, named after this class and its Service
 * property, through a static reference.
 */
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.FeatureInstance.Diagnostics;

/// <summary>The log of the live events' schedule.</summary>
public static class FeatureInstanceLogger
{
    static readonly LazyRef<LogCategory> ServiceRef = new LogContext(nameof(FeatureInstanceLogger)).GetOrCreateCategory(nameof(Service));

    public static LogCategory Service => ServiceRef.Reference;
}
