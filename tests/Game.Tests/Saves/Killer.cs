using System.Diagnostics;

namespace Game.Tests.Saves;

/// <summary>Kills <see cref="EndlessSaver"/>s at random moments, damages one of their files, and looks at what their next start finds.</summary>
static class Killer
{
    const int Players = 8;

    /// <summary>Eight players at a time, each on a folder of its own; every second one has a file that can't be replaced. Gives a sentence about what happened.</summary>
    public static async Task<string> KillPlayers(int kills)
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
        try
        {
            int[] whileWriting = await Task.WhenAll(Enumerable.Range(0, Players).Select(player => Task.Run(() =>
                Play(Path.Combine(folder.FullName, $"{player}"), kills / Players + (player < kills % Players ? 1 : 0), player % 2 == 1))));
            return $"{kills} kills, {whileWriting.Sum()} of them while a set of records was on its way; each restart found one whole moment.";
        }
        finally { folder.Delete(true); }
    }

    static int Play(string data, int kills, bool isOneHeld)
    {
        int safe = 0, whileWriting = 0;
        for (int i = 0; i <= kills; i++)
        {
            using Process game = Start(data);
            try
            {
                string found = game.StandardOutput.ReadLine() ?? "The player ended by itself.";
                Assert.True(int.TryParse(found, out int steps), found);
                Assert.True(steps >= safe, $"{steps} steps are back of {safe} that were saved.");
                if (i == kills) return whileWriting;
                for (int seconds = Random.Shared.Next(3); seconds > 0; seconds--) safe = int.Parse(game.StandardOutput.ReadLine()!);
                Thread.Sleep(Random.Shared.Next(60));
            }
            finally { game.Kill(); }
            while (game.StandardOutput.ReadLine() is { } line) safe = int.Parse(line);
            game.WaitForExit();
            if (Directory.EnumerateFiles(data, "changes.set*", SearchOption.AllDirectories).Any()) whileWriting++;
            DamageOne(data);
            if (isOneHeld) isOneHeld = !HoldOne(data);
        }
        return whileWriting;
    }

    /// <summary>Every record has a second copy at every moment.</summary>
    static void DamageOne(string data)
    {
        string[] files = Directory.GetFiles(data, "*.dat", SearchOption.AllDirectories);
        if (files.Length > 0) File.WriteAllText(files[Random.Shared.Next(files.Length)], "damaged");
    }

    /// <summary>A folder in its place, as if another program had the file. False while there is none.</summary>
    static bool HoldOne(string data)
    {
        string[] files = Directory.GetFiles(data, "*.dat", SearchOption.AllDirectories);
        if (files.Length == 0) return false;
        string held = files[Random.Shared.Next(files.Length)];
        File.Delete(held);
        Directory.CreateDirectory(held);
        return true;
    }

    public static Process Start(string data) =>
        Process.Start(new ProcessStartInfo("dotnet", [typeof(Killer).Assembly.Location, "save", data]) { RedirectStandardOutput = true })!;
}
