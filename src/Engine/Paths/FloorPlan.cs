namespace Engine.Paths;

/// <summary>Covers what is solid on a road map with as few boxes as rows and columns allow.</summary>
static class FloorPlan
{
    public static IEnumerable<(Cell Corner, int Width, int Height, bool IsHole)> Boxes(RoadGrid grid)
    {
        bool[,] isDone = new bool[grid.Width, grid.Height];
        for (int y = 0; y < grid.Height; y++)
        {
            for (int x = 0; x < grid.Width; x++)
            {
                bool isHole = grid.IsHole(x, y);
                int width = 0, height = 1;
                while (IsOpen(x + width, y)) width++;
                if (width == 0) continue;
                while (Enumerable.Range(x, width).All(column => IsOpen(column, y + height))) height++;
                for (int i = 0; i < width * height; i++) isDone[x + i % width, y + i / width] = true;
                yield return (new(x, y), width, height, isHole);

                bool IsOpen(int column, int row) =>
                    column < grid.Width && row < grid.Height && !isDone[column, row] && grid.IsSolid(column, row) && grid.IsHole(column, row) == isHole;
            }
        }
    }
}
