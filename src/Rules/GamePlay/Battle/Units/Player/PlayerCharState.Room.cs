namespace GamePlay.Battle;

// How heroes who rest keep apart: one has to see who is who. On the run they pass through each other.
public sealed partial class PlayerCharState
{
    /// <summary>So far from another hero one sees both of them, and what they do.</summary>
    const float Apart = 2.4f;

    /// <summary>An opponent doesn't leave his place for less.</summary>
    const float LeastStep = 0.25f;

    /// <summary>Whoever has rested so long has settled. Before that he may only have stopped to shoot.</summary>
    const float SettlingTime = 0.4f;

    Companion place = null!;
    float restTime;

    bool HasSettled => restTime > SettlingTime;

    /// <summary>Another hero rests there: whoever stopped would stand in him.</summary>
    public bool IsTaken(Vector2 spot) => FindHeroes(spot).Any();

    /// <summary>Where an opponent steps who has settled in another hero, so that one sees both; null when one does, or there is no room.</summary>
    public Vector2? StepAside()
    {
        if (!HasSettled) return null;
        foreach (PlayerCharState other in FindHeroes(GetPosition()))
            if (GivesWayTo(other) && place.Find(other) is { } free && Vector2.Distance(free, GetPosition()) > LeastStep) return free;
        return null;
    }

    IEnumerable<PlayerCharState> FindHeroes(Vector2 spot) => BattleManager.units.units.Values.OfType<PlayerCharState>()
        .Where(other => other != this && other is { dead: false, IsAtRest: true } && Companion.IsIn(Companion.Between(Apart, Apart), other.GetPosition(), spot));

    /// <summary>To the player always. Of two opponents the one who has nothing to search, else who came last.</summary>
    bool GivesWayTo(PlayerCharState other) => other.isMainPlayer || AtHand == null && (other.AtHand != null || other.Id < Id);

    /// <summary>Others make room for whoever has settled.</summary>
    void Settle(float deltaTime)
    {
        restTime = IsAtRest ? restTime + deltaTime : 0;
        place.IsAway = !HasSettled;
    }
}
