namespace Engine.UI.Layouts;

public enum ChildSize
{
    /// <summary>The child keeps the size that it has.</summary>
    Own,

    /// <summary>The child gets the size that its content needs.</summary>
    Preferred,

    /// <summary>The same, and the children share what room is left, or what is lacking.</summary>
    Fill,
}
