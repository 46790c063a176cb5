/*
 * Stores one JSON text for each user and container, which callers load with Find, change in memory
 * and write back whole with Keep.
 */
using System.Text.Json;
using LocalServer.Calls;

namespace LocalServer.LiveOps;

/// <summary>What the caller has done in a container, in a class of the live event's own.</summary>
static class LiveStates
{
    /// <summary>
    /// The row doesn't name its type, so T must fit what Keep wrote there. Null means that nothing
    /// is stored yet.
    /// </summary>
    public static T? Find<T>(Call call, string container) where T : class =>
        call.Find<string>("SELECT state FROM liveStates WHERE user = @User AND container = @container", new { call.User, container }) is { } text
            ? JsonSerializer.Deserialize<T>(text)
            : null;

    /// <summary>
    /// Replaces the whole earlier state.
    /// </summary>
    public static void Keep<T>(Call call, string container, T state) where T : class =>
        call.Run("INSERT OR REPLACE INTO liveStates (user, container, state) VALUES (@User, @container, @State)",
            new { call.User, container, State = JsonSerializer.Serialize(state) });

    public static void Forget(Call call, string container) =>
        call.Run("DELETE FROM liveStates WHERE user = @User AND container = @container", new { call.User, container });
}
