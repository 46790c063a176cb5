namespace GamePlay.Battle;

/// <summary>A survivor as a unit. His place on the map is the <see cref="MapSurvivor"/>.</summary>
public class SurvivorState : CharState
{
    public override bool CanTriggerMapPoint => false;
    public virtual void Init(MapSurvivor mapSurvivor, int charId) => throw new NotImplementedException();
    public virtual void OnRescued() => throw new NotImplementedException();
    public virtual void OnRewardAnimFinish() => throw new NotImplementedException();
    public virtual void OnMoveEnd() => throw new NotImplementedException();
    public void OnSurvivorArriveExtraction() => throw new NotImplementedException();
    public override void ReCalcChaProp() => throw new NotImplementedException();
}
