using System.Text.Json;
using Engine.Assets;

namespace Engine.Drawing;

public enum Shader
{
    Plain,
    /// <summary>Without colour, by "_IsGrayScale".</summary>
    Gray,
    /// <summary>Under ice, by "_Freeze"; "_OffsetX" shifts its pattern. Without ice "_Flash" makes it white.</summary>
    Freeze,
    /// <summary>Whole at "_Fade" 1, burnt away at 0.</summary>
    Dissolve,
    /// <summary>Nothing but its shape, in its own tint.</summary>
    Silhouette,
}

/// <summary>
/// How pixels are turned into colours, steered by numbers from 0 to 1. They travel in the corners of what is drawn, so that no
/// material ever splits a draw call. Two numbers mean the same whatever the shader: "_FillAmount" shows only the left part of
/// a sprite, and <see cref="Color"/> tints it.
/// </summary>
[AssetExtension("")]
public sealed class Material(Shader shader) : EngineObject
{
    readonly Dictionary<string, float> floats = [];

    public Shader Shader { get; } = shader;

    public Color Color { get; set; } = Color.White;

    /// <summary>What the corners carry: shader and two numbers, a byte each, above the one for the texture.</summary>
    internal uint Look { get; private set; } = (uint)shader << 8;

    internal float FillAmount { get; private set; } = 1;

    public float GetFloat(string name) => floats.GetValueOrDefault(name);

    public void SetFloat(string name, float value)
    {
        floats[name] = value;
        if (name == "_FillAmount") FillAmount = value;
        (float first, float second) = Shader switch
        {
            Shader.Gray => (GetFloat("_IsGrayScale"), 0),
            Shader.Freeze => GetFloat("_Freeze") is > 0 and var ice ? (ice, GetFloat("_OffsetX")) : (0, GetFloat("_Flash")),
            Shader.Dissolve => (GetFloat("_Fade"), 0),
            _ => (0, 0),
        };
        Look = (uint)Shader << 8 | Byte(first) << 16 | Byte(second) << 24;
    }

    public Material Clone()
    {
        Material copy = new(Shader) { Name = Name, Color = Color };
        foreach ((string name, float value) in floats) copy.SetFloat(name, value);
        return copy;
    }

    /// <summary>Reads <c>{"shader": "Dissolve", "_Fade": 1}</c>.</summary>
    internal static Material Read(byte[] json)
    {
        using JsonDocument document = JsonDocument.Parse(json);
        string name = document.RootElement.GetProperty("shader").GetString()!;
        if (!Enum.TryParse(name, out Shader shader))
            throw new InvalidDataException($"there is no shader '{name}'; there are {string.Join(", ", Enum.GetNames<Shader>())}");
        Material material = new(shader);
        foreach (JsonProperty property in document.RootElement.EnumerateObject())
            if (property.Name != "shader") material.SetFloat(property.Name, property.Value.GetSingle());
        return material;
    }

    static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
