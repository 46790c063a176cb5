using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>A window of the publisher's: it lies over everything, at any moment, and a battle stands still behind it.</summary>
public abstract class UIPublisherPanel : UIPanelBase
{
    bool hasPaused;

    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override bool NoPauseOther => true;
    public override bool HoldsBattle => true;

    public override void OnOpen(object[] args)
    {
        hasPaused = BattleManager.Instance is { inBattle: true, IsPause: false };
        if (hasPaused) BattleManager.Instance.Pause();
    }

    public override void OnClose()
    {
        if (hasPaused) BattleManager.Instance.ResumeUnlessHeld();
    }
}
