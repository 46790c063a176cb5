using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.DailyRewards.Diagnostics;

/// <summary>The log of the daily rewards.</summary>
public static class DailyRewardsLogger
{
    static readonly LogContext Context = new(nameof(DailyRewardsLogger));
    static readonly LazyRef<LogCategory> ServiceRef = Context.GetOrCreateCategory(nameof(Service)), ClaimsRef = Context.GetOrCreateCategory(nameof(Claims)),
        StreaksRef = Context.GetOrCreateCategory(nameof(Streaks));

    public static LogCategory Service => ServiceRef.Reference;
    public static LogCategory Claims => ClaimsRef.Reference;
    public static LogCategory Streaks => StreaksRef.Reference;
}
