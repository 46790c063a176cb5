namespace GamePlay.Panel;

/// <summary>All cards with privileges.</summary>
public sealed class UINoAds : UIPanelBase
{
    UITop goTop = null!;
    UIVipCardEveryDay every = null!;
    UISupremeCardItem supreme = null!;
    UIVipCardItem noAds = null!;
    UIAvoidAdGroup AvoidAdItemGroup = null!;

    public override string PrefabPath => "UIVipCard/UINoAds";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.CardChange] = OnCardChange, [MessageConst.ChangeLanguage] = OnOpen };

    public override void Awake()
    {
        goTop = BindItem<UITop>("goTop")!;
        every = BindItem<UIVipCardEveryDay>("every")!;
        supreme = BindItem<UISupremeCardItem>("supreme")!;
        noAds = BindItem<UIVipCardItem>("noAds")!;
        AvoidAdItemGroup = BindItem<UIAvoidAdGroup>("AvoidAdItemGroup")!;
    }

    public override void OnOpen(object[] args)
    {
        goTop.Init([MoneyType.Gem, MoneyType.Gold], false);
        every.Init();
        supreme.Init();
        UIAvoidAdGroup.RefreshAvoidShow(noAds, AvoidAdItemGroup);
    }

    public override void Update(float elapseSeconds) => every.Update(elapseSeconds);

    public override void OnClose() { }

    void OnCardChange(object[] args) => UIAvoidAdGroup.RefreshAvoidShow(noAds, AvoidAdItemGroup);
}
