/*
 * Fills a search bar while the hero stays in the area and has the search point hand over its item
 * when the bar is full. The hooks are overrides of MapTriggerCheck, which keeps the stay and the
 * bar's time. The looped sound starts with the stay and ends when the point is finished, the stay
 * stops or the unit leaves.
 */
namespace GamePlay.Battle;

/// <summary>Where the hero stands to search. He has to keep still.</summary>
public sealed class MapSearchPointCheckArea : MapTriggerCheck
{
    const string Sound = "search";

    public MapSearchPoint searchPoint = null!;

    public override MapTriggerType TriggerType => MapTriggerType.SearchPoint;

    /// <summary>Somebody is here.</summary>
    public bool IsStaying => isStaying;

    protected override void OnCreated()
    {
        // The point gets its area here, so searchPoint must already be assigned when this hook
        // runs.
        searchPoint.SetArea(this);
        noMoveTrigger = true;
    }

    protected override void OnCheckEnter(int unitId)
    {
        base.OnCheckEnter(unitId);
        searchPoint.SetAnimActive(false);
    }

    protected override void OnCheckStay(float deltaTime)
    {
        base.OnCheckStay(deltaTime);
        if (searchPoint.IsFinish) return;
        curBarTime += deltaTime;
        float full = searchPoint.GetMaxBarTime();
        // The bar takes a share of the full time: 0.5 seconds of 2 show as 0.25. The last step can
        // pass 1, as the check for a full bar comes after it.
        player!.ShowSearchBar(searchPoint.ItemQuality, curBarTime / full);
        if (curBarTime < full) return;
        ClearCheckState();
        searchPoint.GetItem(player);
        // Asked again because GetItem may have finished the point. If it has not, the sound loops
        // on for the next item.
        if (searchPoint.IsFinish) StopSound();
    }

    protected override void StartStayInCheck()
    {
        searchPoint.IsProgressSearched = true;
        // A finished point stays silent, as OnCheckStay does no more work for it.
        if (!searchPoint.IsFinish) AudioMgr.Instance.PlaySound(Sound, isLoop: true);
        searchPoint.SetAnimActive(false);
        if (!searchPoint.IsSpeedUpFromDrop) MessageCenter.Broadcast(MessageConst.StartSearchPointBar, [searchPoint]);
    }

    protected override void StopStayInCheck()
    {
        base.StopStayInCheck();
        searchPoint.SetAnimActive(true);
        StopSound();
    }

    /// <summary>He may have died here, without moving first.</summary>
    protected override void OnCheckExit(int unitId)
    {
        base.OnCheckExit(unitId);
        StopSound();
    }

    static void StopSound() => AudioMgr.Instance.StopSound(Sound);
}
