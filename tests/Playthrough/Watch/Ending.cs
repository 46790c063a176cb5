using System.Numerics;
using Engine;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>Looks after the moments from the victory until the ship is there: the fight stands still, but whoever is on the hero's side stands and breathes.</summary>
sealed class Ending
{
    /// <summary>Time to come down from the air, or off a ladder and out of each other.</summary>
    const double Patience = 1.2;

    /// <summary>So many robots don't all find a place of their own before a roof ends.</summary>
    const int Crowd = 10;

    /// <summary>What one does who has nothing to do.</summary>
    static readonly string[] restful = ["idle", "climb", "lookUp", "cheer"];

    readonly HashSet<UnitState> told = [];
    double? won;

    public void Look(BattleManager battle, Action<string, string, Vector2, string> tell)
    {
        won ??= Time.Elapsed;
        if (Time.Elapsed < won + Patience || battle.mapObj.goSpaceship.IsActive) return;
        foreach (UnitState unit in battle.units.units.Values)
            if (unit is CharState { isReleased: false } one && FindTrouble(one) is { } trouble && told.Add(one))
                tell($"{one.GetType().Name} {one.characterData.Id}", trouble, one.GetPosition(), Looks.MovementOf(one));
    }

    static string? FindTrouble(CharState one)
    {
        if (Looks.HasBar(one)) return "has a bar after the victory";
        if (one.dead || one.camp != (int)Camp.Player || !Looks.HasBody(one)) return null;
        if (one.spineAnim is { Speed: 0 }) return "is stiff after the victory";
        if (!restful.Any(Looks.MovementOf(one).StartsWith)) return "is busy after the victory";
        return IsInFriend(one) ? "stands in a friend after the victory" : null;
    }

    static bool IsInFriend(CharState one) => NeedsRoom(one) && BattleManager.Instance.units.units.Values
        .Any(unit => unit is CharState { isReleased: false, camp: (int)Camp.Player } other && NeedsRoom(other) && Looks.IsIn(one, other));

    /// <summary>Drones and clouds hover over the others, and on a ladder there is no other place.</summary>
    static bool NeedsRoom(CharState one) => !one.IsClimbing && one is not HelperCharState { IsFlying: true }
        && (one is not RobotCharState || BattleManager.Instance.units.units.Values.Count(static unit => unit is RobotCharState) < Crowd);
}
