/*
 * Shows an offer with its price and passes a press of the button on to the caller. OnOpen keeps
 * the ExchangeData that OnSure reads, and OnClose drops it, so a press without an offer does
 * nothing.
 */
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Offers something for a price. Whoever offers it takes the price, hands the thing out and closes the panel.</summary>
public sealed class UICommonExchange : UIPanelBase
{
    /// <summary>
    /// Title, icon and description must be given; a cost left out stays 0, and without OnExchange a
    /// press that passes the money check has no effect.
    /// </summary>
    public sealed class ExchangeData
    {
        public required string Title { get; init; }
        public required string Icon { get; init; }
        public required string Description { get; init; }
        public int CostId { get; init; }
        public int CostNum { get; init; }
        public Action? OnExchange { get; init; }
    }

    [Child] UIMoneyItem MoneyItem = null!;
    [Child] UIImageItem imgIcon = null!;
    [Child] MButton btnSure = null!;
    [Child] Text txt_tittle = null!, txtDesc = null!;
    ExchangeData? data;

    public override string PrefabPath => "Common/UICommonExchange";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake()
    {
        BindClick(btnSure, OnSure);
    }

    public override void OnOpen(object[] args)
    {
        data = (ExchangeData)args[0];
        txt_tittle.Content = data.Title;
        txtDesc.Content = data.Description;
        imgIcon.SetImage(data.Icon, true);
        MoneyItem.SetData(new(data.CostId, data.CostNum), true);
    }

    public override void OnClose() => data = null;

    void OnSure()
    {
        if (data == null) return;
        // Checked at the press, not on opening, so money gained or spent meanwhile counts.
        if (MoneyManager.Instance.CheckMoney(data.CostId, data.CostNum)) data.OnExchange?.Invoke();
        else UITip.NoEnoughMoney(data.CostId, true);
    }
}
