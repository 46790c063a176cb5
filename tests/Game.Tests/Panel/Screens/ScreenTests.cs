namespace Game.Tests.Panel.Screens;

public sealed class ScreenTests
{
    public static TheoryData<string> Shapes => ["9:16", "9:20", "3:4"];

    [Theory]
    [MemberData(nameof(Shapes))]
    public void Every_screen_reads_well_in_every_language(string shape)
    {
        List<string> faults = [];
        LanguageType[] languages = Enum.GetValues<LanguageType>();
        Tour.OfLobby(shape, languages, sight => faults.AddRange(sight.Faults));
        Tour.OfBattle(shape, languages, sight => faults.AddRange(sight.Faults));
        Assert.True(faults.Count == 0, $"{faults.Count} faults on {shape}:\n{string.Join("\n", faults.Take(100))}");
    }
}
