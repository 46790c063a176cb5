/*
 * Fills a cell with a currency's icon and a held/needed text that changes only when SetData runs
 * again; a touch opens the currency's info.
 */
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A cost in little room: held and needed.</summary>
public sealed class UICostBoxItem : UIItemBase
{
    [Child] UIImageItem imgMoney = null!;
    [Child] Text txtMoney = null!;
    int moneyId;

    public override void Awake()
    {
        uiObj!.Get<MButton>()!.Clicked = OnClickItem;
    }

    public void SetData(int moneyId, int needNum)
    {
        this.moneyId = moneyId;
        imgMoney.SetImage(MoneyConfig.Get(moneyId)!.Icon, true);
        int held = MoneyManager.Instance.GetMoneyNum(moneyId);
        string shown = FrameUtils.FormatHeld(held);
        // With 10 needed, 9 held turns red and 10 doesn't.
        if (held < needNum) shown = $"<color=#FF0000>{shown}</color>";
        txtMoney.Content = $"{shown}/{FrameUtils.FormatNumber(needNum)}";
    }

    public void OnClickItem()
    {
        // The id is 0 until SetData gives one.
        if (moneyId != 0) UIMoneyInfo.Show(moneyId);
    }
}
