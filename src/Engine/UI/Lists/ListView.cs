namespace Engine.UI.Lists;

/// <summary>A recycled view with one cell in a line. Cells can have different patterns and lengths.</summary>
public sealed class ListView : RecycledView
{
    Func<int, ListCell?>? supply;

    protected override int CellsInLine => 1;

    /// <summary>Starts the view.</summary>
    /// <param name="count">The number of items.</param>
    /// <param name="supply">Gives the cell for an item, made with <see cref="RecycledView.NewCell"/>.</param>
    public void Init(int count, Func<int, ListCell?> supply)
    {
        this.supply = supply;
        Empty();
        SetCount(count);
    }

    protected override ListCell? MakeCell(int index, int line, int place) => supply?.Invoke(index);
}
