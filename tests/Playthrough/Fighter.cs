using System.Numerics;
using Engine.Paths;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>Where to push the stick in a fight: away from what comes too near, nowhere while there is something to shoot at, else on with the errands.</summary>
sealed class Fighter
{
    const float TooClose = 2.8f;

    const float BreakOutEvery = 5;
    const float BreakOutTime = 2;

    /// <summary>When he wants to get away, only enemies nearer than this make him stop.</summary>
    const float Nuisance = 5;

    /// <summary>Enemies higher or lower than this are on another floor.</summary>
    const float FloorHeight = 2;

    readonly Errands errands = new();

    public Vector2 Decide()
    {
        BattleManager battle = BattleManager.Instance;
        PlayerCharState hero = battle.units.GetPlayerChar()!;
        Vector2 place = hero.GetPosition();
        float left = float.MaxValue, right = float.MaxValue, above = float.MaxValue, below = float.MaxValue;
        foreach (UnitState unit in battle.units.units.Values)
        {
            if (unit.camp == hero.camp || unit.dead || !unit.isInited || unit.IsAtkIgnore()) continue;
            Vector2 way = unit.GetPosition() - place;
            if (MathF.Abs(way.X) < 1 && way.Y > 0) above = MathF.Min(above, way.Y);
            else if (MathF.Abs(way.X) < 1) below = MathF.Min(below, -way.Y);
            if (MathF.Abs(way.Y) > FloorHeight) continue;
            if (way.X < 0) left = MathF.Min(left, -way.X);
            else right = MathF.Min(right, way.X);
        }
        SkillObj? gun = hero.skills.Count > 0 ? hero.skills[0] : null;
        bool canShoot = gun != null && (gun.isFire || gun.IsCdFinish) && battle.units.FindFirstTarget(gun) is { } target
            && (!Errands.IsLate || Vector2.Distance(target.GetPosition(), place) < Nuisance);
        // Nobody gets home by standing in a corner: now and then he runs right through them.
        if (Errands.IsLate && battle.data.totalTime % BreakOutEvery < BreakOutTime) return errands.Follow(hero, place);
        if (hero.IsOnLadder() && MathF.Min(above, below) < TooClose) return new(0, above < below ? -1 : 1);
        if (MathF.Min(left, right) < TooClose && !hero.IsOnLadder()) return Flee(hero, left, right) ?? (canShoot ? Vector2.Zero : new(left < right ? -1 : 1, 0));
        return canShoot ? Vector2.Zero : errands.Follow(hero, place);
    }

    /// <summary>To the side with more room, or up or down a ladder when both are closed; null when he is cornered.</summary>
    static Vector2? Flee(PlayerCharState hero, float left, float right)
    {
        bool toLeft = left > right;
        if ((toLeft ? hero.CanMoveLeft() : hero.CanMoveRight()) && MathF.Max(left, right) > TooClose) return new(toLeft ? -1 : 1, 0);
        Cell feet = hero.GetFeetTile().pos;
        if (hero.GetTileDir() is not { } ways) return null;
        if (ways.HasFlag(Directions.Up) && RoadMap.Current!.TileAt(feet with { Y = feet.Y + 1 }) != null) return new(0, 1);
        return ways.HasFlag(Directions.Down) ? new(0, -1) : null;
    }
}
