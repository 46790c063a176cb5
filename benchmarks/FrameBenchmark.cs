/*
 * Measures a frame with 5000 moving components and the cloning of a template of thirty objects.
 * Begin builds the host, the movers and the template and must run before either is timed; End
 * disposes the host. BenchmarkDotNet calls these through their attributes, while Measure calls
 * them by hand for the quick figures.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;
using Engine.Templates;

namespace Benchmarks;

/// <summary>What the engine itself costs: a frame with many components at work, and making objects from a template.</summary>
[MemoryDiagnoser]
public class FrameBenchmark
{
    const int Components = 5000;

    HeadlessHost host = null!;
    Template template = null!;

    [GlobalSetup]
    public void Begin()
    {
        host = new();
        // Must come before the template is read, since its markup names Mover.
        TemplateClasses.Add(typeof(Mover).Assembly);
        for (int i = 0; i < Components; i++) new SceneObject("mover").Add<Mover>();
        // 29 parts, which with the root around them make the thirty objects.
        string parts =
            string.Concat(Enumerable.Range(0, 29).Select(i => $"""<Object key="part{i}" rect="center {i} 0 40 40"><Mover speed="{i} 1"/></Object>"""));
        template = TemplateReader.ReadTemplate($"""<Object rect="stretch">{parts}</Object>""", "benchmark.prefab", new NoAssets());
    }

    [GlobalCleanup]
    public void End() => host.Dispose();

    [Benchmark]
    public void Frame() => host.Frame();

    [Benchmark]
    public SceneObject CloneThirtyObjects() => template.Instantiate();

    public static IEnumerable<string> Measure()
    {
        FrameBenchmark benchmark = new();
        benchmark.Begin();
        (double frame, double frameBytes) = Quick.Time(benchmark.Frame);
        yield return Quick.Line("frame.5000_components_us", frame, "us");
        yield return Quick.Line("frame.5000_components_alloc", frameBytes, "bytes");
        (double clone, double cloneBytes) = Quick.Time(() => benchmark.CloneThirtyObjects());
        yield return Quick.Line("template.clone_us", clone, "us");
        yield return Quick.Line("template.clone_alloc", cloneBytes, "bytes");
        // Reached when the caller asks for more after the last line.
        benchmark.End();
    }

    public sealed class Mover : Component
    {
        /// <summary>
        /// The 5000 movers keep this default; those in the template get their own from the markup.
        /// </summary>
        public Vector2 Speed = new(1, 0);

        protected override void OnFrame() => Owner.LocalPosition += Speed * Time.Delta;
    }
}
