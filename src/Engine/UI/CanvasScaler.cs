using System.Numerics;
using Engine.Templates;

namespace Engine.UI;

/// <summary>Gives the outermost canvas a size near the one that its content was drawn for, whatever the shape of the screen.</summary>
public sealed class CanvasScaler : Component
{
    float match;

    /// <summary>The size that the content was drawn for.</summary>
    [Field] public Vector2 Reference { get; set; } = new(1080, 1920);

    /// <summary>0 keeps the reference's width, 1 its height; between, a mixture.</summary>
    [Field]
    public float Match
    {
        get => match;
        set
        {
            match = value;
            if (Owner != null) Get<Canvas>()?.Fit();
        }
    }

    internal Vector2 SizeFor(Vector2 screen)
    {
        Vector2 scale = screen / Reference;
        return screen / (MathF.Pow(scale.X, 1 - match) * MathF.Pow(scale.Y, match));
    }
}
