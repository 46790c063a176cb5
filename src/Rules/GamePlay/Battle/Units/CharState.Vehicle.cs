namespace GamePlay.Battle;

// A character who drives is where his vehicle is, and it takes the blows that are meant for him.
public abstract partial class CharState
{
    public VehicleObj? curVehicle { get; private set; }
    public bool isInVehicle => curVehicle != null;

    public virtual void GetInVehicle(VehicleObj vehicle)
    {
        curVehicle = vehicle;
        prefab.SetParent(vehicle.transStandPoint);
        prefab.LocalPosition = Vector2.Zero;
    }

    /// <param name="isBreak">The vehicle has fallen apart.</param>
    public virtual void GetOutVehicle(bool isBreak)
    {
        if (curVehicle is not { } vehicle) return;
        curVehicle = null;
        prefab.SetParent(BattleRoot.GetLayer(layer));
        vehicle.GetOut(isBreak);
        hpBar?.Refresh(this);
    }

    public override Vector2 GetPosition() => curVehicle?.GetPosition() ?? base.GetPosition();

    public override void SetPosition(Vector2 position)
    {
        if (curVehicle == null) base.SetPosition(position);
        else if (controlState.canMove) curVehicle.SetPosition(position);
    }
}
