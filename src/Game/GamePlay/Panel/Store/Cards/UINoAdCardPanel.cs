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

    public override void OnClose() { }

    protected virtual void OnCardChange(object[] args) => UIAvoidAdGroup.RefreshAvoidShow(avoidAd, avoidAdGroup);
}
