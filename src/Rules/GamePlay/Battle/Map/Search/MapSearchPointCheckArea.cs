namespace GamePlay.Battle;

/// <summary>Where one stands to search a search point.</summary>
public sealed class MapSearchPointCheckArea : MapSearchArea
{
    public MapSearchPoint searchPoint = null!;

    public override SearchPointBase Point => searchPoint;

    /// <summary>Somebody is here.</summary>
    public bool IsStaying => isStaying;

    protected override (EQuality, float) Next => (searchPoint.ItemQuality, searchPoint.GetMaxBarTime());

    protected override void OnCreated()
    {
        base.OnCreated();
        searchPoint.SetArea(this);
    }

    protected override void OnCheckEnter(int unitId)
    {
        base.OnCheckEnter(unitId);
        searchPoint.SetAnimActive(false);
        // An empty one can't be searched any further.
        searchPoint.IsProgressSearched |= searchPoint.IsFinish;
    }

    protected override void StartStayInCheck()
    {
        base.StartStayInCheck();
        searchPoint.IsProgressSearched = true;
        searchPoint.SetAnimActive(false);
        // Who waits for this is the player's magnifier: what opponents search doesn't use it up.
        if (player is { isMainPlayer: true } && !searchPoint.IsSpeedUpFromDrop) MessageCenter.Broadcast(MessageConst.StartSearchPointBar, [searchPoint]);
    }

    protected override void StopStayInCheck()
    {
        base.StopStayInCheck();
        searchPoint.SetAnimActive(true);
    }

    protected override void Give(PlayerCharState hero) => searchPoint.GetItem(hero);
}
