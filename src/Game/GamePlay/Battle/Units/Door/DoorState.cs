/*
 * Lets a door be a target like other units, tied to its map block, without triggering map points
 * itself.
 */
namespace GamePlay.Battle;

/// <summary>A door as a target.</summary>
public sealed class DoorState : UnitState
{
    public override bool CanTriggerMapPoint => false;
    public void Init(MapBlockDoor comp, ConfigData.Block.Data config) => throw new NotImplementedException();
    public override string GetName() => throw new NotImplementedException();
}
