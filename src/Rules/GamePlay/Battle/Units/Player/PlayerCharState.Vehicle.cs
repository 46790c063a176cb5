namespace GamePlay.Battle;

// The hero drives with one hand, and shoots with the other.
public sealed partial class PlayerCharState
{
    public bool CanGoLadder => curVehicle?.config.NoStair != true;

    public override void GetInVehicle(VehicleObj vehicle)
    {
        base.GetInVehicle(vehicle);
        StateMachine!.TryGetNode<PlayerCharState_Move>()!.GetOffLadder();
        HasGravity = false;
        SetSpineIdle();
        MessageCenter.Broadcast(MessageConst.PlayerGetInVehicle, MessageCenter.NoArgs);
    }

    public override void GetOutVehicle(bool isBreak)
    {
        if (!isInVehicle) return;
        Vector2 seat = prefab.Position;
        base.GetOutVehicle(isBreak);
        HasGravity = true;
        ComeDown(seat);
        MessageCenter.Broadcast(MessageConst.PlayerGetOutVehicle, MessageCenter.NoArgs);
    }
}
