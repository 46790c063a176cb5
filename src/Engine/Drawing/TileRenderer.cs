using System.Numerics;
using Engine.Templates;

namespace Engine.Drawing;

/// <summary>
/// Shows a grid of pictures, each as large as a cell. The object's origin is the grid's lower left corner. A template writes
/// the grid as text, the top row first, one character a cell; what no kind names stays empty.
/// </summary>
public sealed class TileRenderer : Renderer
{
    Sprite?[] tiles = [];

    /// <summary>Width and height of a cell.</summary>
    public Vector2 Cell = Vector2.One;
    public List<TileKind> Kinds = [];
    [Content] public string Rows = "";

    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>The picture in a cell, counted from the lower left.</summary>
    public Sprite? this[int column, int row]
    {
        get => tiles[row * Width + column];
        set => tiles[row * Width + column] = value;
    }

    /// <summary>Makes an empty grid.</summary>
    public void Resize(int width, int height)
    {
        Width = width;
        Height = height;
        tiles = new Sprite?[width * height];
    }

    protected override void OnLoaded()
    {
        string[] rows = Rows.Trim('\r', '\n').Split('\n');
        if (Rows.Length == 0) return;
        Resize(rows.Max(static row => row.TrimEnd().Length), rows.Length);
        for (int row = 0; row < Height; row++)
        {
            string text = rows[Height - 1 - row];
            for (int column = 0; column < Math.Min(Width, text.Length); column++) this[column, row] = Kinds.Find(kind => kind.Key.Length == 1 && kind.Key[0] == text[column])?.Sprite;
        }
    }

    protected internal override void Draw(DrawList list, float alpha)
    {
        if (!Matrix3x2.Invert(Owner.ToWorld, out Matrix3x2 toLocal)) return;
        Vector4 seen = list.Visible == Area.Everything ? list.Visible : Area.Around(new(list.Visible.X, list.Visible.Y), new(list.Visible.Z, list.Visible.W), toLocal);
        int left = (int)Math.Clamp(seen.X / Cell.X, 0, Width), right = (int)Math.Clamp(seen.Z / Cell.X + 1, 0, Width);
        int bottom = (int)Math.Clamp(seen.Y / Cell.Y, 0, Height), top = (int)Math.Clamp(seen.W / Cell.Y + 1, 0, Height);
        uint color = Tint(alpha);
        for (int row = bottom; row < top; row++)
        {
            for (int column = left; column < right; column++)
                if (this[column, row] is { } sprite) list.Stretch(sprite, Owner.ToWorld, Cell * new Vector2(column, row), Cell * new Vector2(column + 1, row + 1), color);
        }
    }
}
