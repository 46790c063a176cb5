using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Identity;

/// <summary>The log of the device's names. The names themselves never go into it.</summary>
static class IdentityLogger
{
    static readonly LogContext Context = new(nameof(IdentityLogger));
    static readonly LazyRef<LogCategory> AuthRef = Context.GetOrCreateCategory(nameof(Auth)), StickyIdRef = Context.GetOrCreateCategory(nameof(StickyId));

    public static LogCategory Auth => AuthRef.Reference;
    public static LogCategory StickyId => StickyIdRef.Reference;
}
