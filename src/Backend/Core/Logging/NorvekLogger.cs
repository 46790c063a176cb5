using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.Diagnostics;

/// <summary>The log of the backend client, by subject. Tokens, keys and device ids never go into it.</summary>
public static class NorvekLogger
{
    public static LogContext Context { get; } = new(nameof(NorvekLogger));

    static readonly LazyRef<LogCategory> ServerRef = Category(nameof(Server)), AuthRef = Category(nameof(Auth)), AccountsRef = Category(nameof(Accounts)),
        LinkingRef = Category(nameof(Linking)), TrackingRef = Category(nameof(Tracking)), BuildRef = Category(nameof(Build)),
        PlayerProfileRef = Category(nameof(PlayerProfile)), FcmRef = Category(nameof(Fcm)), PresenceRef = Category(nameof(Presence));

    public static LogCategory Server => ServerRef.Reference;
    public static LogCategory Auth => AuthRef.Reference;
    public static LogCategory Accounts => AccountsRef.Reference;
    public static LogCategory Linking => LinkingRef.Reference;

    /// <summary>A line for each request, if wanted.</summary>
    public static LogCategory Tracking => TrackingRef.Reference;

    /// <summary>What the build lacks.</summary>
    public static LogCategory Build => BuildRef.Reference;
    public static LogCategory PlayerProfile => PlayerProfileRef.Reference;
    public static LogCategory Fcm => FcmRef.Reference;
    public static LogCategory Presence => PresenceRef.Reference;

    /// <summary>A device's id for the log: whoever knows all of it can sign in as its player.</summary>
    public static string Shorten(string? id) => id?.Length > 4 ? id[..4] + "…" : id ?? "";

    static LazyRef<LogCategory> Category(string name) => Context.GetOrCreateCategory(name);
}
