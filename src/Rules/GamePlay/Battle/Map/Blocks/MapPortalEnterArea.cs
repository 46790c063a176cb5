namespace GamePlay.Battle;

/// <summary>Where one stands still to go through a portal.</summary>
public sealed class MapPortalEnterArea : MapTriggerCheck
{
    public MapBlockPortal portal = null!;

    public override MapTriggerType TriggerType => MapTriggerType.Portal;

    /// <summary>The portal doesn't take the hero: he has just come out of it.</summary>
    public override bool IsFinish => portal.NoTrigger;

    protected override void OnCheckEnter(int unitId)
    {
        base.OnCheckEnter(unitId);
        noMoveTrigger = true;
    }

    protected override void OnCheckStay(float deltaTime)
    {
        base.OnCheckStay(deltaTime);
        curBarTime += deltaTime;
        ShowBar(Constants.PORTAL_BAR_QUALITY, curBarTime / Constants.PORTAL_BAR_TIME);
        if (curBarTime < Constants.PORTAL_BAR_TIME) return;
        player!.HideSearchBar();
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
