using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using LocalServer.Calls;

namespace LocalServer.Storage;

/// <summary>A row of the table objects: one part of a player's saved game. Its sequence rises with each write.</summary>
sealed class SavedObject
{
    public string Key { get; init; } = "";
    public long Sequence { get; init; }
    public byte[]? Data { get; init; }
    public long Updated { get; init; }

    public static IEnumerable<SavedObject> All(Call call) => call.List<SavedObject>("SELECT * FROM objects WHERE user = @User ORDER BY key", new { call.User });

    public static SavedObject? Find(Call call, string user, string key) =>
        call.Find<SavedObject>("SELECT * FROM objects WHERE user = @user AND key = @key", new { user, key });

    /// <summary>Sequences begin at 1: a game takes a lower one for an object that was never filled.</summary>
    public static void Store(Call call, Wire.SyncedStorageObject saved) => call.Run("""
        INSERT OR REPLACE INTO objects (user, key, sequence, data, updated) VALUES (@User, @Key, max(@Sequence, 1), @Data, @Now)
        """, new { call.User, saved.Key, saved.Sequence, Data = saved.Data?.ToByteArray(), call.Now });

    public static void Delete(Call call, string key) => call.Run("DELETE FROM objects WHERE user = @User AND key = @key", new { call.User, key });

    public Struct? Content => Data == null ? null : Struct.Parser.ParseFrom(Data);

    public Wire.SyncedStorageObject Show() => new() { Key = Key, Sequence = Sequence, Data = Content, UpdatedAtUnix = Updated };
}
