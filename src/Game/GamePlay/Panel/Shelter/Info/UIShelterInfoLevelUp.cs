using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>What a room's next level takes.</summary>
public sealed class UIShelterInfoLevelUp : UIItemBase
{
    [Child] UIItemGroupLogic<UIMoneyItem> goMoneyGroup = null!;
    [Child] SceneObject goCostTime = null!;
    [Child] Text txtCostTime = null!, txtLock = null!;
    [Child] MButton btnUpgrade = null!, btnLock = null!;
    int id;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.MoneyChanged] = OnChange, [MessageConst.UIPlayerLvUp] = OnChange };

    static ShelterManager Manager => ShelterManager.Instance;

    public override void Awake()
    {
        BindClick(btnUpgrade, OnClickUpgrade);
        BindClick(btnLock, () => CanPay());
    }

    public void SetData(int id)
    {
        this.id = id;
        int seconds = Manager.GetShelterUpgradeNeedTime(id);
        goCostTime.SetActive(seconds > 0);
        txtCostTime.Content = Utils.FormatTime(seconds);
        List<MoneyData> price = Manager.GetShelterUpgradeNeedMoney(id);
        goMoneyGroup.ClearAllItem();
        foreach (MoneyData money in price) goMoneyGroup.AddItem().SetData(money, false);
        bool hasLevel = Manager.CanUpgradeByPlayerLv(id), canRise = hasLevel && MoneyManager.Instance.CheckMoney(price);
        btnUpgrade.Owner.SetActive(canRise);
        btnLock.Owner.SetActive(!canRise);
        if (hasLevel) Utils.SetLang(txtLock, "UIRelicsTalentInfo1");
        else Utils.SetLang(txtLock, "Z_Unlocks", ShelterUnlock.RequireLv(id, Manager.GetShelterLv(id)).ToString(CultureInfo.InvariantCulture));
    }

    public UIRect GetRectBtnUpgrade() => btnUpgrade.Rect;

    /// <summary>What was missing may have come.</summary>
    void OnChange(object[] args)
    {
        if (activeSelf) SetData(id);
    }

    void OnClickUpgrade()
    {
        if (!CanPay()) return;
        Manager.ShelterUpgradeStart(id);
        if (Manager.HasShelterUpgradeWaitTime(id)) ClosePanel<UIShelterInfo>();
    }

    /// <summary>Tells the player what is missing.</summary>
    bool CanPay()
    {
        if (!Manager.CanUpgradeByPlayerLv(id))
        {
            UITip.Show(Utils.GetLanguage("UIShelterInfoScript1"));
            return false;
        }
        if (Manager.GetShelterUpgradeNeedMoney(id).Find(static money => !MoneyManager.Instance.CheckMoney(money.id, money.num)) is not { } missing) return true;
        UITip.NoEnoughMoney(missing.id, true);
        return false;
    }
}
