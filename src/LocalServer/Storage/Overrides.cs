using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using LocalServer.Calls;

namespace LocalServer.Storage;

/// <summary>Content that support puts in place of a player's saved objects. It waits until his game takes it over.</summary>
static class Overrides
{
    sealed class Row
    {
        public string Key { get; init; } = "";
        public string Token { get; init; } = "";
        public byte[] Data { get; init; } = [];
    }

    public static void Put(Call call, string key, Struct data) =>
        call.Run("INSERT OR REPLACE INTO overrides (user, key, token, data) VALUES (@User, @key, @Token, @Data)",
            new { call.User, key, Token = Guid.NewGuid().ToString(), Data = data.ToByteArray() });

    /// <summary>
    /// Gives the game all that wait for it. From now on they don't stop it from writing: one that it can't use comes again at its next start.
    /// </summary>
    public static void HandOut(Call call, IDictionary<string, Wire.SyncedStorageOverrideObject> taken)
    {
        call.Run("UPDATE overrides SET isHandedOut = 1 WHERE user = @User", new { call.User });
        foreach (Row row in call.List<Row>("SELECT key, token, data FROM overrides WHERE user = @User ORDER BY key", new { call.User }))
            taken[row.Key] = new() { Key = row.Key, Token = row.Token, Data = Struct.Parser.ParseFrom(row.Data) };
    }

    public static IEnumerable<string> Keys(Call call) => call.List<string>("SELECT key FROM overrides WHERE user = @User", new { call.User });

    public static bool HasNew(Call call) =>
        call.Find<bool>("SELECT EXISTS (SELECT 1 FROM overrides WHERE user = @User AND NOT isHandedOut)", new { call.User });

    /// <summary>False when another one waits by now, or none.</summary>
    public static bool IsPending(Call call, string key, string token) =>
        call.Find<string>("SELECT token FROM overrides WHERE user = @User AND key = @key", new { call.User, key }) == token;

    public static void Remove(Call call, string key) => call.Run("DELETE FROM overrides WHERE user = @User AND key = @key", new { call.User, key });
}
