/*
 * Checks how records are written for the local file and for the backend, read back, merged and
 * hashed. The tests use Chest, whose members cover the difficult kinds: dates kept as text, large
 * and broken numbers, enum keys, lists and members without order. Comparisons go over the
 * serialized text or the ancestor hash where whole records matter, and over single members
 * elsewhere.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quelto.Norvek;
using Quelto.Norvek.Storage;

namespace Backend.Tests.Storage;

public sealed class JsonTests
{
    /// <summary>
    /// Stays text on the whole way. Json.NET by default turns such a string into a date, and it
    /// could come back with another offset or fewer digits.
    /// </summary>
    const string Date = "2026-12-23T04:05:06.0000000+02:00";

    /// <summary>
    /// Keys and owners are out of order on purpose, and 1L &lt;&lt; 50 does not fit into 32 bits
    /// but does into a double without loss.
    /// </summary>
    static readonly Chest Full = new()
    {
        Sequence = 3, InstallationId = "phone", AncestorHash = "A1", gold = 7, keys = 2, opened = 1L << 50, weight = 0.1f, metal = Metal.Tin, found = Date,
        slots = [3, 1, 2], gems = { [9] = 1, [4] = 2 }, locks = { [Metal.Tin] = 1 }, owners = ["b", "a"],
    };

    [Fact]
    public void A_record_comes_back_from_its_file_and_from_the_backend_as_it_was()
    {
        string file = SyncedStorageSerializer.SerializeForLocal(Full);
        Assert.Equal(file, SyncedStorageSerializer.SerializeForLocal(SyncedStorageSerializer.Deserialize<Chest>(file)!));

        JObject sent = SyncedStorageSerializer.SerializeForRemote(Full);
        // These three describe the copy on this device and are not sent.
        Assert.DoesNotContain(sent.Properties(), member => member.Name is "sequence" or "_installationId" or "_ancestorHash");
        Assert.Equal(Date, (string?)sent["found"]);
        // A protobuf Struct knows numbers only as doubles, so this trip shows whether whole
        // numbers, floats and enums survive it.
        JObject received = ProtobufExtensions.JObjectFromStruct(ProtobufExtensions.StructFromJObject(sent));
        Chest read = SyncedStorageSerializer.Deserialize<Chest>(received)!;
        Assert.Equal(CanonicalJson.ComputeAncestorHash(Full), CanonicalJson.ComputeAncestorHash(read));
        Assert.Equal((Date, Metal.Tin, 0.1f, 1L << 50), (read.found, read.metal, read.weight, read.opened));
    }

    /// <summary>The player's other device has a newer program, and wants to find them again.</summary>
    [Fact]
    public void Members_that_only_a_newer_program_knows_go_on_with_the_record()
    {
        // Chest has no boat and no sailed; they must be carried along through merge, change and
        // refresh.
        JObject newer = new() { ["gold"] = 9, ["boat"] = new JObject { ["built"] = 4 }, ["sailed"] = Date };
        Chest read = SyncedStorageSerializer.DeserializeAndMerge<Chest>(SyncedStorageSerializer.SerializeForLocal(Full), newer)!, live = new();
        read.gold++;
        SyncedStorageSerializer.RefreshCachedInstance(live, read);
        JObject sent = SyncedStorageSerializer.SerializeForRemote(live);
        // The backend's 9 plus the one added here gives 10.
        Assert.Equal((10, 4, Date), ((int)sent["gold"]!, (int)sent["boat"]!["built"]!, (string?)sent["sailed"]));
        Assert.DoesNotContain(sent.Properties(), static member => member.Name is "sequence" or "_installationId" or "_ancestorHash");
    }

    [Fact]
    public void An_entry_that_only_another_version_knows_costs_no_other()
    {
        // The unknown key has a nested value that must be skipped as a whole, or Iron behind it
        // would not be read.
        const string json = """{"Tin": [1], "Mithril": [2, {"forged": [3]}], "Iron": [4]}""";
        Dictionary<Metal, int[]> known = new() { [Metal.Tin] = [1], [Metal.Iron] = [4] };
        Assert.Equal(known, SyncedStorageSerializer.Deserialize<Dictionary<Metal, int[]>>(json));
        Assert.Equal(known, SyncedStorageSerializer.Deserialize<Dictionary<Metal, int[]>>(JObject.Parse(json)));
        // Leniency ends at the key: a bad value under a known one still throws.
        Assert.ThrowsAny<JsonException>(static () => SyncedStorageSerializer.Deserialize<Dictionary<Metal, int[]>>("""{"Tin": ["much"]}"""));
    }

    [Fact]
    public void Merging_takes_the_backends_content_and_keeps_what_matters_here()
    {
        // The remote sequence must not get in, in either spelling: 3 stays from the local file.
        // The gems are replaced as a whole, and found stays because the remote has none.
        JObject remote = JObject.Parse("""{"gold": 9, "gems": {"1": 1}, "sequence": 9, "SEQUENCE": 8}""");
        Chest merged = SyncedStorageSerializer.DeserializeAndMerge<Chest>(SyncedStorageSerializer.SerializeForLocal(Full), remote)!;
        Assert.Equal((9, 3, "phone", Date), (merged.gold, merged.Sequence, merged.InstallationId, merged.found));
        Assert.Equal(new Dictionary<int, int> { [1] = 1 }, merged.gems);
        // Without a local file the sequence is 0, not the 9 of the backend.
        Assert.Equal(0, SyncedStorageSerializer.DeserializeAndMerge<Chest>(null, remote)!.Sequence);
    }

    [Fact]
    public void A_refreshed_object_has_the_new_lists_and_no_old_items()
    {
        // Every collection has old items, so a refresh that only added would leave them behind and
        // change the text.
        Chest live = new() { slots = [1, 2, 3], gems = { [1] = 1 }, locks = { [Metal.Iron] = 4 } };
        SyncedStorageSerializer.RefreshCachedInstance(live, Full);
        Assert.Equal(SyncedStorageSerializer.SerializeForLocal(Full), SyncedStorageSerializer.SerializeForLocal(live));
    }

    /// <summary>
    /// Halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4. Names of metals match in any
    /// case, and an unknown one gives Iron, as a missing one does.
    /// </summary>
    [Theory]
    [InlineData("""{"gold": null}""", 0)]
    [InlineData("""{"gold": "12"}""", 12)]
    [InlineData("""{"gold": 2.5}""", 2)]
    [InlineData("""{"gold": 3.5}""", 4)]
    [InlineData("""{"gold": 5, "metal": "tIN"}""", 5, (int)Metal.Tin)]
    [InlineData("""{"gold": 5, "metal": 2}""", 5, (int)Metal.Tin)]
    [InlineData("""{"gold": 5, "metal": "gold"}""", 5, (int)Metal.Iron)]
    public void Numbers_and_names_are_read_forgivingly(string json, int gold, int metal = (int)Metal.Iron)
    {
        Chest read = SyncedStorageSerializer.Deserialize<Chest>(json)!;
        Assert.Equal((gold, (Metal)metal, null), (read.gold, read.metal, read.keys));
    }

    /// <summary>
    /// A truth value is not taken for 0 or 1, and 3000000000 is beyond the 2147483647 of an Int32,
    /// so it is refused and not wrapped round.
    /// </summary>
    [Theory]
    [InlineData("""{"gold": true}""", "Unexpected token type 'Boolean' when parsing number.")]
    [InlineData("""{"gold": 3000000000}""", "Error converting value '3000000000' to type 'Int32'.")]
    public void What_is_no_number_is_refused(string json, string message) =>
        Assert.Equal(message, Assert.Throws<JsonSerializationException>(() => SyncedStorageSerializer.Deserialize<Chest>(json)).Message);

    /// <summary>
    /// The type given to the hash tells which order counts: owners and the keys of gems may come in
    /// any, while slots [1, 2] and [2, 1] are different contents.
    /// </summary>
    [Theory]
    [InlineData("""{"owners": ["a", "b"], "gold": 1}""", """{"gold": 1, "owners": ["b", "a"]}""", true)]
    [InlineData("""{"slots": [1, 2]}""", """{"slots": [2, 1]}""", false)]
    [InlineData("""{"gems": {"4": 1, "9": 2}}""", """{"gems": {"9": 2, "4": 1}}""", true)]
    public void Contents_are_the_same_in_any_order_that_means_nothing(string a, string b, bool isSame) =>
        Assert.Equal(isSame, CanonicalJson.ComputeAncestorHash(JObject.Parse(a), typeof(Chest)) == CanonicalJson.ComputeAncestorHash(JObject.Parse(b), typeof(Chest)));
}
