using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>
/// Keeps the health bars of a match apart when their owners stand close together. The player's bar stays over his head. Then the others take
/// turns, and each bar lies in the lowest row that is still free above its owner.
/// </summary>
sealed class BarRows
{
    /// <summary>Whose turn it is to take a row: first the player's, then his opponents', then that of all whom they have called.</summary>
    const int Ranks = 3;

    readonly List<Vector4> taken = [];

    public void Arrange(IReadOnlyCollection<UnitState> units, float seconds)
    {
        taken.Clear();
        for (int rank = 0; rank < Ranks; rank++)
            foreach (UnitState unit in units)
                if (unit is CharState { hpBar: { } bar } owner && RankOf(owner) == rank) Place(owner, bar, seconds);
    }

    static int RankOf(CharState owner) => owner switch
    {
        PlayerCharState { isMainPlayer: true } => 0,
        PlayerCharState => 1,
        _ => 2,
    };

    void Place(CharState owner, HpBar bar, float seconds)
    {
        PlayerCharState? hero = owner as PlayerCharState;
        if (hero is not { isMainPlayer: true })
        {
            Take(bar.FindRow(taken, hero?.SearchBarBounds ?? default, seconds));
            return;
        }
        Take(bar.Bounds);
        Take(hero.SearchBarBounds);
        Take(hero.charObj!.hurtSign?.Bounds ?? default);
    }

    void Take(Vector4 area)
    {
        if (!Area.IsEmpty(area)) taken.Add(area);
    }
}
