using Engine.Templates;

namespace ContentBuilder;

/// <summary>Everything wrong with the content, collected so that one run tells it all.</summary>
public sealed class Problems
{
    readonly List<TemplateProblem> all = [];

    public IReadOnlyList<TemplateProblem> All => all;

    public void Add(string file, int line, string message) => Add(new(file, line, message));

    public void Add(TemplateProblem problem)
    {
        lock (all)
            if (!all.Contains(problem)) all.Add(problem);
    }
}
