using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A button with a price in something of the game.</summary>
public sealed class UIPriceItem : UIItemBase
{
    [Child] UIImageItem imgCost = null!;
    [Child] Text txtCost = null!;
    [Child] Text? txtTimes = null;

    public void Show(int moneyId, string price)
    {
        imgCost.SetImage(MoneyConfig.Get(moneyId)!.Icon, false);
        txtCost.Content = price;
    }

    public void Show(int moneyId, int price) => Show(moneyId, FrameUtils.FormatNumber(price));

    /// <summary>Says how many the price buys.</summary>
    public void ShowTimes(int count)
    {
        if (txtTimes != null) txtTimes.Content = $"{count}x";
    }
}
