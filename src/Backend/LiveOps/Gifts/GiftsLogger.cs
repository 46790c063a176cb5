/*
 * Keeps two log categories, of which GiftsModule writes to Service and GiftsService to Claims.
 */
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.Gifts.Diagnostics;

/// <summary>The log of the gifts.</summary>
public static class GiftsLogger
{
    static readonly LogContext Context = new(nameof(GiftsLogger));
    /// <summary>
    /// Must stay below Context, since static fields are initialised in textual order.
    /// </summary>
    static readonly LazyRef<LogCategory> ServiceRef = Context.GetOrCreateCategory(nameof(Service)), ClaimsRef = Context.GetOrCreateCategory(nameof(Claims));

    public static LogCategory Service => ServiceRef.Reference;
    public static LogCategory Claims => ClaimsRef.Reference;
}
