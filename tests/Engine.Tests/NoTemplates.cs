using Engine.Templates;

namespace Engine.Tests;

/// <summary>A source without templates and assets that collects the problems it is told.</summary>
public class NoTemplates : ITemplateSource
{
    public Dictionary<string, Template> Templates { get; } = [];
    public List<string> Problems { get; } = [];

    public Template? FindTemplate(string path) => Templates.GetValueOrDefault(path);
    public virtual EngineObject? FindAsset(string path, Type type) => null;
    public void Report(TemplateProblem problem) => Problems.Add(problem.ToString());
}
