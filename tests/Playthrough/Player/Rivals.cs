using System.Numerics;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>The opponents of a match. They fight each other, too: he leaves to them whoever isn't clearly weaker than he, until one is left.</summary>
sealed class Rivals
{
    /// <summary>So much of what he has left they may have together.</summary>
    const float Weaker = 0.7f;

    /// <summary>So far to the sides and up they see him.</summary>
    static readonly Vector2 Sight = new(9, 5);

    /// <summary>So much further away he has to be until he forgets them: at the edge of their sight he would run to and fro.</summary>
    const float Caution = 1.5f;

    readonly List<PlayerCharState> left = [];

    /// <summary>He is in a match.</summary>
    public bool AreAbout => left.Count > 0;

    /// <summary>He keeps out of the way of those who are near. On a ladder he doesn't change his mind: he would hang there.</summary>
    public bool AreStronger { get; private set; }

    public void Look(PlayerCharState hero)
    {
        if (hero.IsOnLadder()) return;
        left.Clear();
        foreach (UnitState unit in BattleManager.Instance.units.units.Values)
            if (unit is PlayerCharState { dead: false } other && other.camp != hero.camp) left.Add(other);
        float health = 0;
        foreach (PlayerCharState rival in left)
            if (IsNear(rival, hero.GetPosition(), AreStronger ? Caution : 1)) health += rival.resource.hp;
        AreStronger = left.Count > 1 && health > hero.resource.hp * Weaker;
    }

    /// <summary>He has no business there now.</summary>
    public bool Guard(Vector2 place) => AreStronger && left.Exists(rival => IsNear(rival, place));

    static bool IsNear(PlayerCharState rival, Vector2 place, float caution = 1)
    {
        Vector2 way = Vector2.Abs(rival.GetPosition() - place) / caution;
        return way.X < Sight.X && way.Y < Sight.Y;
    }
}
