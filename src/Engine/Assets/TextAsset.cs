namespace Engine.Assets;

/// <summary>A text of the package.</summary>
public sealed class TextAsset(string text) : EngineObject
{
    public string Text { get; } = text;
}
