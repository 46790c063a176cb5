namespace GamePlay.Battle;

/// <summary>Where one stands to search something. One has to keep still.</summary>
public abstract class MapSearchArea : MapTriggerCheck
{
    const string Sound = "search";

    public override MapTriggerType TriggerType => MapTriggerType.SearchPoint;
    public sealed override bool IsFinish => Point.IsFinish;

    /// <summary>What is searched here.</summary>
    public abstract SearchPointBase Point { get; }

    /// <summary>How good the next thing is, and how long it takes.</summary>
    protected abstract (EQuality quality, float seconds) Next { get; }

    protected override void OnCreated() => noMoveTrigger = true;

    protected override void OnCheckStay(float deltaTime)
    {
        base.OnCheckStay(deltaTime);
        curBarTime += deltaTime;
        (EQuality quality, float seconds) = Next;
        ShowBar(quality, curBarTime / seconds);
        if (curBarTime < seconds) return;
        ClearCheckState();
        Give(player!);
    }

    protected override void StartStayInCheck()
    {
        if (player is { isMainPlayer: true }) AudioMgr.Instance.PlaySound(Sound, isLoop: true);
    }

    protected override void StopStayInCheck()
    {
        base.StopStayInCheck();
        StopSound();
    }

    /// <summary>Ends the sound of the search when a hero goes: he may have died here, without moving first.</summary>
    protected override void OnCheckExit(int unitId)
    {
        base.OnCheckExit(unitId);
        StopSound();
    }

    /// <summary>Lets the next thing come out.</summary>
    protected abstract void Give(PlayerCharState hero);

    /// <summary>
    /// Ends the sound of the player's own search, the only one that is heard. All things sound alike: when he has begun with another one, it is that
    /// which is heard now.
    /// </summary>
    void StopSound()
    {
        if (player is { isMainPlayer: true, AtHand: not MapSearchArea { IsGoingOn: true } }) AudioMgr.Instance.StopSound(Sound);
    }
}
