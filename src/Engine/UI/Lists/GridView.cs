using Engine.Templates;

namespace Engine.UI.Lists;

/// <summary>Gives the cell for an item, made with <see cref="RecycledView.NewCell"/>.</summary>
public delegate ListCell? GridSupply(int index, int row, int column);

/// <summary>A recycled view with its cells in rows and columns of equal size.</summary>
public sealed class GridView : RecycledView
{
    GridSupply? supply;

    /// <summary>The cells in a row, or in a column where the view scrolls to the side; 0 for as many as fit.</summary>
    [Field] public int Columns { get; set; }

    protected override int CellsInLine => Columns;

    /// <summary>Starts the view.</summary>
    public void Init(int count, GridSupply supply)
    {
        this.supply = supply;
        Empty();
        SetCount(count);
    }

    protected override ListCell? MakeCell(int index, int line, int place) => Vertical ? supply?.Invoke(index, line, place) : supply?.Invoke(index, place, line);
}
