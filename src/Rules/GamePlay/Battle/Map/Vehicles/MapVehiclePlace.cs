namespace GamePlay.Battle;

/// <summary>A vehicle stands here when the battle begins.</summary>
public sealed class MapVehiclePlace : Component
{
    public int vehicleId;

    protected override void OnStarted() => MapObj.AddVehicle(vehicleId, Owner.Position);
}
