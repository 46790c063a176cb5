namespace GamePlay.Battle;

/// <summary>Where one stands still to go through a portal.</summary>
public sealed class MapPortalEnterArea : MapTriggerCheck
{
    public MapBlockPortal portal = null!;

    public override MapTriggerType TriggerType => MapTriggerType.Portal;

    protected override void OnCheckEnter(int unitId)
    {
        base.OnCheckEnter(unitId);
        noMoveTrigger = true;
    }

    protected override void OnCheckStay(float deltaTime)
    {
        base.OnCheckStay(deltaTime);
        if (portal.NoTrigger) return;
        curBarTime += deltaTime;
        player!.ShowSearchBar(Constants.PORTAL_BAR_QUALITY, curBarTime / Constants.PORTAL_BAR_TIME);
        if (curBarTime < Constants.PORTAL_BAR_TIME) return;
        player.HideSearchBar();
        portal.NoTrigger = portal.link.NoTrigger = true;
        battleManager.units.SetActiveAreaIndex(portal.link.areaIndex);
        player.EnterPortal(portal.GetLinkPos());
    }

    protected override void OnCheckExit(int unitId)
    {
        base.OnCheckExit(unitId);
        portal.NoTrigger = false;
    }
}
