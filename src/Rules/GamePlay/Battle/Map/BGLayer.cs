using Engine.Templates;

namespace GamePlay.Battle;

/// <summary>A part of the background that passes at a pace of its own.</summary>
[TemplateRecord]
public sealed class BGLayer
{
    public SceneObject transLayer = null!;

    /// <summary>The share of the camera's way that the layer goes in the opposite direction; below 0 it goes along.</summary>
    public float speed;
}
