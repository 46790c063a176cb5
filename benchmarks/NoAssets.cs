/*
 * Finds no template and no asset, and throws on any reported problem, so that faulty markup stops
 * the benchmark.
 */
using Engine;
using Engine.Templates;

namespace Benchmarks;

/// <summary>For templates that name nothing but components.</summary>
sealed class NoAssets : ITemplateSource
{
    public Template? FindTemplate(string path) => null;
    public EngineObject? FindAsset(string path, Type type) => null;
    public void Report(TemplateProblem problem) => throw new InvalidDataException(problem.ToString());
}
