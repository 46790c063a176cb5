namespace GamePlay.Panel;

/// <summary>All cards with privileges.</summary>
public sealed class UINoAds : UIPanelBase
{
    [Child] UITop goTop = null!;
    [Child] UIVipCardEveryDay every = null!;
    [Child] UISupremeCardItem supreme = null!;
    [Child] UIVipCardItem noAds = null!;
    [Child] UIAvoidAdGroup AvoidAdItemGroup = null!;

    public override string PrefabPath => "UIVipCard/UINoAds";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.CardChange] = OnCardChange, [MessageConst.ChangeLanguage] = OnOpen };

    public override void OnOpen(object[] args)
    {
        goTop.Init([MoneyType.Gem, MoneyType.Gold]);
        every.Init();
        supreme.Init();
        UIAvoidAdGroup.RefreshAvoidShow(noAds, AvoidAdItemGroup);
    }

    public override void Update(float elapseSeconds) => every.Update(elapseSeconds);

    public override void OnClose() { }

    void OnCardChange(object[] args) => UIAvoidAdGroup.RefreshAvoidShow(noAds, AvoidAdItemGroup);
}
