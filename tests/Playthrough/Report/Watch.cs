using System.Numerics;
using Engine.Paths;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>
/// Sees to it that everybody and everything in a battle is where it can be, and that whoever wants to get on does, and says who doesn't,
/// and where.
/// </summary>
/// <param name="complain">Takes one line for each unit and each kind of trouble.</param>
sealed class Watch(Action<string> complain)
{
    const float Every = 0.25f;

    /// <summary>Battle seconds that a trouble may last: leaps and pushes pass.</summary>
    const float Tolerance = 0.5f;

    /// <summary>An enemy so close to his prey doesn't need to get on.</summary>
    const float Arrived = 2;

    /// <summary>From further away nobody strikes: whoever stands there should be on his way, or at a door.</summary>
    const float Reach = 10;

    /// <summary>From his middle: what bars a ladder stops him above his head on the way up, and under his feet on the way down.</summary>
    const float Head = 2, Toes = 1.7f;

    /// <summary>Whoever is slowed down to this can't get on.</summary>
    const float Crawl = 0.3f;

    readonly Dictionary<object, Steps> known = [];
    readonly HashSet<(object, string)> told = [];
    readonly List<MapSearchDrop> loot = [];
    readonly List<Vector2> path = [];
    float now;

    public void Look()
    {
        BattleManager battle = BattleManager.Instance;
        if (battle is not { inBattle: true, IsPause: false, IsFinish: false }) return;
        float time = battle.data.totalTime;
        if (time < now) Forget();
        else if (time < now + Every) return;
        now = time;
        foreach (UnitState unit in battle.units.units.Values)
            if (unit is CharState { dead: false } one) Look(one);
        BattleRoot.GetLayer(EBattleLayer.SearchDrop).GetAllBelow(loot);
        foreach (MapSearchDrop drop in loot)
            if (drop.mCollider.Enabled && Footing.FindTrouble(drop) is { } trouble) Complain(drop, $"Loot {drop.ItemId}", trouble, drop.Owner.Position, "lies there");
        loot.Clear();
    }

    /// <summary>Another battle has begun.</summary>
    void Forget()
    {
        known.Clear();
        told.Clear();
    }

    void Look(CharState one)
    {
        Vector2 place = one.GetPosition();
        if (!known.TryGetValue(one, out Steps? steps)) known[one] = steps = new(now);
        if (one is PetState)
        {
            if (IsWithHero(one)) steps.FineAt = now;
            else if (now - steps.FineAt > Steps.LongestAlone) Complain(one, "is left behind");
            return;
        }
        if (!IsOut(one))
        {
            // Whoever hides until the hero comes may take his time, and so may the frozen.
            if (one.curState != EUnitState.Born || one.IsAtkIgnore() || !one.controlState.canUseSkill) steps.BornAt = now;
            else if (now - steps.BornAt > Steps.LongestBirth) Complain(one, "never arrives");
            // Who leaps away and comes down where he was has got on, and whoever is behind a gate stands still.
            steps.Forget(place, now);
            return;
        }
        string? trouble = Footing.FindTrouble(one);
        if (trouble == null) steps.FineAt = now;
        else if (now - steps.FineAt > Tolerance) Complain(one, trouble);
        // Whoever is where nobody can be has a worse trouble than getting on.
        if (trouble != null) return;
        bool wants = WantsToGetOn(one);
        if (steps.Spot.Holds(place, now, wants)) Blame(one, ref steps.Spot, "is stuck");
        if (steps.Beat.Holds(place, now, wants && one is EnemyCharState && !Footing.IsFlying(one))) Blame(one, ref steps.Beat, "goes to and fro");
        if (steps.Idle.Holds(place, now, one is PlayerCharState { isMainPlayer: false } opponent && !IsBusy(opponent))) Complain(one, "stands about");
        if (steps.Rung.Holds(place, now, BlocksLadder(one))) Complain(one, "hangs on a ladder");
    }

    /// <summary>He has come in, and moves on his own.</summary>
    static bool IsOut(CharState one) => one is SurvivorState || one.isInited && one.curState != EUnitState.Born && !one.IsAtkIgnore();

    /// <summary>The hero sees his pet, or does so in a moment. A dead one needs none.</summary>
    static bool IsWithHero(CharState pet) =>
        BattleManager.Instance.units.GetPlayerChar() is not { dead: false } hero || Vector2.Distance(pet.GetPosition(), hero.GetPosition()) < Reach;

    /// <summary>Two who fight on a ladder may stay there.</summary>
    static bool BlocksLadder(CharState one) =>
        one is EnemyCharState { target: not RobotCharState } enemy && IsAwake(enemy) && one.IsOnLadder() && enemy.target?.GetChar()?.IsOnLadder() != true;

    /// <summary>Where the hero isn't, everything stands still.</summary>
    static bool IsAwake(EnemyCharState enemy) => enemy.areaIndex == BattleManager.Instance.units.ActiveAreaIndex;

    /// <summary>He searches, or somebody is near whom he can fight.</summary>
    static bool IsBusy(PlayerCharState opponent) =>
        !opponent.controlState.canMove || opponent.CheckTriggerType(MapTriggerType.SearchPoint) != null
        || BattleManager.Instance.units.units.Values.Any(unit =>
            unit is PlayerCharState { dead: false } other && other != opponent && Vector2.Distance(other.GetPosition(), opponent.GetPosition()) < Reach);

    static bool WantsToGetOn(CharState one) => one switch
    {
        SurvivorState => one.spineAnim!.Current(0)?.AnimationName == "run",
        PlayerCharState hero => hero.MoveCommand != Vector2.Zero && LeadsOn(hero),
        BatCharState => one.curState == EUnitState.Move && one.controlState.canMove,
        // One throws as far as he likes, the other dashes until a door stops him.
        (Boss5CharState or Boss6CharState) and { curState: EUnitState.Attack } => false,
        EnemyCharState enemy => IsAwake(enemy) && enemy.controlState.canMove && enemy.RealSpeed > Crawl && enemy.target is not (DoorState or RobotCharState) && enemy.mainSkill.target is not (DoorState or RobotCharState)
            && enemy.player is { dead: false } hero
            && Vector2.Distance(hero.GetPosition(), enemy.GetPosition()) > (enemy.curState == EUnitState.Move ? Arrived : Reach),
        _ => false,
    };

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

    /// <summary>Whoever is shut out can't help it, and when the door opens he needs a moment to notice.</summary>
    void Blame(CharState one, ref Leash leash, string trouble)
    {
        if (IsShutOut(one)) leash.Holds(one.GetPosition(), now, false);
        else Complain(one, trouble);
    }

    /// <summary>The hero has gone through a gate, and all doors to him are locked.</summary>
    bool IsShutOut(CharState one)
    {
        if (one is not EnemyCharState { player: { } hero }) return false;
        RoadMap.Current!.FindPath(one.GetPosition(), hero.GetPosition(), path);
        return Errands.IsBarred(path, null);
    }

    static bool IsBarred(Vector2 ahead) => Footing.IsInside(ahead, Constants.LAYER_BLOCK_TO_PLAYER);

    void Complain(CharState one, string trouble) =>
        Complain(one, $"{one.GetType().Name} {one.Id}", trouble, one.GetPosition(), $"{one.curState}, {one.spineAnim?.Current(0)?.AnimationName}{(one.isInVehicle ? ", driving" : "")}");

    void Complain(object who, string name, string trouble, Vector2 place, string doing)
    {
        if (!told.Add((who, trouble))) return;
        string room = MapObj.GetRoom(place + Vector2.UnitY)?.roomId.ToString() ?? "none";
        complain($"{now:0.0} s: {name} {trouble} on map {BattleManager.Instance.data.MapId}, room {room}, at {place.X:0.00} {place.Y:0.00} ({doing})");
    }
}
