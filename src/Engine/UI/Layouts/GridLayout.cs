using System.Numerics;
using Engine.Templates;

namespace Engine.UI.Layouts;

/// <summary>Places the children in rows of equal cells, from the upper left.</summary>
public sealed class GridLayout : LayoutGroup
{
    Vector2 cellSize = new(100, 100), spacing;
    int columns;

    [Field] public Vector2 CellSize { get => cellSize; set => Change(ref cellSize, value); }

    /// <summary>The room between two columns and between two rows.</summary>
    [Field] public Vector2 Spacing { get => spacing; set => Change(ref spacing, value); }

    /// <summary>The cells in a row; 0 for as many as fit.</summary>
    [Field] public int Columns { get => columns; set => Change(ref columns, value); }

    protected override Vector2 Lay(List<UIRect> children, Vector2 room, bool place)
    {
        if (children.Count == 0) return Vector2.Zero;
        Vector2 step = cellSize + spacing;
        float fitting = MathF.Floor((room.X + spacing.X) / MathF.Max(step.X, 1) + 0.001f);
        int inRow = (int)Math.Clamp(columns > 0 ? columns : fitting, 1, children.Count);
        int rows = (children.Count + inRow - 1) / inRow;
        Vector2 used = step * new Vector2(inRow, rows) - spacing;
        if (!place) return used;
        Vector2 first = (room - used) * Lean;
        for (int i = 0; i < children.Count; i++) Place(children[i], first + step * new Vector2(i % inRow, i / inRow), cellSize);
        return used;
    }
}
