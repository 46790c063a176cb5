/*
 * Adds to CharState what a hero needs: commands for moving, reviving and portals, and a record of
 * rooms and trigger areas. Unlike EnemyCharState, SurvivorState and DoorState, which answer false,
 * it lets map points be triggered.
 */
namespace GamePlay.Battle;

/// <summary>A hero: moves by commands, stops to shoot, searches, dies and may come back.</summary>
[Char("PlayerCharState")]
public class PlayerCharState : CharState
{
    public MapRoom? curRoom;
    /// <summary>
    /// Worked out from dead at each read, so a hero stops triggering map points as soon as the flag
    /// is set, and starts again when it is cleared, with no further call.
    /// </summary>
    public override bool CanTriggerMapPoint => !dead;
    public void OnMove(float x, float y) => throw new NotImplementedException();
    public void OnEndMove() => throw new NotImplementedException();
    public void StartIdle() => throw new NotImplementedException();
    public void BackToBornPos() => throw new NotImplementedException();
    public void CheckRoom() => throw new NotImplementedException();
    public void Revive(bool fromVideo) => throw new NotImplementedException();
    public void EnterPortal(Vector2 targetPos) => throw new NotImplementedException();
    public void AddTriggerType(MapTriggerCheck area) => throw new NotImplementedException();
    public void RemoveTriggerType(MapTriggerCheck area) => throw new NotImplementedException();
    /// <summary>
    /// The result may be null, so check it before using the area.
    /// </summary>
    public MapTriggerCheck? CheckTriggerType(MapTriggerType type) => throw new NotImplementedException();
    public void ShowSearchBar(EQuality quality, float progress) => throw new NotImplementedException();
    public void HideSearchBar() => throw new NotImplementedException();
    public void RestProp(float hpRate) => throw new NotImplementedException();
    public override void ReCalcChaProp() => throw new NotImplementedException();
}
