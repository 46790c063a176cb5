namespace Engine.Templates;

/// <summary>A component that can tell what is wrong with the values that a template gave it.</summary>
public interface IChecked
{
    /// <summary>What is wrong, for whoever wrote the template; null when all is well.</summary>
    string? Problem { get; }
}
