namespace GamePlay.Battle;

/// <summary>Who stands still at a vehicle for a moment gets in.</summary>
public sealed class VehicleCheckArea : MapTriggerCheck
{
    const int Nobody = -1;

    public VehicleObj vehicle = null!;

    /// <summary>The id of a driver who has just got out, and stands here still.</summary>
    int ignoreUnitId = Nobody;

    public override MapTriggerType TriggerType => MapTriggerType.Vehicle;

    /// <summary>The vehicle takes nobody in now: a hero who pays for a door gets in when that is done.</summary>
    public override bool IsFinish => player is { IsKept: true };

    public void SetIgnoreUnit(CharState unit) => ignoreUnitId = unit.Id;

    protected override void OnCreated() => noMoveTrigger = true;

    protected override void OnDisabled()
    {
        base.OnDisabled();
        isStaying = false;
        player = null;
    }

    protected override void OnCheckEnter(int unitId)
    {
        if (unitId == ignoreUnitId) ignoreUnitId = Nobody;
        else base.OnCheckEnter(unitId);
    }

    protected override void OnCheckStay(float deltaTime)
    {
        base.OnCheckStay(deltaTime);
        if (vehicle.IsGetIn) return;
        curBarTime += deltaTime;
        ShowBar(Constants.VEHICLE_ON_BAR_QUALITY, curBarTime / Constants.VEHICLE_ON_BAR_TIME);
        if (curBarTime < Constants.VEHICLE_ON_BAR_TIME) return;
        player!.HideSearchBar();
        vehicle.GetIn(player);
    }
}
