using Engine.Tweens;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A piece with what it does, and on the other tab the sockets of its slot. Opened with the piece.</summary>
public class UIEquipDetail : UIPanelBase
{
    const float Swell = 1.3f, SwellTime = 0.25f;

    /// <summary>The height of the window that only tells about the piece.</summary>
    const float InfoHeight = 364;

    static readonly Color Better = new(0.49f, 0.953f, 0.604f), AsGood = new(1, 1, 1), Worse = new(1, 0.45f, 0.45f);

    [Child] Text txtName = null!, txt_lv = null!, txt_atk = null!, txt_worn = null!, txt_dressed = null!, txt_upgrade = null!;
    [Child] UIEquipItem equip_item = null!;
    [Child] UISwitch sw_property = null!;
    [Child("propertyItem1")] UIStoneSlotList sockets = null!;
    [Child] SceneObject window = null!, propertyItem0 = null!, go_tools = null!;
    [Child] UIItemGroupLogic<UIMoneyItem> groupCost = null!, groupQuickCost = null!;
    [Child] MButton btn_dressed = null!, go_lowerQuality = null!, btn_upgrade = null!, btn_quickUpgrade = null!;
    EquipData data = null!;

    public override string PrefabPath => "UIEquip/UIEquipDetail";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override bool IsOutdated => HasTools && !EquipManager.Instance.Owns(data);

    /// <summary>The player may change the piece.</summary>
    protected virtual bool HasTools => true;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.EquipDataChange] = OnEquipDataChange,
        [MessageConst.MoneyChanged] = OnMoneyChanged,
    };

    public override void Awake()
    {
        BindClick(btn_upgrade, OnUpgrade);
        BindClick(btn_quickUpgrade, OnQuickLevelUp);
        BindClick(btn_dressed, OnDressedOrUndressed);
        BindClick(go_lowerQuality, OnMinusQualityBtn);
    }

    public override void OnOpen(object[] args)
    {
        AudioMgr.Instance.PlaySound("ui_tips");
        data = (EquipData)args[0];
        go_tools.SetActive(HasTools);
        sw_property.Owner.SetActive(HasTools);
        if (!HasTools) window.Rect!.Height = InfoHeight;
        sw_property.OnItemSelect = OnTabSelect;
        sw_property.OnSelect(0, true);
        sockets.SetPart(data.Part);
        Refresh();
    }

    public override void OnClose() { }

    void OnTabSelect(int id, bool isDefault)
    {
        if (!isDefault) AudioMgr.Instance.PlaySound("ui_select");
        propertyItem0.SetActive(id == 0);
        sockets.SetActive(id == 1);
    }

    void Refresh()
    {
        equip_item.SetData(data);
        txtName.Content = Utils.GetLanguage(data.Config!.Name!);
        // Pieces of older saves may be above their limit.
        txt_lv.Content = Utils.FormatLanguage("UIEquipDetail6", data.level, Math.Max(data.level, data.MaxLv));
        txt_atk.Content = Utils.FormatLanguage("UIEquipDetailScript1", FrameUtils.FormatNumber(data.Atk));
        // Put on, a piece takes over the level of the one before. Without that a better piece would look worse than one that was raised.
        EquipData worn = data.WhenWorn();
        txt_worn.Owner.SetActive(worn.level > data.level);
        txt_worn.Content = Utils.FormatLanguage("UIEquipDetailWorn", worn.level, FrameUtils.FormatNumber(worn.Atk));
        txt_worn.Color = worn.Atk.CompareTo(EquipManager.Instance.GetEquipDataByDressedPart(data.Part)?.Atk ?? 0) switch { > 0 => Better, 0 => AsGood, _ => Worse };
        if (!HasTools) return;
        bool isFull = data.CheckMaxLv(), isAtTop = data.CheckLevelMaxAndTierMax();
        if (!isAtTop) txt_atk.Content += $" <color=#00FF00>+{FrameUtils.FormatNumber(data.NextStep().Atk - data.Atk)}</color>";
        txt_dressed.Content = Utils.GetLanguage(data.Dressed() ? "UIEquipDetailScript5" : "UIEquipDetailScript6");
        txt_upgrade.Content = Utils.GetLanguage(isFull ? "UIEquipDetail1" : "UIEquip2");
        UIMoneyItem.Show(groupCost, data.GetUpCost());
        UIMoneyItem.Show(groupQuickCost, EquipManager.GetRaiseCost([data]));
        btn_upgrade.Owner.SetActive(!isAtTop);
        btn_upgrade.UpdateGray(!data.CheckTier() && !data.CheckLevelUpByTier());
        btn_quickUpgrade.Owner.SetActive(!isFull);
        btn_quickUpgrade.UpdateGray(!data.CheckLevelUpByTier());
        go_lowerQuality.Owner.SetActive(data.CheckLowerQuality() || data.CheckLowerLevel());
    }

    /// <summary>Buys the next level or, at the top of a tier, more room for levels.</summary>
    void OnUpgrade()
    {
        if (data.CheckMaxLv() ? data.TierUp() : data.LevelUp(true)) Celebrate();
        else UITip.NoEnoughMoney(data.GetUpCost().Find(static cost => !MoneyManager.Instance.CheckMoney(cost.id, cost.num))!.id, true);
    }

    /// <summary>Raises the piece by as many levels as its tier and the purse allow.</summary>
    void OnQuickLevelUp()
    {
        if (EquipManager.RaisePieces([data])) Celebrate();
        else OnUpgrade();
    }

    void Celebrate()
    {
        AudioMgr.Instance.PlaySound("ui_levleFac");
        SceneObject cell = equip_item.ItemObj!.Parent!;
        Tween.Kill(cell);
        Tween.Sequence(cell).Then(Tween.Scale(cell, Swell, SwellTime)).Then(Tween.Scale(cell, 1, SwellTime)).OnComplete(equip_item.ShowLevelUpEff);
    }

    void OnDressedOrUndressed()
    {
        bool isWorn = data.Dressed();
        AudioMgr.Instance.PlaySound(isWorn ? "ui_unequip" : "ui_equip");
        if (isWorn) EquipManager.Instance.UndressedEquip(data.id);
        else EquipManager.Instance.DressedEquip(data.id);
        CloseSelfPanel();
    }

    void OnMinusQualityBtn()
    {
        CloseSelfPanel();
        OpenPanel<UIEquipLowerQuality>(data);
    }

    void OnEquipDataChange(object[] args)
    {
        if (args is [EquipData changed, ..] && changed == data) Refresh();
    }

    void OnMoneyChanged(object[] args) => Refresh();
}

/// <summary>A piece that the player gets or could get. Lies above the rewards among which it is shown.</summary>
public sealed class UIEquipInfo : UIEquipDetail
{
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 16000;
    protected override bool HasTools => false;
}
