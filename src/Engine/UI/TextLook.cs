namespace Engine.UI;

public enum TextLook
{
    Default,

    /// <summary>A round edge all around the letters.</summary>
    Outline,

    /// <summary>A copy of the letters just below them.</summary>
    Shadow,
}
