using GamePlay.Battle;

namespace Playthrough;

/// <summary>
/// What holds for everybody in a battle, whatever his kind, and what for some. Each row tells what somebody does who breaks it, for how many
/// battle seconds he may, and how one sees it.
/// </summary>
static class Statements
{
    static readonly Statement[] everybody =
    [
        // How he moves.
        new("runs on the spot", 0.8f, static one => one.Runs && !one.IsPushed && !one.Dithers && one.One.controlState.canMove && !one.One.IsFlying, Within: 0.15f),
        new("glides", 0.4f, static one => one.Rests && one.Speed.Length() > 0.5f && !one.IsPushed && !one.One.isInVehicle && !one.One.IsFlying),
        new("is elsewhere from one frame to the next", 0, static one => one.HasLeapt),
        new("turns to and fro", 0, static one => one.Turns),
        new("changes his movement all the time", 0, static one => one.Changes),
        new("stops at a movement's end", 1, static one => Looks.HasStopped(one.One)),
        new("has no movement", 0.3f, static one => one.Movement == "" && Looks.HasBody(one.One)),
        new("is stiff without ice", 0.3f, static one => one.One is { controlState.canPlay: true, spineAnim.Speed: 0 }),
        new("moves in ice", 0.5f, static one => !one.One.controlState.canPlay && one.Speed.Length() > 0.5f && !one.IsPushed),
        new("looks frozen and isn't, or is and doesn't", 0.2f, static one => Looks.IsIcy(one.One) == one.One.controlState.canPlay),

        // How he fights.
        new("looks away from whom he attacks", 1.2f, static one => Fight.LooksAway(one)),
        new("does nothing, with somebody in reach", 3, static one => Fight.IsIdle(one.One), Within: 0.3f),

        // Where he is.
        new("is nowhere", 0, static one => !float.IsFinite(one.Place.X + one.Place.Y)),
        new("is out of the map", 0.5f, static one => !MapObj.Instance.IsInMap(one.Place)),
        new("stands in a wall", 0.5f, static one => one.Walks && Footing.IsInWall(one.One)),
        new("stands in a shut door", 0.5f, static one => one.Walks && Footing.IsInDoor(one.One)),
        new("stands on nothing", 0.5f, static one => one.Walks && !Footing.HasFloor(one.One)),
        new("hovers over the floor, or sinks into it", 0.5f, static one => one.Walks && !Footing.IsOnTop(one.One)),
        new("has a shadow in the air", 0.5f, static one => one.One.IsOnLadder() && Looks.HasShadow(one.One)),

        // How he is.
        new("can be hit, but not seen", 0.3f, static one => one.One is { isInited: true } body && !body.IsAtkIgnore() && !Looks.IsSeen(body)),
        new("has an impossible health", 0, static one => one.One.resource.hp < 0 || one.One.resource.hp > one.One.chaProp.hp),
        new("has a bar that tells something else", 0, static one => one.Now - one.HurtAt > 0.8f && Looks.IsBarWrong(one.One)),
        new("is hurt and has no bar", 0.3f, static one => Looks.IsHurt(one.One) && !Looks.HasBar(one.One)),

        // He has somewhere to go.
        new("is stuck", 3, static one => Ways.WantsToGetOn(one.One), Within: 0.4f, Excuse: static one => Ways.IsShutOut(one.One)),
    ];

    static readonly Statement[] foes =
    [
        .. everybody,
        new("never arrives", 15, static foe => Ways.IsComing(foe.One)),
        new("attacks for ever", 12, static foe => foe.One is { curState: EUnitState.Attack, controlState.canUseSkill: true }),
        new("goes to and fro", 12, static foe => !foe.One.IsFlying && Ways.WantsToGetOn(foe.One), Within: 1.5f, Excuse: static foe => Ways.IsShutOut(foe.One)),
        new("hangs on a ladder", 6, static foe => Ways.BlocksLadder(foe.One), Within: 0.4f),
        new("is no foe any more", 8, static foe => Ways.CouldFight(foe.One) && !Ways.MayWait(foe.One), Within: 1),
    ];

    static readonly Statement[] opponents =
    [
        .. everybody,
        new("rests in another hero", 1.5f, static opponent => Looks.RestsInHero(opponent.One)),
        new("is hidden in another hero", 1, static opponent => Looks.IsHidden(opponent.One)),
        new("stands about", 10, static opponent => !Ways.IsBusy((PlayerCharState)opponent.One), Within: 0.4f),
        new("hangs on a ladder", 1.5f,
            static opponent => opponent.One is { IsClimbing: true, controlState.canMove: true, skills: var skills } && !skills.Exists(static skill => skill.isFire),
            Within: 0.1f),
    ];

    static readonly Statement[] pets =
    [
        .. everybody,
        new("is left behind", 5, static pet => !Ways.IsWithHero(pet.One)),
    ];

    static readonly Statement[] survivors =
    [
        .. everybody,
        new("stands about far from the hero", 6, static survivor => Ways.IsLost(survivor.One), Within: 0.3f),
    ];

    static readonly Statement[] heroes =
    [
        .. everybody,
        new("gets nowhere with his hands", 1, static hero => hero.Chore!.Rests),
        new("begins anew what he had begun", 0, static hero => hero.Chore!.HasBegunAnew),
        new("leaves off what he had begun", 2, static hero => hero.Chore!.IsForgotten),
        new("rolls after what he has his hands at", 1, static hero => hero.One is PlayerCharState { isInVehicle: true, IsStanding: true } && hero.Speed.Length() > 1),
        new("bends down to nothing", 0.3f, static hero => hero.Movement.StartsWith("search", StringComparison.Ordinal) && !hero.Chore!.IsOn),
        new("isn't on the picture", 0.1f, static hero => !BattleManager.Instance.sceneCamera.Sees(hero.Place)),
        new("is heard driving, and doesn't", 0.3f, static hero => !hero.One.isInVehicle && Ears.Hear("ride_run")),
        new("is heard searching, and doesn't", 0.3f, static hero => !hero.Chore!.IsSearch && !hero.Dithers && Ears.Hear("search")),
        new("searches without a sound", 0.5f, static hero => hero.Chore!.IsSearch && !hero.Dithers && !Ears.Hear("search")),
    ];

    static readonly Statement[] dead =
    [
        new("lies about dead", 8, static one => one.One is not PlayerCharState && Looks.HasBody(one.One)),
        new("is dead and has a bar", 1.2f, static one => Looks.HasBar(one.One)),
    ];

    public static Statement[] For(CharState one) => one switch
    {
        { dead: true } => dead,
        PlayerCharState { isMainPlayer: true } => heroes,
        PlayerCharState => opponents,
        EnemyCharState => foes,
        PetState => pets,
        SurvivorState => survivors,
        _ => everybody,
    };
}
