/*
 * Starts the game once, then loads each chapter's battle in turn, four rounds long, and gives the
 * median time for each. Load times from StartBattle until the battle runs, and Leave ends it so
 * that the next can start.
 */
using System.Diagnostics;
using Boot;
using ConfigData;
using Engine;
using GamePlay.Battle;

namespace Benchmarks;

/// <summary>How long each building takes to load, from the loading screen to the first moment of the battle.</summary>
static class MapBenchmark
{
    /// <summary>The first round also loads what all of them share.</summary>
    const int Rounds = 4;
    const int HeroId = 1001, HeroBornId = 100;

    public static IEnumerable<string> Measure()
    {
        using HeadlessHost host = new(contentFolder: Settings.Load().Content);
        GameStart.Begin(Settings.Load("--chapter", $"{Constants.CHAPTER_MAX}", "--adverts", "none"));
        host.WaitFor(static () => BattleManager.Instance is { inBattle: true });
        // The battle that the game's start brought up is left first, and is not timed.
        Leave();
        double[][] times = [.. Enumerable.Range(0, Constants.CHAPTER_MAX).Select(static _ => new double[Rounds - 1])];
        for (int round = 0; round < Rounds; round++)
            for (int chapter = 1; chapter <= Constants.CHAPTER_MAX; chapter++)
            {
                double time = Load(chapter);
                // Round 0 is thrown away, so round 1 fills place 0.
                if (round > 0) times[chapter - 1][round - 1] = time;
            }
        // Three times are left for each chapter; sorted, index 4 / 2 - 1 = 1 is the middle one.
        for (int i = 0; i < times.Length; i++) yield return Quick.Line($"map.load_{i + 1}_ms", times[i].Order().ElementAt(Rounds / 2 - 1), "ms");

        double Load(int chapter)
        {
            long start = Stopwatch.GetTimestamp();
            BattleManager.Instance.StartBattle(new() { charId = HeroId, chapterId = chapter, bornId = HeroBornId, battleType = EBattleType.PVE });
            host.RunUntil(static () => BattleManager.Instance.inBattle, 60);
            // Read before Leave, so that leaving does not count.
            double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            Leave();
            return time;
        }

        void Leave()
        {
            host.Run(1);
            BattleManager.Instance.ExitBattle();
            host.Run(1);
        }
    }
}
