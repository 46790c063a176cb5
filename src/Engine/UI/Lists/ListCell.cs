namespace Engine.UI.Lists;

/// <summary>One cell of a recycled view. Its object shows another item whenever the view needs it for one.</summary>
public sealed class ListCell : Component
{
    /// <summary>The item that it shows.</summary>
    public int Index { get; internal set; } = -1;

    internal CellPattern Pattern { get; set; } = null!;
}
