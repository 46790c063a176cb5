namespace Engine.UI.Layouts;

public enum ChildSize
{
    /// <summary>The child keeps the size that it has.</summary>
    Own,

    /// <summary>The child gets the size that its content needs.</summary>
    Preferred,

    /// <summary>The child gets the size that its content needs, and a share of what room is left, or of what is lacking.</summary>
    Fill,
}
