using Engine.Tweens;

namespace GamePlay.Battle;

// A character who drives is where his vehicle is, and it takes the blows that are meant for him.
public abstract partial class CharState
{
    /// <summary>Seconds in which a driver hops in: he may shoot meanwhile, an arm's length away.</summary>
    const float HopSeconds = 0.2f;

    public VehicleObj? curVehicle { get; private set; }
    public bool isInVehicle => curVehicle != null;

    public virtual void GetInVehicle(VehicleObj vehicle)
    {
        StopRepel();
        curVehicle = vehicle;
        prefab.SetParent(vehicle.transStandPoint);
        Tween.MoveLocal(prefab, Vector2.Zero, HopSeconds);
        ReachDown(vehicle.transStandPoint.LocalPosition.Y);
        Carrier = vehicle.animator;
    }

    /// <param name="isBreak">The vehicle has fallen apart.</param>
    public virtual void GetOutVehicle(bool isBreak)
    {
        if (curVehicle is not { } vehicle) return;
        curVehicle = null;
        ReachDown(0);
        Carrier = null;
        Tween.Kill(prefab);
        prefab.SetParent(BattleRoot.GetLayer(layer));
        vehicle.GetOut(isBreak);
        hpBar?.Refresh(this);
    }

    /// <summary>Lets the body reach down to the floor while its owner sits high up: most that strikes a floor would else not reach him.</summary>
    void ReachDown(float depth)
    {
        charObj!.ReachDown(depth);
        originColliderOffset = charObj.OriginColliderOffset;
        PlaceCollider();
    }

    public override Vector2 GetPosition() => curVehicle?.GetPosition() ?? base.GetPosition();

    public override void SetPosition(Vector2 position)
    {
        if (curVehicle == null) base.SetPosition(position);
        else if (controlState.canMove) curVehicle.SetPosition(position);
    }
}
