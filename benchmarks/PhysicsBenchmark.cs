using BenchmarkDotNet.Attributes;
using Benchmarks.Physics;

namespace Benchmarks;

/// <summary>
/// The busiest moment of a battle as far as physics goes: 60 units walking on floors, 200 bullets that fly and look for hits in every
/// frame, on a map with rooms, doors and trigger areas. Moving and looking for hits is done again with Aether.Physics2D.
/// </summary>
[MemoryDiagnoser]
public class PhysicsBenchmark
{
    OurSpace ours = null!;
    AetherSpace aether = null!;
    int frame;

    [GlobalSetup]
    public void Begin()
    {
        ours = new();
        aether = new();
    }

    [GlobalCleanup]
    public void End() => ours.Dispose();

    [Benchmark]
    public void Frame() => ours.Step();

    [Benchmark]
    public int FindHits() => Battlefield.MoveAll(ours, frame++);

    [Benchmark(Baseline = true)]
    public int FindHitsWithAether() => Battlefield.MoveAll(aether, frame++);

    /// <summary>The figures; a ratio below 1 means that ours is faster.</summary>
    public static IEnumerable<string> Measure()
    {
        PhysicsBenchmark benchmark = new();
        benchmark.Begin();
        (double frame, double bytes) = Quick.Time(benchmark.Frame, 600);
        yield return Quick.Line("physics.frame_us", frame, "us");
        yield return Quick.Line("physics.frame_alloc", bytes, "bytes");

        Battlefield.MoveAll(benchmark.ours, 0);
        int ours = Battlefield.MoveAll(benchmark.ours, 0), theirs = Battlefield.MoveAll(benchmark.aether, 0);
        // The rival gives every shape a skin, so it finds a few more.
        if (Math.Abs(ours - theirs) > ours / 20) throw new InvalidOperationException($"Not the same work: {ours} hits here, {theirs} there.");
        double own = double.MaxValue, rival = double.MaxValue;
        // In turns, so that whatever else the machine does hits both.
        for (int i = 0; i < 5; i++)
        {
            own = Math.Min(own, Quick.Time(() => benchmark.FindHits()).Microseconds);
            rival = Math.Min(rival, Quick.Time(() => benchmark.FindHitsWithAether()).Microseconds);
        }
        yield return Quick.Line("physics.overlaps_us", own, "us");
        yield return Quick.Line("physics.aether_overlaps_us", rival, "us");
        yield return Quick.Line("physics.aether_ratio", own / rival, "x");
        benchmark.End();
    }
}
