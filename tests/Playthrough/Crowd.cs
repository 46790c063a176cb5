/*
 * Spreads many battles over child processes of this same program and sums up their reports. Play
 * has Split cut the work into groups, Start launches a process for each, and the JSON lines that
 * come back on standard output gather in one list. Groups run side by side, so that list is filled
 * under a lock. The three Print methods read it without one, because they run only after the last
 * child has closed its output.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.Json.Nodes;

namespace Playthrough;

/// <summary>Many people who play at the same time, in processes of their own, and the table of how they fared.</summary>
static class Crowd
{
    /// <summary>So many share a process, one after another: a new one has to compile the game first.</summary>
    const int Group = 5;

    /// <summary>Prints the line of each battle as it ends, then the table. False when something went wrong in one of them.</summary>
    public static async Task<bool> Play(string[] args, Options options)
    {
        List<JsonNode> reports = [];
        await Parallel.ForEachAsync(Split(options), new ParallelOptions { MaxDegreeOfParallelism = options.Cores }, async (group, _) =>
        {
            using Process game = Start([.. args, .. group.Split(' '), "--cores", "0"]);
            // Null marks the end of the stream, not an empty line.
            game.ErrorDataReceived += (_, line) =>
            {
                if (line.Data != null) Console.Error.WriteLine($"{group}: {line.Data}");
            };
            // Both pipes must be drained at once: a child that fills an unread error pipe would
            // stall, and the loop below would wait for it for ever.
            game.BeginErrorReadLine();
            while (await game.StandardOutput.ReadLineAsync(CancellationToken.None) is { } line)
            {
                // Echoed before it is parsed, so a line that isn't JSON can still be read when
                // Parse throws and ends the run.
                Console.WriteLine(line);
                lock (reports) reports.Add(JsonNode.Parse(line)!);
            }
        });
        // No exit code is looked at; a child that dies shows only here, by its missing lines.
        // Chapters 1 to 3 with 10 players and 2 battles each make 60, so 58 reports mean 2 lost.
        int lost = (options.Chapter.Last - options.Chapter.First + 1) * options.Players * options.Battles - reports.Count;
        Print(reports);
        PrintStarts(reports);
        PrintBreaches(reports);
        if (lost > 0) Console.WriteLine($"{lost} battles never came to an end");
        return lost == 0 && reports.TrueForAll(static report => (int)report["errors"]! == 0);
    }

    /// <summary>
    /// Each group gets a stretch of seeds as long as its number of battles. With 12 players, 3
    /// battles and seed 100 the groups are 5 players from 100, 5 from 115 and 2 from 130, the same
    /// in each chapter. Play splits the text at spaces, so no value may contain one.
    /// </summary>
    static IEnumerable<string> Split(Options options)
    {
        for (int chapter = options.Chapter.First; chapter <= options.Chapter.Last; chapter++)
            for (int first = 0; first < options.Players; first += Group)
                yield return $"--chapter {chapter} --seed {options.Seed + first * options.Battles} --players {Math.Min(Group, options.Players - first)}";
    }

    static Process Start(string[] args)
    {
        ProcessStartInfo game = new(Environment.ProcessPath!) { RedirectStandardOutput = true, RedirectStandardError = true };
        // Run through the dotnet host, the process path is the host itself, which needs the
        // assembly as its first argument.
        if (Path.GetFileNameWithoutExtension(game.FileName) == "dotnet") game.ArgumentList.Add(typeof(Crowd).Assembly.Location);
        foreach (string arg in args) game.ArgumentList.Add(arg);
        return Process.Start(game)!;
    }

    static void Print(List<JsonNode> reports)
    {
        Console.WriteLine();
        Console.WriteLine("chapter  won        home  saved  failed  timeout  seconds, won  lost  people a win  nobody   kills  breaches  errors  fell to");
        foreach (IGrouping<int, JsonNode> chapter in reports.GroupBy(static report => (int)report["chapter"]!).OrderBy(static chapter => chapter.Key))
        {
            // Reports without a "fellTo" are null here and drop out.
            IEnumerable<string> felled = chapter.Select(static report => (string?)report["wounds"]!["fellTo"]).OfType<string>()
                .CountBy(static foe => foe).OrderByDescending(static foe => foe.Value)
                .ThenBy(static foe => foe.Key, StringComparer.Ordinal).Select(static foe => $"{foe.Key} {foe.Value}x");
            int breaches = chapter.Sum(CountBreaches);
            string results = $"{Count("win"),3} of {chapter.Count(),-4} {Count("home"),4} {Count("saved"),6} {Count("fail"),7} {Count("timeout"),8}";
            string means = string.Create(CultureInfo.InvariantCulture,
                $"{Mean("battleSeconds", true),13:0} {Mean("battleSeconds", false),5:0} {Mean("rescued", true),13:0.0} {chapter.Count(IsInVain),7}");
            double kills = chapter.Average(static report => (int)report["kills"]!);
            // Breaches are taken to be among the errors, so the last number is what remains: 5
            // errors with 3 breaches print 3 and 2.
            Console.WriteLine($"{chapter.Key,-8} {results} {means} {kills,7:0} {breaches,9} {Sum("errors") - breaches,7}  {string.Join(", ", felled)}");

            // He has won, and brought none of those home who were still there.
            static bool IsInVain(JsonNode report) =>
                (string?)report["result"] == "win" && report["missing"]!.AsArray().Count > 0 && (int)report["rescued"]! == 0;
            static int CountBreaches(JsonNode report) => report["breaches"]!.AsObject().Sum(static breach => (int)breach.Value!);
            int Count(string result) => chapter.Count(report => (string?)report["result"] == result);
            int Sum(string column) => chapter.Sum(report => (int)report[column]!);
            // With isWon false this takes in whatever isn't a win, also "home" and "saved". No
            // such battle gives 0 instead of an exception.
            double Mean(string column, bool isWon) =>
                chapter.Where(report => (string?)report["result"] == "win" == isWon).Select(report => (double)report[column]!).DefaultIfEmpty().Average();
        }
    }

    /// <summary>How fair the matches were, and how long they took to end.</summary>
    static void PrintStarts(List<JsonNode> reports)
    {
        JsonNode[] matches = [.. reports.Where(static report => (int)report["match"]!["start"]! > 0)];
        if (matches.Length == 0) return;
        PrintWins("start");
        PrintWins("rivals");
        // A won match needs at least two falls, or the index from the end throws.
        double[] lastHunts = [.. matches.Where(IsWon).Select(static report => report["match"]!["falls"]!.AsArray())
            .Select(static falls => (double)falls[^1]! - (double)falls[^2]!).Order()];
        int soon = matches.Count(static report => !IsWon(report) && (double)report["battleSeconds"]! < 30);
        // The upper middle of an even count: of 4 values the third. Without a won match it is 0.
        double lastHunt = lastHunts.ElementAtOrDefault(lastHunts.Length / 2);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"lost within 30 s: {soon} of {matches.Length}; from the last fall but one to the last: {lastHunt:0.0} s (median)"));

        void PrintWins(string column)
        {
            // Sorted as text, so 10 comes before 2.
            var kinds = matches.GroupBy(report => $"{column} {report["match"]![column]}").OrderBy(static kind => kind.Key, StringComparer.Ordinal);
            foreach (IGrouping<string, JsonNode> kind in kinds)
                Console.WriteLine($"{kind.Key}: won {kind.Count(IsWon)} of {kind.Count()}");
        }

        static bool IsWon(JsonNode report) => (string?)report["result"] == "win";
    }

    /// <summary>Which statements were broken, the most frequent first, and a battle in which it can be seen.</summary>
    static void PrintBreaches(List<JsonNode> reports)
    {
        var breaches = reports.SelectMany(static report =>
            report["breaches"]!.AsObject().Select(breach => (breach.Key, Count: (int)breach.Value!, Report: report)));
        // Ranked by battles, not by times: a statement broken 1, 1 and 4 times in three battles
        // counts 3 here and prints 6 times. The example is the report that arrived first, so it
        // can differ between runs.
        foreach (var breach in breaches.GroupBy(static breach => breach.Key).OrderByDescending(static breach => breach.Count()))
        {
            (int times, JsonNode first) = (breach.Sum(static one => one.Count), breach.First().Report);
            Console.WriteLine($"{breach.Count(),4} battles, {times,4} times: {breach.Key}, as in chapter {first["chapter"]}, seed {first["seed"]}");
        }
    }
}
