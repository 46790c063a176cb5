namespace Engine.Paths;

/// <summary>
/// A building drawn in text, one character a cell, seen from the side:
/// <code>
/// =   floor: Left and Right along the floor; Up where a ladder stands on it; Up and Down where a ladder comes through
/// D   floor with a door on it, the same
/// v   floor at the edge of an opening: the same, and one may step off it and drop
/// H   ladder: Up and Down
/// #   solid without a road: earth, walls
/// .   nothing, like a space
/// </code>
/// One walks on the upper edge of the floor's cells. Indentation that all rows share doesn't count, nor do empty rows around them.
/// </summary>
sealed class RoadGrid
{
    readonly string[] rows;

    public RoadGrid(string text)
    {
        rows = text.ReplaceLineEndings("\n").Split('\n');
        int first = Array.FindIndex(rows, HasInk), last = Array.FindLastIndex(rows, HasInk);
        rows = first < 0 ? [] : rows[first..(last + 1)];
        int indent = rows.Where(HasInk).Select(row => row.Length - row.TrimStart().Length).DefaultIfEmpty().Min();
        rows = [.. rows.Select(row => row.Length <= indent ? "" : row[indent..]).Reverse()];
        Width = rows.Select(row => row.Length).DefaultIfEmpty().Max();
        Height = rows.Length;
    }

    public int Width { get; }
    public int Height { get; }

    public char this[int x, int y] => (uint)y < (uint)Height && (uint)x < (uint)rows[y].Length ? rows[y][x] : ' ';

    /// <summary>The ways out of a cell; null where there is no road.</summary>
    public Directions? Tile(int x, int y)
    {
        if (IsLadder(x, y)) return Directions.Up | Directions.Down;
        if (!IsFloor(x, y)) return null;
        bool isEdge = this[x, y] == 'v';
        Directions ways = Directions.None;
        if (IsFloor(x - 1, y) || isEdge && IsOpen(x - 1, y)) ways |= Directions.Left;
        if (IsFloor(x + 1, y) || isEdge && IsOpen(x + 1, y)) ways |= Directions.Right;
        if (IsLadder(x, y + 1)) ways |= Directions.Up;
        // The top of a ladder lets climbers out at its upper edge.
        if (IsLadder(x, y - 1)) ways |= Directions.Up | Directions.Down;
        return ways;
    }

    public bool IsSolid(int x, int y) => IsFloor(x, y) || this[x, y] == '#';

    /// <summary>True for what a climber has to pass: whatever lies beside a ladder or over its top.</summary>
    public bool IsHole(int x, int y)
    {
        for (int near = x - 1; near <= x + 1; near++)
            if (IsLadder(near, y) || IsFloor(near, y) && IsLadder(near, y - 1)) return true;
        return false;
    }

    /// <summary>What is wrong with the drawing; null when all is well.</summary>
    public string? FindProblem()
    {
        if (Height == 0) return "the road map is empty";
        for (int y = Height - 1; y >= 0; y--)
        {
            for (int x = 0; x < Width; x++)
            {
                string place = $"row {Height - y}, column {x + 1} of the road map";
                if (!"=DvH#. ".Contains(this[x, y])) return $"{place}: '{this[x, y]}' is none of = D v H # .";
                if (IsLadder(x, y) && (Tile(x, y + 1) == null || Tile(x, y - 1) == null)) return $"{place}: the ladder ends in nothing";
                if (this[x, y] != 'v') continue;
                if (!IsOpen(x - 1, y) && !IsOpen(x + 1, y)) return $"{place}: there is no opening beside the edge";
                if (IsOpen(x - 1, y) && !HasLanding(x - 1, y) || IsOpen(x + 1, y) && !HasLanding(x + 1, y))
                    return $"{place}: there is no floor below the opening";
            }
        }
        return null;
    }

    bool HasLanding(int x, int y)
    {
        while (y >= 0 && !IsSolid(x, y)) y--;
        return IsFloor(x, y);
    }

    bool IsFloor(int x, int y) => this[x, y] is '=' or 'D' or 'v';
    bool IsLadder(int x, int y) => this[x, y] == 'H';
    bool IsOpen(int x, int y) => this[x, y] is '.' or ' ';

    static bool HasInk(string row) => !string.IsNullOrWhiteSpace(row);
}
