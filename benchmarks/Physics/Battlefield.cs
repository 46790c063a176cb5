using System.Numerics;

namespace Benchmarks.Physics;

/// <summary>Something with units and bullets that can be put somewhere and asked what they touch.</summary>
interface IBattlefield
{
    void MoveUnit(int unit, Vector2 place);

    /// <summary>The number of colliders that the bullet then touches.</summary>
    int MoveBullet(int bullet, Vector2 place, float angle);
}

/// <summary>What stands where, the same for both sides of the comparison.</summary>
static class Battlefield
{
    public const int Units = 60, Bullets = 200, Floors = 4;
    public const float Cell = 0.64f, FloorHeight = 11 * Cell, Width = 94 * Cell;

    public static readonly Vector2 UnitSize = new(0.9f, 2.8f), BulletSize = new(0.5f, 0.2f);

    /// <summary>One frame's moves; the number of hits.</summary>
    public static int MoveAll(IBattlefield field, int frame)
    {
        int hits = 0;
        for (int i = 0; i < Units; i++) field.MoveUnit(i, UnitPlace(i, frame));
        for (int i = 0; i < Bullets; i++) hits += field.MoveBullet(i, BulletPlace(i, frame), i * 29 % 360);
        return hits;
    }

    public static Vector2 UnitPlace(int unit, int frame) =>
        new(3 + unit * 7 % 54 + MathF.Sin(frame * 0.05f + unit), unit % Floors * FloorHeight + Cell);

    public static Vector2 BulletPlace(int bullet, int frame) =>
        new(2 + (bullet * 13 + frame * 0.3f) % 56, bullet % Floors * FloorHeight + 1 + bullet % 7 * 0.5f);

    /// <summary>Rooms, doors and trigger areas.</summary>
    public static IEnumerable<(Vector2 Place, Vector2 Size, string Layer)> Furniture()
    {
        for (int i = 0; i < 24; i++)
        {
            Vector2 floor = new(5 + i / Floors * 10, i % Floors * FloorHeight + Cell);
            yield return (floor + new Vector2(0, 3.2f), new(9.8f, 6.2f), "Room");
            yield return (floor + new Vector2(4.9f, 2), new(0.3f, 4), "Door");
            yield return (floor + new Vector2(-2, 1), new(2, 2), "Area");
            yield return (floor + new Vector2(2, 1), new(2, 2), "Area");
        }
    }
}
