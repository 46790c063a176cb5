using Engine.Templates;

namespace GamePlay.Battle;

/// <summary>A part of the background that passes at a pace of its own.</summary>
[TemplateRecord]
public sealed class BGLayer
{
    public SceneObject transLayer = null!;

    /// <summary>How much of the camera's way it goes in the opposite direction; below 0 it goes along.</summary>
    public float speed;
}
