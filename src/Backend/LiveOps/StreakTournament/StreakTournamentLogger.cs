/*
 * Holds the log category to which the tournament's module and service write, in one static
 * reference for all callers.
 */
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.StreakTournament.Diagnostics;

public static class StreakTournamentLogger
{
    static readonly LazyRef<LogCategory> ServiceRef = new LogContext(nameof(StreakTournamentLogger)).GetOrCreateCategory(nameof(Service));

    public static LogCategory Service => ServiceRef.Reference;
}
