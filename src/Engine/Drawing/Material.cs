namespace Engine.Drawing;

/// <summary>
/// How pixels are turned into colours. Most things need none: colour, alpha, fill and glow travel in the vertices, and only
/// what can't do so splits a draw call.
/// </summary>
public sealed class Material(string shader) : EngineObject
{
    public string Shader { get; } = shader;

    /// <summary>The shader's numbers by name, as in "_IsGrayScale".</summary>
    public Dictionary<string, float> Floats { get; } = [];

    public Material Clone()
    {
        Material copy = new(Shader) { Name = Name };
        foreach ((string name, float value) in Floats) copy.Floats[name] = value;
        return copy;
    }
}
