/*
 * Gives the lava quest's code one shared log category, held in a static reference that Service
 * resolves when read.
 */
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.LavaQuest.Diagnostics;

public static class LavaQuestLogger
{
    static readonly LazyRef<LogCategory> ServiceRef = new LogContext(nameof(LavaQuestLogger)).GetOrCreateCategory(nameof(Service));

    public static LogCategory Service => ServiceRef.Reference;
}
