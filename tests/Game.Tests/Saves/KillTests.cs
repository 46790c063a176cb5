using System.Diagnostics;

namespace Game.Tests.Saves;

/// <summary>A game that is killed at any moment finds whole records at its next start, as new as the last save that was complete.</summary>
public sealed class KillTests : IDisposable
{
    const int Kills = 64, Players = 8;

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");

    public void Dispose() => folder.Delete(true);

    [Fact]
    public async Task No_kill_tears_or_loses_a_record() =>
        await Task.WhenAll(Enumerable.Range(0, Players).Select(player => Task.Run(() => Play(Path.Combine(folder.FullName, $"{player}"), Kills / Players))));

    static void Play(string data, int kills)
    {
        Dictionary<string, int> saved = new() { ["money"] = 0, ["account"] = 0 };
        for (int i = 0; i <= kills; i++)
        {
            using Process game = Process.Start(new ProcessStartInfo("dotnet", [typeof(KillTests).Assembly.Location, "save", data]) { RedirectStandardOutput = true })!;
            try
            {
                foreach (string name in (string[])["money", "account"])
                {
                    // A save may be complete although the game came no further to say so.
                    int last = saved[name];
                    Assert.Equal(name, Note(game.StandardOutput.ReadLine()));
                    Assert.InRange(saved[name], last, last + 1);
                }
                Note(game.StandardOutput.ReadLine());
                Thread.Sleep(Random.Shared.Next(20));
            }
            finally { game.Kill(); }
            while (game.StandardOutput.ReadLine() is { } line) Note(line);
            game.WaitForExit();
        }

        string Note(string? line)
        {
            string[] parts = line!.Split(' ');
            saved[parts[0]] = int.Parse(parts[1]);
            return parts[0];
        }
    }
}
