using System.Numerics;
using Engine.Paths;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>Who wants to get on, and could.</summary>
static class Ways
{
    /// <summary>An enemy so close to his prey doesn't need to get on.</summary>
    const float Arrived = 2;

    /// <summary>From further away nobody strikes: whoever stands there should be on his way, or at a door.</summary>
    const float Reach = 10;

    /// <summary>From his middle: what bars a ladder stops him above his head on the way up, and under his feet on the way down.</summary>
    const float Head = 2, Toes = 1.7f;

    /// <summary>Whoever is slowed down to this can't get on.</summary>
    const float Crawl = 0.3f;

    static readonly List<Vector2> path = [];

    /// <summary>He has come in, and moves on his own.</summary>
    public static bool IsOut(CharState one) => one is SurvivorState or PetState || one.isInited && one.curState != EUnitState.Born && !one.IsAtkIgnore();

    /// <summary>He is on his way into the battle. Whoever hides until the hero comes may take his time, and so may the frozen.</summary>
    public static bool IsComing(CharState foe) => foe.curState == EUnitState.Born && !foe.IsAtkIgnore() && foe.controlState.canUseSkill;

    /// <summary>The hero sees his pet, or does so in a moment. A dead one needs none.</summary>
    public static bool IsWithHero(CharState pet) => DistanceToHero(pet) < Reach;

    /// <summary>Where the hero isn't, everything stands still.</summary>
    public static bool IsAwake(CharState foe) => foe.areaIndex == BattleManager.Instance.units.ActiveAreaIndex;

    /// <summary>He is here, nothing holds him, and he does nothing to anybody.</summary>
    public static bool CouldFight(CharState foe) =>
        foe is EnemyCharState { isInited: true, bornAniming: false, player.dead: false, curState: EUnitState.Idle or EUnitState.Move }
        && foe is { controlState: { canUseSkill: true, canMove: true }, RealSpeed: > Crawl }
        && !foe.skills.Exists(static skill => skill.isFire) && !(IsAwake(foe) && foe.IsAtkIgnore());

    /// <summary>While the hero is beyond a gate the house stands still.</summary>
    public static bool MayWait(CharState foe) =>
        !IsAwake(foe) && BattleManager.Instance.units.ActiveAreaIndex != Constants.AREA_INDEX_MAIN;

    /// <summary>What keeps a foe from the hero, and where that one is.</summary>
    public static string WhatKeeps(CharState foe, PlayerCharState hero)
    {
        Vector2 goal = hero.GetPosition();
        bool isFree = RoadMap.Current!.FindPath(foe.GetPosition(), goal, path, endsAtBars: true);
        string where = !IsAwake(foe) ? "beyond a gate from" : isFree ? "free to go to" : "shut out from";
        return FormattableString.Invariant($", {where} the hero at {goal.X:0.00} {goal.Y:0.00}");
    }

    /// <summary>Two who fight on a ladder may stay there.</summary>
    public static bool BlocksLadder(CharState one) =>
        one is EnemyCharState { target: not RobotCharState } enemy && IsAwake(enemy) && one.IsOnLadder() && enemy.target?.GetChar()?.IsOnLadder() != true;

    /// <summary>He is free, and neither with the hero nor at the ship.</summary>
    public static bool IsLost(CharState one) =>
        one is SurvivorState { IsAtShip: false } survivor && survivor.prefab.Get<MapSurvivor>() is { IsFree: true } && DistanceToHero(one) > Reach;

    /// <summary>He searches, or somebody is near whom he can fight.</summary>
    public static bool IsBusy(PlayerCharState opponent) =>
        !opponent.controlState.canMove || opponent.CheckTriggerType(MapTriggerType.SearchPoint) != null
        || BattleManager.Instance.units.units.Values.Any(unit =>
            unit is PlayerCharState { dead: false } other && other != opponent && Vector2.Distance(other.GetPosition(), opponent.GetPosition()) < Reach);

    public static bool WantsToGetOn(CharState one) => IsOut(one) && one switch
    {
        SurvivorState => one.spineAnim!.Current(0)?.AnimationName == "run",
        PlayerCharState hero => hero.MoveCommand != Vector2.Zero && LeadsOn(hero),
        BatCharState => one.curState == EUnitState.Move && one.controlState.canMove,
        // One throws as far as he likes, the other dashes until a door stops him.
        (Boss5CharState or Boss6CharState) and { curState: EUnitState.Attack } => false,
        EnemyCharState enemy => IsAwake(enemy) && enemy.controlState.canMove && enemy.RealSpeed > Crawl && !IsHeldUp(enemy) && IsFarFromPrey(enemy),
        _ => false,
    };

    /// <summary>He fights a door or a robot on his way.</summary>
    static bool IsHeldUp(EnemyCharState enemy) => enemy.target is DoorState or RobotCharState || enemy.mainSkill.target is DoorState or RobotCharState;

    static bool IsFarFromPrey(EnemyCharState enemy) =>
        enemy.player is { dead: false } hero && Vector2.Distance(hero.GetPosition(), enemy.GetPosition()) > (enemy.curState == EUnitState.Move ? Arrived : Reach);

    /// <summary>The hero has gone through a gate, and all doors to him are locked.</summary>
    public static bool IsShutOut(CharState one)
    {
        if (one is not EnemyCharState { player: { } hero }) return false;
        RoadMap.Current!.FindPath(one.GetPosition(), hero.GetPosition(), path);
        return Errands.IsBarred(path, null);
    }

    static float DistanceToHero(CharState one) =>
        BattleManager.Instance.units.GetPlayerChar() is { dead: false } hero ? Vector2.Distance(one.GetPosition(), hero.GetPosition()) : 0;

    /// <summary>The road goes on where the hero is steered, and nothing that must be opened first is in his way.</summary>
    static bool LeadsOn(PlayerCharState hero)
    {
        if (!hero.controlState.canMove) return false;
        Directions ways = hero.GetOpenWays();
        Vector2 steered = Vector2.Normalize(hero.MoveCommand), place = hero.GetFixedPosition();
        if (MathF.Abs(steered.Y) > MathF.Abs(steered.X))
            return ways.HasFlag(steered.Y > 0 ? Directions.Up : Directions.Down) && !IsBarred(place + new Vector2(0, steered.Y > 0 ? Head : -Toes));
        // Sideways he leaves a ladder at its end.
        float ahead = hero.isInVehicle ? 1.5f : 1;
        return (hero.IsOnLadder() || ways.HasFlag(steered.X > 0 ? Directions.Right : Directions.Left)) && !IsBarred(place + new Vector2(ahead * MathF.Sign(steered.X), 0));
    }

    static bool IsBarred(Vector2 ahead) => Footing.IsInside(ahead, Constants.LAYER_BLOCK_TO_PLAYER);
}
