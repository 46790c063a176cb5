using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Sells the cards for a game without adverts where a video is asked for.</summary>
public class UINoAdCardPanel : UIPanelBase
{
    [Child] UIVipCardItem avoidAd = null!;
    [Child] UIAvoidAdGroup avoidAdGroup = null!;

    public override string PrefabPath => "Battle/NoAd/UINoAdCardPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 14000;
    public override bool HoldsBattle => true;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.CardChange] = OnCardChange };

    public override void OnOpen(object[] args) => UIAvoidAdGroup.RefreshAvoidShow(avoidAd, avoidAdGroup);

    /// <summary>Whatever asked for the video may have closed before.</summary>
    public override void OnClose()
    {
        if (BattleManager.Instance is { inBattle: true } battle) battle.ResumeUnlessHeld();
    }

    protected virtual void OnCardChange(object[] args) => UIAvoidAdGroup.RefreshAvoidShow(avoidAd, avoidAdGroup);
}
