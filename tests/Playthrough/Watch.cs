using System.Numerics;
using Engine;
using Engine.Paths;
using Engine.Physics;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>
/// Sees to it that everybody in a battle stands where one can stand and gets where he wants to go, and says who doesn't, and where.
/// </summary>
/// <param name="complain">Takes one line for each unit and each kind of trouble.</param>
sealed class Watch(Action<string> complain)
{
    const float Every = 0.25f;

    /// <summary>Battle seconds that a trouble may last: leaps and pushes pass.</summary>
    const float Tolerance = 0.5f;

    /// <summary>Whoever wants to get on and is still so near after so long is stuck.</summary>
    const float Near = 0.4f;

    /// <summary>The same for the hero: he may be steered to and fro.</summary>
    const float NearAtAll = 0.01f;

    const float Patience = 3;

    /// <summary>An enemy so close to his prey doesn't need to get on.</summary>
    const float Arrived = 2;

    readonly Dictionary<UnitState, Steps> known = [];
    readonly HashSet<(UnitState, string)> told = [];
    readonly List<Collider> touched = [];
    float next;

    public void Look()
    {
        BattleManager battle = BattleManager.Instance;
        if (battle.IsPause || battle.IsFinish || battle.data.totalTime < next) return;
        float now = battle.data.totalTime;
        next = now + Every;
        foreach (UnitState unit in battle.units.units.Values)
        {
            if (unit is not CharState { dead: false } one || !IsOut(one)) continue;
            if (!known.TryGetValue(one, out Steps? steps)) known[one] = steps = new() { Anchor = one.GetPosition(), Since = now, FineAt = now };
            if (FindTrouble(one) is not { } trouble) steps.FineAt = now;
            else if (now - steps.FineAt > Tolerance) Complain(one, trouble);
            float near = one is PlayerCharState ? NearAtAll : Near;
            if (Vector2.Distance(one.GetPosition(), steps.Anchor) > near || !WantsToGetOn(one)) (steps.Anchor, steps.Since) = (one.GetPosition(), now);
            else if (now - steps.Since > Patience) Complain(one, "is stuck");
        }
    }

    /// <summary>He has come in, and moves on his own.</summary>
    static bool IsOut(CharState one) => one is SurvivorState || one.isInited && one.curState != EUnitState.Born && !one.IsAtkIgnore();

    /// <summary>What is wrong with the place where somebody is; null when all is well.</summary>
    string? FindTrouble(CharState one)
    {
        Vector2 place = one.GetPosition();
        if (!MapObj.Instance.IsInMap(place)) return "is out of the map";
        if (one is BatCharState or Boss4CharState || IsFalling(one)) return null;
        if (IsInside(one.GetFixedPosition(), Constants.LAYER_GROUND)) return "stands in a wall";
        return MapObj.Instance.roadDirTileMap.TileAt(MapObj.Instance.roadDirTileMap.CellAt(place - new Vector2(0, 0.02f))) == null ? "stands on nothing" : null;
    }

    static bool WantsToGetOn(CharState one) => one switch
    {
        SurvivorState => one.spineAnim!.Current(0)?.AnimationName == "run",
        PlayerCharState hero => hero.MoveCommand != Vector2.Zero && LeadsOn(hero),
        BatCharState => one.curState == EUnitState.Move && one.controlState.canMove,
        EnemyCharState enemy => enemy.curState == EUnitState.Move && enemy.controlState.canMove && enemy.player is { dead: false } hero
            && Vector2.Distance(hero.GetPosition(), enemy.GetPosition()) > Arrived
            && enemy.GetFaceToTouchDoor(EFaceSide.Left) == null && enemy.GetFaceToTouchDoor(EFaceSide.Right) == null,
        _ => false,
    };

    /// <summary>The road goes on where the hero is steered, and no door is in his way.</summary>
    static bool LeadsOn(PlayerCharState hero)
    {
        if (hero.GetTileDir() is not { } ways || !hero.controlState.canMove) return false;
        Vector2 steered = hero.MoveCommand;
        if (MathF.Abs(steered.Y) > MathF.Abs(steered.X)) return ways.HasFlag(steered.Y > 0 ? Directions.Up : Directions.Down);
        EFaceSide side = steered.X > 0 ? EFaceSide.Right : EFaceSide.Left;
        return ways.HasFlag(side == EFaceSide.Right ? Directions.Right : Directions.Left) && hero.GetFaceToTouchDoor(side) == null;
    }

    static bool IsFalling(CharState one) => one is PlayerCharState && one.CharRigidbody2D.Velocity.Y < -0.5f;

    bool IsInside(Vector2 point, string layer)
    {
        Space.Overlap(point, touched, Layers.Mask(layer));
        return touched.Count > 0;
    }

    void Complain(CharState one, string trouble)
    {
        if (!told.Add((one, trouble))) return;
        Vector2 place = one.GetPosition();
        complain($"{BattleManager.Instance.data.totalTime:0.0} s: {one.GetType().Name} {one.Id} {trouble} on map {BattleManager.Instance.data.MapId} at {place.X:0.00} {place.Y:0.00}, {one.curState}");
    }

    sealed class Steps
    {
        public Vector2 Anchor;
        public float Since, FineAt;
    }
}
