/*
 * Runs the Playthrough program as a player and judges the game by the JSON report that it prints.
 * Fight starts one process with the given options, waits for its output and returns the root of
 * the report. Tests about saved games hand the same data folder to several runs, one after the
 * other, so that each run finds what the last one left. Runs without a common folder can go side
 * by side.
 */
using System.Diagnostics;
using System.Text.Json;

namespace Game.Tests.Battle;

/// <summary>Battles from the start of the game to their end, each in a process of its own, as a player would fight them.</summary>
[Trait("Long", "")]
public sealed class WholeBattleTests
{
    /// <summary>
    /// Found by putting Playthrough for Battle.Tests in this assembly's own folder, so both
    /// projects need the same layout of output folders, and Playthrough must have been built.
    /// </summary>
    static readonly string Program = Path.Combine(AppContext.BaseDirectory.Replace("Battle.Tests", "Playthrough"), "Playthrough.dll");

    [Fact]
    public async Task Battles_come_to_an_end_without_a_fault_and_the_same_seed_gives_the_same_battle()
    {
        // The order matters, as the checks below go by index: 0 and 1 are the same fight twice,
        // and 4 is the one with the tutorial.
        string[] fights = ["--seed 1", "--seed 1", "--seed 2 --chapter 2 --level 3", "--seed 3 --chapter 3 --level 5",
            "--seed 5 --chapter 0", "--seed 4 --tap-at-random --seconds 120"];
        JsonElement[] reports = await Task.WhenAll(fights.Select(static fight => Fight(fight)));
        Assert.All(reports, report => Assert.Equal(0, report.GetProperty("errors").GetInt32()));
        // The last fight is left out, since it taps at random for a limited time and need not
        // reach an end.
        Assert.All(reports[..5], report => Assert.Contains(report.GetProperty("result").GetString(), new[] { "win", "home", "saved", "fail" }));
        Assert.Equal(Course(reports[0]), Course(reports[1]));
        Assert.Equal(("win", "finished"), (reports[4].GetProperty("result").GetString(), reports[4].GetProperty("tutorial").GetString()));
    }

    [Fact]
    public async Task Whoever_has_a_favourite_weapon_takes_it_first()
    {
        JsonElement report = await Fight("--seed 3 --level 5 --weapon 200");
        // The favourite, 200, has to come straight after 100 in the list of weapons.
        Assert.Equal([100, 200], report.GetProperty("balance").GetProperty("weapons").EnumerateArray().Take(2).Select(static weapon => weapon.GetInt32()));
    }

    [Fact]
    public async Task A_game_that_was_closed_anywhere_goes_on()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
        for (int seed = 1; seed <= 3; seed++)
        {
            // Each round goes on with the saves of the round before, but taps by another seed. A
            // result of "plays" means that the game was still running when its 40 seconds were
            // over.
            JsonElement report = await Fight($"--tap-at-random --seconds 40 --seed {seed}", "--data", folder.FullName);
            Assert.Equal(("plays", 0), (report.GetProperty("result").GetString(), report.GetProperty("errors").GetInt32()));
        }
        folder.Delete(true);
    }

    [Fact]
    public async Task A_tour_leaves_a_player_in_the_chapter_that_he_has_reached()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
        JsonElement before = await Fight("--match --seconds 5", "--data", folder.FullName);
        // Its report isn't needed, only what the tour does to the folder. Fight still fails if no
        // report comes.
        await Fight("--tour", "--data", folder.FullName);
        JsonElement after = await Fight("--seconds 5", "--data", folder.FullName);
        Assert.Equal((7, 7), (before.GetProperty("chapterNow").GetInt32(), after.GetProperty("chapterNow").GetInt32()));
        folder.Delete(true);
    }

    /// <summary>A match made a player of level 13 out of one of level 19, with three times the gold.</summary>
    [Fact]
    public async Task Somebody_elses_game_stays_as_it_was()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
        JsonElement before = await Fight("--level 15 --seconds 5", "--data", folder.FullName);
        // Gone before the saves are read, so the next run must not bring this file back either.
        File.Delete(Path.Combine(folder.FullName, "test player"));
        string saves = ReadAll();
        JsonElement after = await Fight("--match --seconds 5", "--data", folder.FullName);
        Assert.Equal((15, before.GetProperty("gold").GetInt32()), (after.GetProperty("level").GetInt32(), after.GetProperty("gold").GetInt32()));
        Assert.Equal(saves, ReadAll());
        folder.Delete(true);

        // Paths are sorted, because the file system promises no order, and stand before their
        // contents. A file that is new, missing, renamed or changed therefore makes the text
        // differ.
        string ReadAll() =>
            string.Concat(Directory.GetFiles(folder.FullName, "*", SearchOption.AllDirectories).Order().Select(static file => file + File.ReadAllText(file)));
    }

    [Theory, InlineData(5), InlineData(12), InlineData(20), InlineData(30)]
    public async Task Every_red_mark_leads_to_something(int level)
    {
        JsonElement report = await Fight($"--marks --level {level}");
        // The note must be empty. Comparing it as text puts whatever it says into the message of a
        // failed test.
        Assert.Equal("", report.GetProperty("tour")[0].GetProperty("note").GetString());
    }

    /// <summary>
    /// Joins the values that must agree between two runs of one seed, so a difference shows up in
    /// plain text. A report without one of them throws.
    /// </summary>
    static string Course(JsonElement report) => string.Join(' ', new[] { "result", "battleSeconds", "kills", "cards", "loot" }.Select(name => report.GetProperty(name)));

    /// <param name="arguments">What has no spaces of its own.</param>
    /// <param name="more">Paths may have some.</param>
    static async Task<JsonElement> Fight(string arguments, params string[] more)
    {
        // Arguments are split at each space, which would tear a path apart. Paths therefore come
        // through more and are passed on whole.
        ProcessStartInfo start = new("dotnet", [Program, .. arguments.Split(' '), .. more]) { RedirectStandardOutput = true, RedirectStandardError = true };
        using Process process = Process.Start(start)!;
        // Reading of the errors starts before the output is awaited. Otherwise a process that
        // fills its error pipe would wait for a reader, and this method for the process.
        Task<string> errors = process.StandardError.ReadToEndAsync();
        string output = await process.StandardOutput.ReadToEndAsync();
        // The message is put together even when all is well, so this also waits until the error
        // stream is closed.
        Assert.True(output.StartsWith('{'), $"{arguments}: {await errors}");
        // The element reads from its document, which therefore must not be disposed here.
        return JsonDocument.Parse(output).RootElement;
    }
}
