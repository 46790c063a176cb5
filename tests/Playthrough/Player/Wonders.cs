using GamePlay.Battle;

namespace Playthrough;

/// <summary>Gates and vehicles: everybody tries each of them once, and comes back from where a gate has led him.</summary>
/// <param name="lovesVehicles">He gets into each of them before he does anything else.</param>
sealed class Wonders(bool lovesVehicles)
{
    const float Curious = 9, Keen = 90, WayBack = 4;

    /// <summary>How much of a treasure he sees in any chest while a vault still asks for something.</summary>
    public static float VaultShare => MapObj.Instance.goHandIn is { IsFinish: false } ? 0.3f : 0;

    readonly HashSet<object> tried = [];

    public void Look(PlayerCharState hero)
    {
        if (hero.curVehicle is { } vehicle) tried.Add(vehicle);
    }

    /// <summary>He only sees the end that he can walk to.</summary>
    public float WorthOf(MapPortalEnterArea gate)
    {
        if (gate.portal.NoTrigger || !gate.portal.IsUnlock) return 0;
        if (BattleManager.Instance.units.ActiveAreaIndex == Constants.AREA_INDEX_MAIN) return tried.Contains(gate.portal) ? 0 : Curious;
        tried.Add(gate.portal.link);
        return WayBack;
    }

    public float WorthOf(VehicleCheckArea place, PlayerCharState hero) => hero.isInVehicle || place.vehicle.IsGetIn || tried.Contains(place.vehicle) ? 0 : lovesVehicles ? Keen : Curious;
}
