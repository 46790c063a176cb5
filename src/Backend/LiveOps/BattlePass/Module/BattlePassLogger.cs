/*
 * Gives the battle pass code two log categories, Service and Claims, made by one shared context
 * and held in lazy references that the two properties read.
 */
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.BattlePass.Diagnostics;

/// <summary>The log of the battle pass.</summary>
public static class BattlePassLogger
{
    public static LogContext Context { get; } = new(nameof(BattlePassLogger));

    static readonly LazyRef<LogCategory> ServiceRef = Context.GetOrCreateCategory(nameof(Service)), ClaimsRef = Context.GetOrCreateCategory(nameof(Claims));

    public static LogCategory Service => ServiceRef.Reference;
    public static LogCategory Claims => ClaimsRef.Reference;
}
