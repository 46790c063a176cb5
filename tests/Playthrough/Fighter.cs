using System.Numerics;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>Where to push the stick in a fight: away from what comes too near, nowhere while there is something to shoot at, else on with the errands.</summary>
sealed class Fighter
{
    const float TooClose = 2.8f;

    /// <summary>Enemies higher or lower than this are on another floor.</summary>
    const float FloorHeight = 2;

    readonly Errands errands = new();

    public Vector2 Decide()
    {
        BattleManager battle = BattleManager.Instance;
        PlayerCharState hero = battle.units.GetPlayerChar()!;
        Vector2 place = hero.GetPosition();
        SkillObj? gun = hero.skills.Count > 0 ? hero.skills[0] : null;
        float left = float.MaxValue, right = float.MaxValue;
        bool hasTarget = false;
        foreach (UnitState unit in battle.units.units.Values)
        {
            if (unit.camp == hero.camp || unit.dead || !unit.isInited || unit.IsAtkIgnore()) continue;
            Vector2 way = unit.GetPosition() - place;
            hasTarget |= gun != null && way.Length() < gun.FindRange;
            if (MathF.Abs(way.Y) > FloorHeight) continue;
            if (way.X < 0) left = MathF.Min(left, -way.X);
            else right = MathF.Min(right, way.X);
        }
        // A magazine is emptied whatever comes; only then does it pay to run.
        if (hasTarget && gun!.isFire | gun.IsCdFinish && !hero.IsOnLadder()) return Vector2.Zero;
        return MathF.Min(left, right) < TooClose ? Flee(hero, left, right) : errands.Follow(hero, place);
    }

    /// <summary>To the side with more room; up or down a ladder when both are closed.</summary>
    static Vector2 Flee(PlayerCharState hero, float left, float right)
    {
        bool toLeft = left > right;
        bool isOpen = (toLeft ? hero.CanMoveLeft() : hero.CanMoveRight()) && MathF.Max(left, right) > TooClose;
        if (isOpen) return new(toLeft ? -1 : 1, 0);
        if (HasRoad(0.3f)) return new(0, 1);
        if (hero.GetTileDir() is { } ways && ways.HasFlag(Engine.Paths.Directions.Down)) return new(0, -1);
        // Cornered: past the one that stands nearest.
        return new(toLeft ? 1 : -1, 0);

        // The top of a ladder lets climbers out, but no one further up.
        bool HasRoad(float above) => hero.roadDirTileMap.TileAt(hero.roadDirTileMap.CellAt(hero.GetPosition() + new Vector2(0, above))) != null;
    }
}
