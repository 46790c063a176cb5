namespace Online.Tests.Schedules;

/// <summary>Plays many schedules, some of them at once.</summary>
static class Many
{
    /// <summary>False when one of them failed; the log says which, and what happened in it.</summary>
    /// <param name="count">How many.</param>
    /// <param name="firstSeed">The next ones count it up.</param>
    /// <param name="atOnce">For so many there is room.</param>
    /// <param name="run">Plays the one of a seed, and gives null when all went well.</param>
    public static async Task<bool> RunAsync(int count, int firstSeed, int atOnce, Func<int, string?> run)
    {
        int failed = 0;
        await Parallel.ForEachAsync(Enumerable.Range(firstSeed, count), new ParallelOptions { MaxDegreeOfParallelism = atOnce }, (seed, _) =>
        {
            if (run(seed) is not { } failure) return ValueTask.CompletedTask;
            Interlocked.Increment(ref failed);
            Console.WriteLine($"Schedule {seed}: {failure}");
            return ValueTask.CompletedTask;
        });
        Console.WriteLine($"{count} schedules, {failed} of them failed.");
        return failed == 0;
    }
}
