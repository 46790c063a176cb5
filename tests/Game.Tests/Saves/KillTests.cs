using System.Diagnostics;

namespace Game.Tests.Saves;

/// <summary>However a game ends, the next one finds one moment of the player's progress, a few seconds old at most.</summary>
public sealed class KillTests
{
    [Trait("Long", "")]
    [Fact]
    public async Task After_a_kill_all_records_are_of_the_same_moment() => Assert.StartsWith("16 kills", await Killer.KillPlayers(16));

    [Fact]
    public void A_second_copy_makes_way_for_the_first()
    {
        string data = Directory.CreateTempSubdirectory("kestrune-").FullName;
        using Process first = Killer.Start(data);
        try
        {
            Assert.Equal("1", first.StandardOutput.ReadLine());
            using Process second = Killer.Start(data);
            Assert.StartsWith("The game already runs", second.StandardOutput.ReadToEnd());
        }
        finally { first.Kill(); }
        first.WaitForExit();
        using Process third = Killer.Start(data);
        Assert.True(int.TryParse(third.StandardOutput.ReadLine(), out _));
        third.Kill();
        third.WaitForExit();
        Directory.Delete(data, true);
    }
}
