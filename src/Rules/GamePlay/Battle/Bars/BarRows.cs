using Engine.Drawing;
using Engine.Physics;
using Engine.UI;

namespace GamePlay.Battle;

/// <summary>
/// Keeps the bars of a match apart, however near those stand to each other to whom they belong. The player's own stays over his head. Of two
/// others the one who came later has his in the lowest row above that is free. A drone that flies behind one pales: they would hide each other.
/// It pales before the player's hero, too: when he is on a ladder over its prey, it would be in his face.
/// </summary>
sealed class BarRows
{
    /// <summary>The player, his opponents, and those whom they have called.</summary>
    const int Ranks = 3;

    /// <summary>How much is left of a drone while more than its edge is behind a bar or before the hero.</summary>
    const float Pale = 0.3f;
    const float FadeSeconds = 0.15f;

    readonly List<Vector4> taken = [];

    public void Arrange(IReadOnlyCollection<UnitState> units, float seconds)
    {
        taken.Clear();
        for (int rank = 0; rank < Ranks; rank++)
            foreach (UnitState unit in units)
                if (unit is CharState { hpBar: { } bar } one && RankOf(one) == rank) Place(one, bar, seconds);
        foreach (UnitState unit in units)
            if (unit is PlayerCharState { isMainPlayer: true, hpBar.Owner.IsActive: true } hero) Take(hero.Bounds);
        foreach (UnitState unit in units)
            if (unit is DroneCharState { charObj: { fade: { } fade } body }) Fade(fade, body.GetCollider()!.Bounds, seconds);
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

    void Fade(CanvasGroup drone, Bounds place, float seconds)
    {
        Vector4 inside = Area.At(place.Center, (place.Max - place.Min) / 2);
        float goal = 1, step = seconds / FadeSeconds;
        foreach (Vector4 bar in taken)
            if (Area.Meet(bar, inside)) goal = Pale;
        drone.Alpha += Math.Clamp(goal - drone.Alpha, -step, step);
    }

    void Take(Vector4 area)
    {
        if (!Area.IsEmpty(area)) taken.Add(area);
    }
}
