using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>
/// Keeps the bars of a match apart, however near those stand to each other to whom they belong. The player's own stays over his head. Of two
/// others the one who came later has his in the lowest row above that is free.
/// </summary>
sealed class BarRows
{
    /// <summary>The player, his opponents, and those whom they have called.</summary>
    const int Ranks = 3;

    readonly List<Vector4> taken = [];

    public void Arrange(IReadOnlyCollection<UnitState> units, float seconds)
    {
        taken.Clear();
        for (int rank = 0; rank < Ranks; rank++)
            foreach (UnitState unit in units)
                if (unit is CharState { hpBar: { } bar } one && RankOf(one) == rank) Place(one, bar, seconds);
    }

    static int RankOf(CharState one) => one is not PlayerCharState hero ? 2 : hero.isMainPlayer ? 0 : 1;

    void Place(CharState one, HpBar bar, float seconds)
    {
        PlayerCharState? hero = one as PlayerCharState;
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
