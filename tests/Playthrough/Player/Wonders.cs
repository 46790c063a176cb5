using System.Numerics;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>Gates and vehicles: everybody tries each of them once, and comes back from where a gate has led him.</summary>
/// <param name="lovesVehicles">He gets into each of them before he does anything else.</param>
sealed class Wonders(bool lovesVehicles)
{
    const float Curious = 9, Keen = 90, WayBack = 4, Beside = 2;

    /// <summary>How much of a treasure he sees in any chest while a vault still asks for something.</summary>
    public static float VaultShare => MapObj.Instance.goHandIn is { IsFinish: false } ? 0.3f : 0;

    readonly HashSet<object> tried = [];
    int area = Constants.AREA_INDEX_MAIN;

    /// <summary>Where he has come out of a gate.</summary>
    Vector2 arrival;

    public void Look(PlayerCharState hero)
    {
        if (area != BattleManager.Instance.units.ActiveAreaIndex) (area, arrival) = (BattleManager.Instance.units.ActiveAreaIndex, hero.GetPosition());
        if (hero.curVehicle is { } vehicle) tried.Add(vehicle);
    }

    /// <summary>He only sees the end that he can walk to.</summary>
    /// <param name="need">What it is worth to him to get through, whether he knows the gate or not.</param>
    public float WorthOf(MapPortalEnterArea gate, float need)
    {
        if (gate.portal.NoTrigger || !gate.portal.IsUnlock) return 0;
        if (BattleManager.Instance.units.ActiveAreaIndex == Constants.AREA_INDEX_MAIN) return tried.Contains(gate.portal) ? need : MathF.Max(need, Curious);
        tried.Add(gate.portal.link);
        // Through the one by which he came: behind the other he may be shut out from all that he was about to do.
        return MathF.Max(need, MathF.Abs(gate.Owner.Position.X - arrival.X) < Beside ? WayBack : WayBack / 2);
    }

    public float WorthOf(VehicleCheckArea place, PlayerCharState hero) =>
        hero.isInVehicle || place.vehicle.IsGetIn || tried.Contains(place.vehicle) ? 0 : lovesVehicles ? Keen : Curious;
}
