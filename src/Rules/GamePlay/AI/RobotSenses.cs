using Engine.Behaviours;
using GamePlay.Battle;

namespace GamePlay.AI;

/// <summary>What an opponent of a match knows of his surroundings.</summary>
static class RobotSenses
{
    /// <summary>The opponent whose tree this is; null when his unit is somebody else.</summary>
    public static PlayerCharState? Find(Blackboard board) => BattleManager.Instance.units.GetUnit(board.GetInt("charStateId")) as PlayerCharState;

    public static bool IsEnemy(this PlayerCharState pcs, UnitState unit) =>
        unit is { dead: false } && unit.CharType != ECharType.Door && unit.camp != pcs.camp;

    /// <param name="pcs">Who looks.</param>
    /// <param name="size">Width and height of what he can see.</param>
    public static List<UnitState> FindEnemies(this PlayerCharState pcs, Vector2 size) => Utils.GetUnitStatesInRange(pcs.GetPosition(), size, pcs.IsEnemy);

    /// <summary>The enemies whom he goes for or to. What they have called up isn't worth it: below somebody's drone he would dance about.</summary>
    public static List<UnitState> FindOpponents(this PlayerCharState pcs, Vector2 size) =>
        pcs.FindEnemies(size).FindAll(static enemy => enemy is PlayerCharState);

    /// <summary>Where an opponent goes to meet somebody. On a ladder they would climb up and down in each other: he goes on to its end.</summary>
    public static Vector2 PlaceToMeet(this PlayerCharState pcs, UnitState enemy) =>
        pcs.IsClimbing && enemy.GetChar() is { IsClimbing: true } ? pcs.FindLadderEnd() : enemy.GetPosition();

    /// <summary>What an opponent can search where he is. He goes on to what he would lose as soon as his gun turns him round.</summary>
    public static SearchPointBase? FindSearchPoint(this PlayerCharState pcs) =>
        (pcs.CheckTriggerType(MapTriggerType.SearchPoint, turns: true) as MapSearchArea)?.Point;

    public static UnitState? Nearest(this PlayerCharState pcs, List<UnitState> units)
    {
        UnitState? nearest = null;
        foreach (UnitState unit in units)
            if (nearest == null || DistanceSquared(unit) < DistanceSquared(nearest)) nearest = unit;
        return nearest;

        float DistanceSquared(UnitState unit) => Vector2.DistanceSquared(unit.GetPosition(), pcs.GetPosition());
    }
}
