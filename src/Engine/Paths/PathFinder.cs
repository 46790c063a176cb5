using System.Numerics;

namespace Engine.Paths;

/// <summary>Searches a road map for the shortest way. Lengths and places are counted in cells.</summary>
sealed class PathFinder
{
    /// <summary>Where one stands in each cell of the road: on its upper edge.</summary>
    readonly Vector2[] tops;
    readonly bool[] isLadder;

    /// <summary>The cells to which one can go, four places for each cell; -1 for none.</summary>
    readonly int[] ways;
    readonly int[] queue, cameFrom;
    readonly bool[] isBarred;

    public PathFinder(RoadGrid grid)
    {
        Dictionary<(int, int), int> cells = [];
        for (int y = 0; y < grid.Height; y++)
            for (int x = 0; x < grid.Width; x++)
                if (grid.Tile(x, y) != null) cells[(x, y)] = cells.Count;
        tops = new Vector2[cells.Count];
        isLadder = new bool[cells.Count];
        ways = new int[cells.Count * 4];
        queue = new int[cells.Count];
        cameFrom = new int[cells.Count];
        isBarred = new bool[cells.Count];
        foreach (((int x, int y), int cell) in cells)
        {
            Directions tile = grid.Tile(x, y)!.Value;
            tops[cell] = new(x + 0.5f, y + 1);
            isLadder[cell] = (tile & (Directions.Left | Directions.Right)) == 0;
            ways[cell * 4] = tile.HasFlag(Directions.Left) ? cells.GetValueOrDefault((x - 1, y), -1) : -1;
            ways[cell * 4 + 1] = tile.HasFlag(Directions.Right) ? cells.GetValueOrDefault((x + 1, y), -1) : -1;
            ways[cell * 4 + 2] = tile.HasFlag(Directions.Up) ? cells.GetValueOrDefault((x, y + 1), -1) : -1;
            ways[cell * 4 + 3] = tile.HasFlag(Directions.Down) ? cells.GetValueOrDefault((x, y - 1), -1) : -1;
        }
    }

    /// <summary>Ways lead through a barred cell only where there is no other.</summary>
    public void Bar(Vector2 place, bool isBarred)
    {
        if (tops.Length > 0) this.isBarred[Nearest(place)] = isBarred;
    }

    /// <param name="from">The start.</param>
    /// <param name="to">The goal.</param>
    /// <param name="path">Takes the way.</param>
    /// <param name="endsAtBars">Who can't get through ends his way before the bar.</param>
    /// <returns>Whether the way leads to the goal.</returns>
    public bool Find(Vector2 from, Vector2 to, List<Vector2> path, bool endsAtBars = false)
    {
        if (tops.Length == 0) return false;
        int start = Nearest(from), goal = Nearest(to);
        // Searched from the goal, the steps come out in walking order: on floors and ladders every way leads back as well.
        if (!Search(goal, start, false) && !Search(goal, start, true)) return false;
        path.Add(On(start, from));
        for (int cell = start; cell != goal;)
        {
            cell = cameFrom[cell];
            if (endsAtBars && isBarred[cell])
            {
                // The walker stops a cell earlier: his shoulders need the room.
                path.RemoveAt(path.Count - 1);
                return false;
            }
            if (cell != goal) path.Add(tops[cell]);
        }
        path.Add(On(goal, to));
        return true;
    }

    bool Search(int start, int goal, bool throughBars)
    {
        Array.Fill(cameFrom, -1);
        cameFrom[start] = start;
        queue[0] = start;
        for (int next = 0, end = 1; next < end && cameFrom[goal] < 0; next++)
        {
            int cell = queue[next];
            foreach (int neighbour in ways.AsSpan(cell * 4, 4))
            {
                if (neighbour < 0 || cameFrom[neighbour] >= 0 || isBarred[neighbour] && !throughBars && neighbour != goal) continue;
                cameFrom[neighbour] = cell;
                queue[end++] = neighbour;
            }
        }
        return cameFrom[goal] >= 0;
    }

    int Nearest(Vector2 point)
    {
        int nearest = 0;
        float least = float.PositiveInfinity;
        for (int cell = 0; cell < tops.Length; cell++)
        {
            float distance = Vector2.DistanceSquared(tops[cell], point);
            if (distance >= least) continue;
            least = distance;
            nearest = cell;
        }
        return nearest;
    }

    /// <summary>The point itself, put on the floor of its cell; the middle when it lies beside the cell, or on a ladder.</summary>
    Vector2 On(int cell, Vector2 point) =>
        !isLadder[cell] && MathF.Abs(point.X - tops[cell].X) <= 0.5f ? tops[cell] with { X = point.X } : tops[cell];
}
