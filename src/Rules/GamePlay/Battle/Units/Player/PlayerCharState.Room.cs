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

    /// <summary>Seconds of walking after which a hero has set out. Before that he may only step out of a shot's way.</summary>
    const float SettingOutTime = 0.3f;

    /// <summary>The pace of an opponent who lets another hero run ahead of him.</summary>
    const float FallsBack = 0.5f;

    /// <summary>The pace of an opponent who leaves another hero behind.</summary>
    const float GetsAhead = 1.5f;

    /// <summary>The distance up to which a hero is still where he was.</summary>
    const float Stir = 0.1f;

    Companion companion = null!;

    /// <summary>Seconds for which the hero has been on his way.</summary>
    float walkTime;

    /// <summary>Seconds for which the hero has been at <see cref="stay"/>.</summary>
    float stayTime;
    Vector2 stay;

    float pace = 1;

    /// <summary>The hero in whom an opponent runs, and whom he leaves or lets go ahead; null while one sees both.</summary>
    PlayerCharState? passed;

    /// <summary>The side of the hero that his companions leave.</summary>
    public GiantSide GiantSide { get; }

    /// <summary>The hero stays where he is. Whoever keeps still may be pushed, or step up to what he searches.</summary>
    public bool HasSettled => stayTime > SettlingTime;

    /// <summary>The hero goes somewhere, and whoever is with him follows.</summary>
    public bool HasSetOut => walkTime > SettingOutTime;

    /// <summary>The place where the hero is in a second if he goes on as he does now, whatever his pace.</summary>
    Vector2 NextPlace => GetPosition() + MoveDir * base.RealSpeed;

    public override float RealSpeed => base.RealSpeed * pace;

    public PlayerCharState() => GiantSide = new(this);

    /// <summary>Whether the hero stands or runs in another one, so that one sees both as one.</summary>
    public bool IsInHero => IsTaken(GetPosition());

    /// <summary>Whether another hero is at a spot, so that whoever stopped there would stand in him.</summary>
    public bool IsTaken(Vector2 spot) => FindHeroes(spot).Any();

    /// <summary>Where an opponent steps who stands in another hero, so that one sees both; null when one does, or there is no room.</summary>
    public Vector2? StepAside()
    {
        if (!IsAtRest) return null;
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
        walkTime = IsAtRest ? 0 : walkTime + deltaTime;
        stayTime += deltaTime;
        if (Vector2.Distance(GetPosition(), stay) > Stir) (stayTime, stay) = (0, GetPosition());
        // Others make room for whoever has settled.
        companion.IsAway = !HasSettled;
        if (isMainPlayer) return;
        passed = IsAtRest ? null : FindHeroes(GetPosition()).MinBy(other => Vector2.Distance(other.GetPosition(), GetPosition()));
        pace = passed == null ? 1 : GetsPast(passed) ? GetsAhead : FallsBack;
    }

    /// <summary>
    /// Whether an opponent leaves another hero behind, rather than let him run ahead. Of two opponents who run the same way the first decides for both:
    /// each sees himself in front as soon as he has taken his step.
    /// </summary>
    bool GetsPast(PlayerCharState other)
    {
        if (Vector2.Dot(MoveDir, other.MoveDir) <= 0) return true;
        if (other.passed == this && other.Id < Id) return other.pace == FallsBack;
        return Vector2.Dot(NextPlace - other.NextPlace, MoveDir) > 0;
    }
}
