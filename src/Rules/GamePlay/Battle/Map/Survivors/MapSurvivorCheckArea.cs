namespace GamePlay.Battle;

/// <summary>Where the hero stands to rescue a survivor. He has to keep still.</summary>
public sealed class MapSurvivorCheckArea : MapTriggerCheck
{
    public MapSurvivor survivor = null!;

    public override MapTriggerType TriggerType => MapTriggerType.Survivor;

    /// <summary>The distance beyond the gun's reach at which the hero begins: face to face is near enough.</summary>
    public override float WalkUp => 1.3f;

    public override void OnUpdate(float deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (player is { AtHand: not null }) survivor.OnHeroBusy(player);
    }

    protected override void OnCreated() => noMoveTrigger = true;

    protected override void OnCheckEnter(int unitId)
    {
        base.OnCheckEnter(unitId);
        Tell(MessageConst.DEBUG_BattleSurvivorCheckEnter);
    }

    protected override void OnCheckStay(float deltaTime)
    {
        base.OnCheckStay(deltaTime);
        survivor.OnFreeing(player!, true);
        curBarTime += deltaTime;
        ShowBar(Constants.SURVIVOR_BAR_QUALITY, curBarTime / Constants.SURVIVOR_BAR_TIME);
        if (curBarTime >= Constants.SURVIVOR_BAR_TIME) survivor.OnRescued(player!);
    }

    protected override void OnCheckExit(int unitId)
    {
        base.OnCheckExit(unitId);
        Tell(MessageConst.DEBUG_BattleSurvivorCheckExit);
    }

    protected override void ClearCheckState()
    {
        base.ClearCheckState();
        if (player != null) survivor.OnFreeing(player, false);
    }

    /// <summary>Tells of a step of the rescue: test maps listen.</summary>
    static void Tell(int message)
    {
        if (battleManager.data.DebugMap) MessageCenter.Broadcast(message, MessageCenter.NoArgs);
    }
}
