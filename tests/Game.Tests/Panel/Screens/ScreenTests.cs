namespace Game.Tests.Panel;

public sealed class ScreenTests
{
    public static TheoryData<string> Shapes => ["9:16", "9:20", "3:4"];

    [Theory]
    [MemberData(nameof(Shapes))]
    public void Every_screen_reads_well_in_every_language(string shape)
    {
        // A fault that several screens share is told once.
        Dictionary<(LanguageType, string), string> faults = [];
        LanguageType[] languages = Enum.GetValues<LanguageType>();
        Tour.OfLobby(shape, languages, Read);
        Tour.OfBattle(shape, languages, Read);
        Assert.True(faults.Count == 0, $"{faults.Count} faults on {shape}:\n{string.Join("\n", faults.Values)}");

        void Read(Sight sight)
        {
            foreach (string fault in sight.Faults) faults.TryAdd((sight.Language, fault), $"{sight.Language}, {sight.Screen}: {fault}");
        }
    }
}
