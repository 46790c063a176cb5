namespace GamePlay.Battle;

// How heroes keep apart: one has to see who is who. They run through each other, but nobody stays in somebody else.
public sealed partial class PlayerCharState
{
    /// <summary>The distance between two heroes at which one sees both, and what they do.</summary>
    const float Apart = 2.4f;

    /// <summary>The shape of heroes, who are twice as high as wide: on a ladder, one above the other, they need so much more room.</summary>
    static readonly Vector2 Shape = new(1, 2);

    /// <summary>The least distance for which an opponent leaves his place.</summary>
    const float LeastStep = 0.25f;

    /// <summary>Seconds of rest after which somebody has stopped or settled. Before that he may only have paused to shoot.</summary>
    const float SettlingTime = 0.4f;

    /// <summary>The pace of a hero who lets another one run ahead of him.</summary>
    const float FallsBack = 0.5f;

    /// <summary>The pace of a hero who runs ahead of another one.</summary>
    const float GetsAhead = 1.5f;

    /// <summary>The distance up to which a hero is still where he was.</summary>
    const float Stir = 0.1f;

    Companion companion = null!;

    /// <summary>Seconds for which the hero has kept still.</summary>
    float restTime;

    /// <summary>Seconds for which the hero has been at <see cref="stay"/>.</summary>
    float stayTime;
    Vector2 stay;

    float pace = 1;

    /// <summary>The side of the hero that a boss or an elite has taken, and which his companions leave.</summary>
    public GiantSide GiantSide { get; }

    /// <summary>The hero stays where he is. Whoever keeps still may be pushed, or step up to what he searches.</summary>
    public bool HasSettled => stayTime > SettlingTime;

    bool HasStopped => restTime > SettlingTime;

    public override float RealSpeed => base.RealSpeed * pace;

    public PlayerCharState() => GiantSide = new(this);

    /// <summary>One sees the hero and another one as one.</summary>
    public bool IsInHero => FindHeroes(GetPosition()).Any();

    /// <summary>Another hero rests there: whoever stopped would stand in him.</summary>
    public bool IsTaken(Vector2 spot) => FindHeroes(spot).Any(static other => other.IsAtRest);

    /// <summary>Where an opponent steps who has stopped in another hero, so that one sees both; null when one does, or there is no room.</summary>
    public Vector2? StepAside()
    {
        if (!HasStopped) return null;
        foreach (PlayerCharState other in FindHeroes(GetPosition()))
            if (other.IsAtRest && GivesWayTo(other) && companion.Find(other) is { } free && Vector2.Distance(free, GetPosition()) > LeastStep) return free;
        return null;
    }

    IEnumerable<PlayerCharState> FindHeroes(Vector2 spot) => BattleManager.units.units.Values.OfType<PlayerCharState>()
        .Where(other => other != this && !other.dead && Companion.IsIn(Companion.Between(Apart, Apart), other.GetPosition() / Shape, spot / Shape));

    /// <summary>
    /// Whether the hero gives way to another one: to the player always. Of two opponents the one does who has nothing to search, else who came last.
    /// </summary>
    bool GivesWayTo(PlayerCharState other) => other.isMainPlayer || AtHand == null && (other.AtHand != null || other.Id < Id);

    void KeepApart(float deltaTime)
    {
        restTime = IsAtRest ? restTime + deltaTime : 0;
        stayTime += deltaTime;
        if (Vector2.Distance(GetPosition(), stay) > Stir) (stayTime, stay) = (0, GetPosition());
        // Others make room for whoever has stopped.
        companion.IsAway = !HasStopped;
        if (isMainPlayer) return;
        PlayerCharState? other = FindHeroes(GetPosition()).FirstOrDefault(one => GivesWayTo(one) && Vector2.Dot(MoveDir, one.MoveDir) > 0);
        pace = other == null ? 1 : GetsAheadSooner(other) ? GetsAhead : FallsBack;
    }

    /// <summary>Whether the hero is out of somebody who runs the same way sooner at the front than at the back. He may be much slower.</summary>
    bool GetsAheadSooner(PlayerCharState other)
    {
        float gain = base.RealSpeed * GetsAhead - other.RealSpeed, loss = other.RealSpeed - base.RealSpeed * FallsBack;
        float room = Companion.Between(Apart, Apart), lead = Vector2.Dot(GetPosition() - other.GetPosition(), MoveDir);
        return (room - lead) * loss < (room + lead) * gain;
    }
}
