using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>Tells when the hero goes through a door.</summary>
public sealed class MapDoorCross : Component, ITriggerEnter
{
    public MapBlockDoor mapDoor = null!;

    public void OnTriggerEnter(Collider other)
    {
        if (mapDoor.IsUnlock && other.Owner.Tag == Constants.TAG_PLAYER_ROLE) MessageCenter.Broadcast(MessageConst.PlayerCrossDoor, [Owner.Position]);
    }
}
