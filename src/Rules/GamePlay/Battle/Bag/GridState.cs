namespace GamePlay.Battle;

/// <summary>A cell of the bag.</summary>
public sealed class GridState
{
    /// <summary>The cell's number, row by row. Cells are unlocked in this order.</summary>
    public int index;

    public bool IsEmpty = true;

    /// <summary>The upper left cell of the item on it.</summary>
    public bool IsMain;

    /// <summary>What lies here stays when its owner dies.</summary>
    public bool IsSafe;

    /// <summary>The upper left cell of the item that covers this one.</summary>
    public Int2 MainPos;

    /// <summary>On an item's upper left cell: its other cells.</summary>
    public readonly List<Int2> ChildPosList = [];
}
