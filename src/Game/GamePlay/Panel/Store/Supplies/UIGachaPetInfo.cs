using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The odds of a pet's summon.</summary>
public sealed class UIGachaPetSummonInfo : UIGachaStoneInfo
{
    public override string PrefabPath => "GachaInfo/UIGachaPetSummonInfo";
}

/// <summary>The odds of the pets' lottery, with what it gives.</summary>
public sealed class UIGachaPetLotteryInfo : UIPanelBase
{
    [Child] UIItemGroupLogic<UIGachaPetLotteryItem> Content = null!;

    public override string PrefabPath => "GachaInfo/UIGachaPetLotteryInfo";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void OnOpen(object[] args)
    {
        Content.ClearAllItem();
        foreach (GachaInfoData.Data line in UIGachaStoneInfo.LinesOf((int)args[0])) Content.AddItem().SetData(line);
    }

    public override void OnClose() { }
}

/// <summary>A thing that the lottery can give, and how likely.</summary>
public sealed class UIGachaPetLotteryItem : UIItemBase
{
    [Child] UICommonItem moneyItem = null!;
    [Child] Text txt_ratio = null!;

    public void SetData(GachaInfoData.Data config)
    {
        moneyItem.Show(new(config.Money));
        txt_ratio.Content = ExcelUtils.Figure(config.Ratio);
        txt_ratio.Color = UIGachaStoneItem.ColorOf(config.Quality);
    }
}
