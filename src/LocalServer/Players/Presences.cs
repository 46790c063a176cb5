/*
 * Records pings in the table presence and derives from them who is online. Keep clears the
 * caller's outdated rows before it writes a new one, and HasOther depends on that, as it doesn't
 * look at the time itself. Keep and Of share one limit: a ping at 1000 counts until 1029 and is
 * over at 1030.
 */
using System.Text.Json;
using LocalServer.Calls;

namespace LocalServer.Players;

/// <summary>Who plays just now, and where. A ping holds until the next one is due.</summary>
static class Presences
{
    public const long PingInterval = 30;

    sealed class Row
    {
        public Wire.PresenceStatus Status { get; init; }
        public string Metadata { get; init; } = "";
    }

    public static void Keep(Call call, string installation, Wire.PresenceStatus status, IDictionary<string, string> metadata)
    {
        // Removing this installation's own row, too, keeps the insert below from adding a second
        // one for it.
        call.Run("DELETE FROM presence WHERE user = @User AND (installation = @installation OR time <= @Over)",
            new { call.User, installation, Over = call.Now - PingInterval });
        // Going offline needs no row of its own, because the deletion above already did it.
        if (status == Wire.PresenceStatus.Offline) return;
        call.Run("INSERT INTO presence (user, installation, status, metadata, time) VALUES (@User, @installation, @status, @Metadata, @Now)",
            new { call.User, installation, status, Metadata = JsonSerializer.Serialize(metadata), call.Now });
    }

    /// <summary>Whether the caller plays somewhere else at the same time.</summary>
    public static bool HasOther(Call call, string installation) =>
        call.Find<bool>("SELECT EXISTS (SELECT 1 FROM presence WHERE user = @User AND installation <> @installation)", new { call.User, installation });

    /// <summary>Offline without a living ping.</summary>
    public static Wire.PlayerPresence Of(Call call, string user)
    {
        // With several installations at once, the latest ping decides the status and metadata.
        Row? row = call.Find<Row>("SELECT status, metadata FROM presence WHERE user = @user AND time > @Over ORDER BY time DESC LIMIT 1",
            new { user, Over = call.Now - PingInterval });
        Wire.PlayerPresence presence = new();
        if (row == null) return presence;
        presence.Status = row.Status;
        presence.Metadata.Add(JsonSerializer.Deserialize<Dictionary<string, string>>(row.Metadata)!);
        return presence;
    }
}
