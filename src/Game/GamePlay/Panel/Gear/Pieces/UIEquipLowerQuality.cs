namespace GamePlay.Panel;

/// <summary>Gives back what went into a piece: its levels, or its steps within a quality.</summary>
public sealed class UIEquipLowerQuality : UIPanelBase
{
    [Child] UISwitch uiTypeSwitch = null!;
    [Child] UIEquipItem item = null!, splitEquipItem = null!;
    [Child] UIItemGroupLogic<UICommonItem> splitItems = null!;
    [Child] SceneObject go_nothing = null!;
    [Child] MButton btn_back = null!, btn_close = null!, btn_lowerQuality = null!;
    EquipData data = null!;
    EquipDownType switchType;

    public override string PrefabPath => "UIEquip/UIEquipLowerQuality";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    public override bool IsOutdated => !EquipManager.Instance.Owns(data);

    public override void Awake()
    {
        BindClick(btn_lowerQuality, OnClickLowerQuality);
        BindClick(btn_back, ClosePanel);
        BindClick(btn_close, ClosePanel);
    }

    public override void OnOpen(object[] args)
    {
        data = (EquipData)args[0];
        item.SetData(data);
        uiTypeSwitch.OnItemSelect = Show;
        uiTypeSwitch.OnSelect((int)(data.CheckLowerLevel() ? EquipDownType.Level : EquipDownType.Quality), true);
    }

    public override void OnClose() { }

    void Show(int type, bool isDefault)
    {
        if (!isDefault) AudioMgr.Instance.PlaySound("ui_select");
        switchType = (EquipDownType)type;
        EquipData after = data.Clone();
        if (switchType == EquipDownType.Level) after.level = after.tier = 1;
        else after.qualityLv = 0;
        splitEquipItem.SetData(after);
        List<MoneyData> refund = Refund();
        UICommonItem.Show(splitItems, refund);
        go_nothing.SetActive(refund.Count == 0);
        btn_lowerQuality.Allow(refund.Count > 0);
    }

    void OnClickLowerQuality()
    {
        List<MoneyData> refund = Refund();
        if (refund.Count == 0) return;
        bool isReset = switchType == EquipDownType.Level;
        if (isReset) data.LowerLevel();
        else data.LowerQuality();
        CloseSelfPanel();
        MoneyManager.Instance.Grant(new() { moneyList = refund }, isReset ? ItemTransactionPlacement.level_down : ItemTransactionPlacement.quality_down);
        if (!isReset) MessageCenter.Announce(MessageConst.EquipLowerQuality);
    }

    List<MoneyData> Refund() => switchType == EquipDownType.Level ? data.GetLevelDownMaterial() : data.GetSplitMaterials();

    void ClosePanel()
    {
        CloseSelfPanel();
        OpenPanel<UIEquipDetail>(data);
    }
}
