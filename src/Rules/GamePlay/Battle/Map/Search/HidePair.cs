using Engine.Templates;

namespace GamePlay.Battle;

/// <summary>A decoration that is gone once an item has been taken.</summary>
[TemplateRecord]
public sealed class HidePair
{
    public int itemId;
    public SceneObject hideObj = null!;
}
