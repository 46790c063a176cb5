namespace Engine.Templates;

/// <summary>Where a template finds the templates and assets that it names.</summary>
public interface ITemplateSource
{
    Template? FindTemplate(string path);

    /// <summary>An asset of a kind; null when there is none of that path and kind.</summary>
    EngineObject? FindAsset(string path, Type type);

    void Report(TemplateProblem problem);
}
