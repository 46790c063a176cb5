/*
 * Shows the icon and amount of one currency. SetMoneyType chooses it and draws the first amount;
 * after that each MoneyChanged message reads the amount again from MoneyManager.
 */
using ConfigData;
using Engine.Drawing;
using Engine.UI;

namespace GamePlay.Panel.Top;

/// <summary>How much the player has of one currency.</summary>
public sealed class UITopMoneyItem : UIItemBase
{
    Text txtMoney = null!;
    Image imgMoney = null!;
    int moneyType;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.MoneyChanged] = OnMoneyChanged };

    public override void Awake()
    {
        txtMoney = MComponent.GetComp<Text>("txtMoney")!;
        imgMoney = MComponent.GetComp<Image>("imgMoney")!;
    }

    public void SetMoneyType(int moneyType, bool isLobby)
    {
        this.moneyType = moneyType;
        // The sprite is set by a callback once loaded; a currency without a configured icon keeps
        // the present picture.
        if (MoneyConfig.Get(moneyType)?.Icon is { } icon) ResourceManager.Instance.LoadAsset<Sprite>(icon, sprite => imgMoney.Sprite = sprite);
        Refresh();
    }

    public override void Refresh() => txtMoney.Content = FrameUtils.FormatNumber(MoneyManager.Instance.GetMoneyNum(moneyType));

    void OnMoneyChanged(object[] args)
    {
        // Zero means that no currency has been chosen yet, so there is nothing to show.
        if (moneyType != 0) Refresh();
    }
}
