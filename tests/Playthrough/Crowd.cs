using System.Diagnostics;
using System.Globalization;
using System.Text.Json.Nodes;

namespace Playthrough;

/// <summary>Many people who play at the same time, each in a process of his own, and the table of how they fared.</summary>
static class Crowd
{
    /// <summary>Prints the line of each battle as it ends, then the table. False when something went wrong in one of them.</summary>
    /// <param name="args">What all of them are asked to do.</param>
    /// <param name="players">Who plays which chapter, with which seed.</param>
    /// <param name="cores">So many play at once.</param>
    public static async Task<bool> Play(string[] args, List<Options> players, int cores)
    {
        List<JsonNode> reports = [];
        int crashes = 0;
        await Parallel.ForEachAsync(players, new ParallelOptions { MaxDegreeOfParallelism = cores }, async (player, _) =>
        {
            string name = $"--chapter {player.Chapter} --seed {player.Seed}";
            using Process game = Start([.. args, .. name.Split(' '), "--players", "1", "--cores", "0"]);
            game.ErrorDataReceived += (_, line) =>
            {
                if (line.Data != null) Console.Error.WriteLine($"{name}: {line.Data}");
            };
            game.BeginErrorReadLine();
            int battles = 0;
            while (await game.StandardOutput.ReadLineAsync(CancellationToken.None) is { } line)
            {
                Console.WriteLine(line);
                lock (reports) reports.Add(JsonNode.Parse(line)!);
                battles++;
            }
            if (battles < player.Battles) Interlocked.Increment(ref crashes);
        });
        Print(reports, crashes);
        return crashes == 0 && reports.TrueForAll(static report => (int)report["errors"]! == 0);
    }

    static Process Start(string[] args)
    {
        ProcessStartInfo game = new(Environment.ProcessPath!) { RedirectStandardOutput = true, RedirectStandardError = true };
        if (Path.GetFileNameWithoutExtension(game.FileName) == "dotnet") game.ArgumentList.Add(typeof(Crowd).Assembly.Location);
        foreach (string arg in args) game.ArgumentList.Add(arg);
        return Process.Start(game)!;
    }

    static void Print(List<JsonNode> reports, int crashes)
    {
        Console.WriteLine();
        Console.WriteLine("chapter  won        home  saved  failed  timeout  seconds, won  lost   kills  stuck  errors  fell to");
        foreach (IGrouping<int, JsonNode> chapter in reports.GroupBy(static report => (int)report["chapter"]!).OrderBy(static chapter => chapter.Key))
        {
            IEnumerable<string> felled = chapter.Select(static report => (string?)report["wounds"]!["fellTo"]).OfType<string>()
                .CountBy(static foe => foe).OrderByDescending(static foe => foe.Value).ThenBy(static foe => foe.Key, StringComparer.Ordinal).Select(static foe => $"{foe.Key} {foe.Value}x");
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{chapter.Key,-8} {Count("win"),3} of {chapter.Count(),-4} {Count("home"),4} {Count("saved"),6} {Count("fail"),7} {Count("timeout"),8} {Mean("battleSeconds", true),13:0} {Mean("battleSeconds", false),5:0} {chapter.Average(static report => (int)report["kills"]!),7:0} {Sum("stuck"),6} {Sum("errors") - Sum("stuck"),7}  {string.Join(", ", felled)}"));

            int Count(string result) => chapter.Count(report => (string?)report["result"] == result);
            int Sum(string column) => chapter.Sum(report => (int)report[column]!);
            double Mean(string column, bool isWon) => chapter.Where(report => (string?)report["result"] == "win" == isWon).Select(report => (double)report[column]!).DefaultIfEmpty().Average();
        }
        if (crashes > 0) Console.WriteLine($"{crashes} never came to an end");
    }
}
