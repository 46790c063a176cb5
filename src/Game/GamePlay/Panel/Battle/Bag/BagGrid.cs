using Engine.UI.Layouts;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Where the cells of the bag lie, measured from the middle of the grid.</summary>
static class BagGrid
{
    static Vector2 Size => new(Constants.BAG_WIDTH, BattleData.BAG_HEIGHT);

    /// <summary>The middle of a thing whose upper left cell is this one.</summary>
    public static Vector2 Middle(GridLayout grid, Int2 cell, int width, int height) =>
        grid.CellSize * new Vector2(cell.x + width * 0.5f - Size.X / 2, Size.Y / 2 - cell.y - height * 0.5f);

    /// <summary>The upper left cell of a thing with its middle here, which may lie outside the grid.</summary>
    public static Int2 Cell(GridLayout grid, Vector2 middle, int width, int height)
    {
        Vector2 cells = middle / grid.CellSize;
        return new((int)MathF.Floor(cells.X + Size.X / 2 - (width - 1) * 0.5f), (int)MathF.Floor(Size.Y / 2 - cells.Y - (height - 1) * 0.5f));
    }
}
