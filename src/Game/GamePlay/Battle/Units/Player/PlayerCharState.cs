namespace GamePlay.Battle;

public class PlayerCharState : CharState
{
    public override bool CanTriggerMapPoint => throw new NotImplementedException();
    public void AddTriggerType(MapTriggerCheck area) => throw new NotImplementedException();
    public void RemoveTriggerType(MapTriggerCheck area) => throw new NotImplementedException();
    public void ShowSearchBar(EQuality quality, float progress) => throw new NotImplementedException();
    public void HideSearchBar() => throw new NotImplementedException();
}
