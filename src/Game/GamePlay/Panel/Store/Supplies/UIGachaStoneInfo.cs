using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The odds of a box. Opened with the number of the draw to which its lines belong.</summary>
public class UIGachaStoneInfo : UIPanelBase
{
    [Child] UIItemGroupLogic<UIGachaStoneItem> Content = null!;

    public override string PrefabPath => "GachaInfo/UIGachaStoneInfo";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void OnOpen(object[] args)
    {
        Content.ClearAllItem();
        int index = 0;
        foreach (IGrouping<string, GachaInfoData.Data> same in LinesOf((int)args[0]).GroupBy(UIGachaStoneItem.NameOf))
            Content.AddItem().SetData(same.First(), SumUp(same), index++);
    }

    public override void OnClose() { }

    internal static IEnumerable<GachaInfoData.Data> LinesOf(int type) => ShopManager.GetGachaInfoData(type).OrderBy(static line => line.Id);

    /// <summary>Parts of several pets may have become the same thing, which then comes as often as all of them.</summary>
    static string SumUp(IEnumerable<GachaInfoData.Data> lines) =>
        string.Create(CultureInfo.InvariantCulture, $"{lines.Sum(static line => decimal.Parse(line.Ratio!.TrimEnd('%'), CultureInfo.InvariantCulture))}%");
}

/// <summary>What a draw can give, and how likely.</summary>
public sealed class UIGachaStoneItem : UIItemBase
{
    [Child] SceneObject bg1 = null!, bg2 = null!;
    [Child] UIImageItem img_icon = null!;
    [Child] Text txt_name = null!, txt_ratio = null!;

    public static string NameOf(GachaInfoData.Data config) =>
        Utils.GetLanguage(MoneyOf(config)?.Name ?? config.Name ?? "") + Utils.GetLanguage(config.NameArgs ?? "");

    static MoneyConfig.Data? MoneyOf(GachaInfoData.Data config) => config.Money.x > 0 ? MoneyConfig.Get(PetManager.SoulIfSpare(config.Money.x)) : null;

    public void SetData(GachaInfoData.Data config, string ratio, int index)
    {
        bg1.SetActive(index % 2 == 0);
        bg2.SetActive(index % 2 == 1);
        img_icon.SetImage(MoneyOf(config)?.Icon ?? config.Icon, false);
        txt_name.Content = NameOf(config);
        txt_ratio.Content = ExcelUtils.Figure(ratio);
        txt_name.Color = txt_ratio.Color = ColorOf(config.Quality);
    }

    internal static Color ColorOf(EQuality quality) => Color.TryParse(Quality.Get(quality)?.LearnColor ?? "", out Color color) ? color : new(1, 1, 1);
}
