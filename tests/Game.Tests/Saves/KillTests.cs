using System.Diagnostics;

namespace Game.Tests.Saves;

/// <summary>A game that is killed at any moment finds whole records at its next start, as new as the last save that was complete.</summary>
public sealed class KillTests : IDisposable
{
    const int Kills = 200, Players = 8;

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");

    public void Dispose() => folder.Delete(true);

    [Fact]
    public async Task No_kill_tears_or_loses_a_record() =>
        await Task.WhenAll(Enumerable.Range(0, Players).Select(player => Task.Run(() => Play(Path.Combine(folder.FullName, $"{player}"), Kills / Players))));

    static void Play(string data, int kills)
    {
        Dictionary<string, int> saved = [];
        for (int i = 0; i <= kills; i++)
        {
            using Process game = Process.Start(new ProcessStartInfo("dotnet", [typeof(KillTests).Assembly.Location, "save", data]) { RedirectStandardOutput = true })!;
            foreach (string name in (string[])["money", "account"])
            {
                string found = game.StandardOutput.ReadLine()!;
                Assert.StartsWith(name, found);
                Assert.InRange(int.Parse(found.Split(' ')[1]), saved.GetValueOrDefault(name), saved.GetValueOrDefault(name) + 1);
            }
            Thread.Sleep(Random.Shared.Next(60));
            game.Kill();
            while (game.StandardOutput.ReadLine() is { } line)
                if (line.Split(' ') is [var name, var number] && int.TryParse(number, out int count)) saved[name] = count;
            game.WaitForExit();
        }
        Assert.True(saved["money"] > kills);
    }
}
