using Engine;
using Google.Protobuf.WellKnownTypes;
using Newtonsoft.Json.Linq;
using Quelto.Norvek;

namespace Backend.Tests.Client;

public sealed class StructTests : IDisposable
{
    readonly SdkWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("""{"z":1.5,"a":{"deep":[true,null,"x",[2.5]]},"m":"2026-01-02T03:04:05Z"}""", null)]
    [InlineData("""{"n":9007199254740993}""", """{"n":9007199254740992.0}""")]
    [InlineData("""{"@norvekbytes":"not base 64!"}""", null)]
    [InlineData("{}", null)]
    [InlineData("", "{}")]
    public void An_object_comes_back_as_it_was(string json, string? expected) => Assert.Equal(
        expected ?? json,
        ProtobufExtensions.JObjectFromStruct(Struct.Parser.ParseFrom(Google.Protobuf.MessageExtensions.ToByteArray(ProtobufExtensions.StructFromJson(json))))
            .ToString(Newtonsoft.Json.Formatting.None));

    [Theory]
    [InlineData("[1]")]
    [InlineData("{\"a\":")]
    [InlineData("{} {}")]
    public void Text_that_is_no_object_is_told(string json)
    {
        Assert.Empty(ProtobufExtensions.StructFromJson(json).Fields);
        Assert.StartsWith("NorvekLogger.Server: Failed to parse JSON to cloud data: ", Assert.Single(world.Logged(LogLevel.Error)));
    }

    [Fact]
    public void Values_of_every_kind_travel()
    {
        byte[] bytes = [1, 2, 255];
        Struct sent = ProtobufExtensions.StructFromDict(new Dictionary<string, object?>
        {
            ["day"] = DayOfWeek.Friday, ["bytes"] = bytes, ["count"] = (ushort)7, ["list"] = new List<int> { 1, 2 }, ["words"] = new[] { "a", "b" },
            ["inner"] = new Dictionary<string, object?> { ["none"] = null }, ["ready"] = Value.ForBool(true),
        });
        Dictionary<string, object?> back = ProtobufExtensions.DictFromStruct(sent);
        Assert.Equal(("Friday", 7.0, true), (back["day"], back["count"], back["ready"]));
        Assert.Equal(bytes, back["bytes"]);
        Assert.Equal([1.0, 2.0, "a", "b"], [.. (List<object?>)back["list"]!, .. (List<object?>)back["words"]!]);
        Assert.Equal("AQL/", ProtobufExtensions.JObjectFromStruct(sent)["bytes"]);
        Assert.Equal("Unsupported type: Char", Assert.Throws<ArgumentException>(() => ProtobufExtensions.ValueFromObject('c')).Message);
    }

    [Fact]
    public void A_date_is_written_alike_on_every_device() => Assert.Equal(
        "2026-01-02T03:04:05.0000000Z",
        ProtobufExtensions.ValueFromJToken(new JValue(new DateTime(2026, 1, 2, 3, 4, 5, DateTimeKind.Utc))).StringValue);
}
