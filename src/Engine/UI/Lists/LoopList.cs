using Engine.Templates;

namespace Engine.UI.Lists;

/// <summary>A recycled view whose items all look alike: one pattern, and one call that fills a cell.</summary>
public sealed class LoopList : RecycledView
{
    /// <summary>How many cells lie side by side; 0 for as many as fit.</summary>
    [Field] public int Columns { get; set; } = 1;

    /// <summary>Shows an item in a cell's object.</summary>
    public Action<SceneObject, int>? Fill { get; set; }

    /// <summary>The number of items. Takes effect in this frame, or with <see cref="Refill"/>.</summary>
    public int TotalCount { get => Count; set => Resize(value); }

    protected override int CellsInLine => Columns;

    /// <summary>Fills all cells anew, with this item first.</summary>
    public void Refill(int first = 0)
    {
        Empty();
        MoveTo(first);
    }

    protected override ListCell? MakeCell(int index, int line, int place)
    {
        ListCell cell = NewCell();
        Fill?.Invoke(cell.Owner, index);
        return cell;
    }
}
