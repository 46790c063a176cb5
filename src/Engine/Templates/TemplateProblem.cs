namespace Engine.Templates;

/// <summary>Something wrong in a content file, said so that whoever wrote it knows where to look and what was expected.</summary>
public sealed record TemplateProblem(string File, int Line, string Message)
{
    /// <summary>Nothing that runs is wrong: something isn't finished, and mustn't be shipped like that.</summary>
    public bool IsDraft { get; init; }

    public override string ToString() => $"{File}({Line}): {Message}";
}
