namespace GamePlay.Battle;

/// <summary>Where the hero stands to open a block: his gun touches it. Whoever runs past pays nothing.</summary>
public sealed class MapBlockUnlockArea : MapTriggerCheck
{
    /// <summary>The speed below which the hero stays where he is, be it on a ladder or pressed against a door.</summary>
    const float SlowestRun = 1;

    public MapBlock mapBlock = null!;

    float lastX;

    public override MapTriggerType TriggerType => MapTriggerType.Block;

    /// <summary>There is nothing to do here: the player was asked for a video and has answered, or the block is opening already.</summary>
    public override bool IsFinish => noMoveTrigger && mapBlock.IsUnlocking;

    /// <summary>The hero stays here by himself until the block is paid for, or he is out of money.</summary>
    public override bool KeepsHim => base.KeepsHim && !mapBlock.IsUnlockStop && !HasBroughtHim;

    /// <summary>The hero came out of this portal, and pays for the way back only once he returns to it.</summary>
    bool HasBroughtHim => mapBlock is MapBlockPortal { NoTrigger: true };

    public override void OnUpdate(float deltaTime)
    {
        base.OnUpdate(deltaTime);
        mapBlock.PlaceSign();
    }

    protected override void OnCheckEnter(int unitId)
    {
        base.OnCheckEnter(unitId);
        noMoveTrigger = mapBlock.UnlockType == EParamType.Video;
    }

    protected override void OnCheckStay(float deltaTime)
    {
        base.OnCheckStay(deltaTime);
        if (HasBroughtHim) return;
        if (mapBlock.IsUnlocking)
        {
            mapBlock.OnUnlocking(deltaTime);
            return;
        }
        if (RunsPast(deltaTime) || IsBusy)
        {
            if (curBarTime > 0) ClearCheckState();
            return;
        }
        curBarTime += deltaTime;
        if (curBarTime > Constants.UNLOCK_BLOCK_BAR_TIME)
        {
            player!.HideSearchBar();
            mapBlock.OnUnlockStart(player);
            return;
        }
        float progress = curBarTime / Constants.UNLOCK_BLOCK_BAR_TIME;
        if (mapBlock.UnlockType == EParamType.Video) mapBlock.ShowVideoProgress(progress);
        else ShowBar(Constants.UNLOCK_BLOCK_BAR_QUALITY, progress);
    }

    /// <summary>The hero's hands are at something nearer.</summary>
    bool IsBusy => player!.AtHand is { } other && player.DistanceTo(other) < player.DistanceTo(this);

    protected override void StopStayInCheck()
    {
        base.StopStayInCheck();
        mapBlock.ShowVideoProgress(0);
    }

    protected override void OnCheckExit(int unitId)
    {
        base.OnCheckExit(unitId);
        if (mapBlock is MapBlockPortal portal) portal.NoTrigger = false;
        if (!mapBlock.IsUnlock) mapBlock.OnUnlockEnd();
    }

    bool RunsPast(float deltaTime)
    {
        float x = player!.GetPosition().X, way = MathF.Abs(x - lastX);
        lastX = x;
        return way > SlowestRun * deltaTime;
    }
}
