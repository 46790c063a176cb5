using System.Numerics;
using Engine.Paths;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>What he sees around him: who comes from which side, and how far he could run there.</summary>
sealed class Lookout
{
    /// <summary>Enemies higher or lower than this are on another floor.</summary>
    const float FloorHeight = 2;
    const float Sight = 8;

    /// <summary>From bosses he wants to be so much further away.</summary>
    const float Respect = 3;

    /// <summary>What is to one side of him on his floor.</summary>
    /// <param name="Nearest">The distance of the nearest enemy.</param>
    /// <param name="Count">Enemies in sight.</param>
    /// <param name="Run">How far the way is free of walls and locked doors.</param>
    public readonly record struct Side(float Nearest, int Count, float Run);

    public Side Left { get; private set; }
    public Side Right { get; private set; }

    /// <summary>The nearest enemy straight above or below him, as on a ladder.</summary>
    public float Above { get; private set; }
    public float Below { get; private set; }

    public float Nearest => MathF.Min(Left.Nearest, Right.Nearest);
    public int Count => Left.Count + Right.Count;

    /// <summary>Doors do nothing, and Madcap only throws, as far as he likes: neither is anybody to keep away from.</summary>
    static bool IsHarmless(UnitState unit) => unit is DoorState or Boss5CharState;

    public void Look(PlayerCharState hero)
    {
        Vector2 place = hero.GetPosition();
        (Left, Right) = (new(float.MaxValue, 0, FreeWay(hero, -1)), new(float.MaxValue, 0, FreeWay(hero, 1)));
        Above = Below = float.MaxValue;
        foreach (UnitState unit in BattleManager.Instance.units.units.Values)
        {
            if (unit.camp == hero.camp || unit.dead || !unit.isInited || unit.IsAtkIgnore() || IsHarmless(unit)) continue;
            Vector2 way = unit.GetPosition() - place;
            if (MathF.Abs(way.X) < 1)
            {
                if (way.Y > 0.5f) Above = MathF.Min(Above, way.Y);
                else if (way.Y < -0.5f) Below = MathF.Min(Below, -way.Y);
            }
            if (MathF.Abs(way.Y) > FloorHeight || MathF.Abs(way.X) > Sight) continue;
            float distance = MathF.Max(0, MathF.Abs(way.X) - (unit is EnemyCharState { isBoss: true } ? Respect : 0));
            if (way.X < 0) Left = Left with { Nearest = MathF.Min(Left.Nearest, distance), Count = Left.Count + 1 };
            else Right = Right with { Nearest = MathF.Min(Right.Nearest, distance), Count = Right.Count + 1 };
        }
    }

    static float FreeWay(PlayerCharState hero, int side)
    {
        RoadMap roads = RoadMap.Current!;
        Vector2 place = hero.GetPosition();
        Cell cell = hero.GetFeetTile().pos;
        Directions way = side < 0 ? Directions.Left : Directions.Right;
        float free = 0;
        for (; free < Sight && roads.TileAt(cell) is { } ways && ways.HasFlag(way); free += roads.CellSize) cell = cell with { X = cell.X + side };
        foreach (MapBlock block in MapObj.Instance.blockList)
        {
            if (block.IsUnlock) continue;
            Vector2 bar = block.goBlockPlayer.Position - place;
            if (MathF.Abs(bar.Y) < 3 && bar.X * side > 0) free = MathF.Min(free, MathF.Abs(bar.X) - 0.8f);
        }
        return free;
    }
}
