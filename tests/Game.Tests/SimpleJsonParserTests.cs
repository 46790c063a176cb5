namespace Game.Tests;

public sealed class SimpleJsonParserTests
{
    public struct Numbers
    {
        public int min, max;
        public float cd;
        public bool keep;
        public List<float> cds;
        public int[] ids;
        public string? word;

        public override readonly string ToString() => FormattableString.Invariant(
            $"{min} {max} {cd} {keep} [{string.Join(' ', cds ?? [])}] [{string.Join(' ', ids ?? [])}] {word}").Trim();
    }

    [Theory]
    [InlineData("""{ "min": 2, "max" : 4 , "cd":1.5, "keep":TRUE, "cds":[0.5, .5, -1e2], "ids":[1, 2] }""", "2 4 1.5 True [0.5 0.5 -100] [1 2]")]
    [InlineData("""{"min":2,"min":3,"Max":4,"other":5,"max":7}""", "3 7 0 False [] []")]                                // the later wins, case counts
    [InlineData("""{"min":"2","keep":1,"cd":1,5,"max":1.5}""", "0 0 1 False [] []")]                                    // what doesn't parse stays
    [InlineData("""{"ids":[1,x,1.5,+2,"3",4],"cds":[]}""", "0 0 0 False [] [1 2 4]")]
    [InlineData("""{"mode":"min","x":9}""", "9 0 0 False [] []")]                                                       // a text is taken for a name
    [InlineData("""{"inner":{"min":3},"word":"hello","max":2}""", "3 2 0 False [] []")]
    [InlineData("""{"ids":5,"y":[7]}""", "0 0 0 False [] [7]")]
    [InlineData("{\"max\":8\n}", "0 8 0 False [] []")]
    [InlineData("""{"min":1,"max""", "1 0 0 False [] []")]
    [InlineData("""{"min":1,"ids":""", "1 0 0 False [] []")]
    [InlineData("""{"min":""", "0 0 0 False [] []")]
    [InlineData("{}", "0 0 0 False [] []")]
    [InlineData(null, "0 0 0 False [] []")]
    public void Fills_what_fits(string? json, string expected) => Assert.Equal(expected, SimpleJsonParser.Deserialize<Numbers>(json).ToString());

    [Fact]
    public void A_second_text_changes_only_what_it_names()
    {
        Numbers numbers = SimpleJsonParser.Deserialize<Numbers>("""{"min":1,"max":2}""");
        SimpleJsonParser.Deserialize("""{"max":5}""", ref numbers);
        Assert.Equal((1, 5), (numbers.min, numbers.max));
    }
}
