using System.Numerics;

namespace Engine.Paths;

/// <summary>Searches a road map for the shortest way. Lengths and places are counted in cells.</summary>
sealed class PathFinder
{
    readonly int width;
    readonly Directions[] ways;
    readonly int[] roads, queue, cameFrom;

    public PathFinder(RoadGrid grid)
    {
        width = grid.Width;
        ways = new Directions[width * grid.Height];
        List<int> found = [];
        for (int i = 0; i < ways.Length; i++)
        {
            if (grid.Tile(i % width, i / width) is not { } tile) continue;
            found.Add(i);
            foreach ((Directions way, int x, int y) in (ReadOnlySpan<(Directions, int, int)>)[(Directions.Left, -1, 0), (Directions.Right, 1, 0), (Directions.Up, 0, 1), (Directions.Down, 0, -1)])
                if (tile.HasFlag(way) && grid.Tile(i % width + x, i / width + y) != null) ways[i] |= way;
        }
        roads = [.. found];
        queue = new int[roads.Length];
        cameFrom = new int[ways.Length];
    }

    public void Find(Vector2 from, Vector2 to, List<Vector2> path)
    {
        if (roads.Length == 0) return;
        int start = Nearest(from), goal = Nearest(to);
        // Searched from the goal, the steps lie in walking order. That needs every way to lead back as well, and on floors and ladders it does.
        if (!Search(goal, start)) return;
        path.Add(On(start, from));
        for (int cell = start; cell != goal;)
        {
            cell = cameFrom[cell];
            if (cell != goal) path.Add(Top(cell));
        }
        path.Add(On(goal, to));
    }

    bool Search(int start, int goal)
    {
        Array.Fill(cameFrom, -1);
        cameFrom[start] = start;
        queue[0] = start;
        for (int next = 0, end = 1; next < end && cameFrom[goal] < 0; next++)
        {
            int cell = queue[next];
            if (ways[cell].HasFlag(Directions.Left)) Visit(cell, cell - 1, ref end);
            if (ways[cell].HasFlag(Directions.Right)) Visit(cell, cell + 1, ref end);
            if (ways[cell].HasFlag(Directions.Up)) Visit(cell, cell + width, ref end);
            if (ways[cell].HasFlag(Directions.Down)) Visit(cell, cell - width, ref end);
        }
        return cameFrom[goal] >= 0;
    }

    void Visit(int from, int cell, ref int end)
    {
        if (cameFrom[cell] >= 0) return;
        cameFrom[cell] = from;
        queue[end++] = cell;
    }

    int Nearest(Vector2 point)
    {
        int nearest = 0;
        float least = float.PositiveInfinity;
        foreach (int cell in roads)
        {
            float distance = Vector2.DistanceSquared(Top(cell), point);
            if (distance >= least) continue;
            least = distance;
            nearest = cell;
        }
        return nearest;
    }

    /// <summary>Where one stands in a cell.</summary>
    Vector2 Top(int cell) => new(cell % width + 0.5f, cell / width + 1);

    /// <summary>The point itself, put on the floor of its cell; the middle when it lies beside the cell, or on a ladder.</summary>
    Vector2 On(int cell, Vector2 point)
    {
        Vector2 top = Top(cell);
        bool isFloor = (ways[cell] & (Directions.Left | Directions.Right)) != 0;
        return isFloor && MathF.Abs(point.X - top.X) <= 0.5f ? top with { X = point.X } : top;
    }
}
