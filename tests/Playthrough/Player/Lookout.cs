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

    /// <summary>So long he takes to see what comes down on him, and so far he keeps away from it.</summary>
    const float Surprise = 0.6f;
    const float Blast = 1.7f;

    /// <summary>So long before a shot from above would hit him he steps aside, and so near it must pass.</summary>
    const float Reflex = 0.5f;
    const float Girth = 0.7f;

    /// <summary>From somebody who leaps at him he runs as long as he is so near, and moons that circle reach so far.</summary>
    const float Ring = 2.5f, Orbit = 1.5f;

    /// <summary>The middle of his body.</summary>
    static readonly Vector2 Chest = new(0, 1);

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

    /// <summary>Where something is about to burst at his feet; null when he is safe.</summary>
    public float? Burst { get; private set; }

    /// <summary>A boss who charges at him, or is about to; null when none does.</summary>
    public EnemyCharState? Charger { get; private set; }

    public void Look(PlayerCharState hero)
    {
        Burst = null;
        Charger = null;
        Vector2 place = hero.GetPosition();
        (Left, Right) = (new(float.MaxValue, 0, FreeWay(hero, -1)), new(float.MaxValue, 0, FreeWay(hero, 1)));
        Above = Below = float.MaxValue;
        foreach (UnitState unit in BattleManager.Instance.units.units.Values)
        {
            if (unit is Boss7CharState { dead: false } leaper && IsLeaping(leaper) && Vector2.Distance(unit.GetPosition(), place) < Ring) Burst = unit.GetPosition().X;
            if (unit.camp == hero.camp || unit.dead || !unit.isInited || unit.IsAtkIgnore() || unit is DoorState) continue;
            foreach (SkillObj skill in unit.skills) LookForBombs(skill, place);
            Vector2 way = unit.GetPosition() - place;
            if (unit is EnemyCharState boss and (Boss2CharState or Boss6CharState) && MathF.Abs(way.Y) < FloorHeight && IsCharging(boss, -way.X)) Charger = boss;
            if (MathF.Abs(way.X) < 1)
            {
                if (way.Y > 0.5f) Above = MathF.Min(Above, way.Y);
                else if (way.Y < -0.5f) Below = MathF.Min(Below, -way.Y);
            }
            if (MathF.Abs(way.Y) > FloorHeight || MathF.Abs(way.X) > Sight) continue;
            float distance = MathF.Max(0, MathF.Abs(way.X) - (HasMoons(unit) ? Orbit : 0));
            if (way.X < 0) Left = Left with { Nearest = MathF.Min(Left.Nearest, distance), Count = Left.Count + 1 };
            else Right = Right with { Nearest = MathF.Min(Right.Nearest, distance), Count = Right.Count + 1 };
        }
    }

    void LookForBombs(SkillObj skill, Vector2 place)
    {
        foreach (BulletState bullet in skill.fireBulletList)
        {
            if (bullet.prefab == null) continue;
            if (bullet.Data.BombIds.Length == 0 && bullet is not Boss5BombBullet)
            {
                LookForShot(bullet, place);
                continue;
            }
            if (bullet.timeElapsed < Surprise) continue;
            Vector2 way = bullet.GetPosition() - place;
            if (MathF.Abs(way.X) < Blast && MathF.Abs(way.Y) < FloorHeight) Burst = bullet.GetPosition().X;
        }
    }

    /// <summary>From what comes down on him he steps aside; along the floor there is no way past a shot.</summary>
    void LookForShot(BulletState bullet, Vector2 place)
    {
        Vector2 flight = bullet.tweenData.dir * bullet.Data.Speed;
        if (flight.Y >= -1) return;
        Vector2 from = bullet.GetPosition(), way = place + Chest - from;
        float seconds = Vector2.Dot(way, flight) / flight.LengthSquared();
        if (seconds is < 0 or > Reflex || Vector2.Distance(from + flight * seconds, place + Chest) > Girth) return;
        Burst = from.X + flight.X * (way.Y / flight.Y);
    }

    /// <param name="way">To the hero, sideways.</param>
    static bool IsCharging(EnemyCharState boss, float way) =>
        boss.spineAnim?.Current(0)?.AnimationName is "setout" or "skill" && way > 0 == (boss.faceSide == EFaceSide.Right);

    static bool IsLeaping(Boss7CharState boss) => boss.spineAnim?.Current(0)?.AnimationName == "skill";

    static bool HasMoons(UnitState unit)
    {
        foreach (SkillObj skill in unit.skills)
            if (skill is Boss3Skill { fireBulletList.Count: > 0 }) return true;
        return false;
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
