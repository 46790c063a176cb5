using Engine.Templates;

namespace Engine.Drawing;

/// <summary>What a character of a grid shows.</summary>
[TemplateRecord]
public sealed class TileKind
{
    public string Key = "";
    public Sprite? Sprite;
}
