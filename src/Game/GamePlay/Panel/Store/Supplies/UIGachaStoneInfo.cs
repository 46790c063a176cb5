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
        foreach (GachaInfoData.Data line in LinesOf((int)args[0])) Content.AddItem().SetData(line, index++);
    }

    public override void OnClose() { }

    internal static IEnumerable<GachaInfoData.Data> LinesOf(int type) => ShopManager.GetGachaInfoData(type).OrderBy(static line => line.Id);
}

/// <summary>What a draw can give, and how likely.</summary>
public sealed class UIGachaStoneItem : UIItemBase
{
    [Child] SceneObject bg1 = null!, bg2 = null!;
    [Child] UIImageItem img_icon = null!;
    [Child] Text txt_name = null!, txt_ratio = null!;

    public void SetData(GachaInfoData.Data config, int index)
    {
        bg1.SetActive(index % 2 == 0);
        bg2.SetActive(index % 2 == 1);
        MoneyConfig.Data? money = config.Money.x > 0 ? MoneyConfig.Get(PetManager.WhatFor(config.Money.x)) : null;
        img_icon.SetImage(money?.Icon ?? config.Icon, false);
        txt_name.Content = Utils.GetLanguage(money?.Name ?? config.Name ?? "") + Utils.GetLanguage(config.NameArgs ?? "");
        txt_ratio.Content = config.Ratio ?? "";
        txt_name.Color = txt_ratio.Color = ColorOf(config.Quality);
    }

    internal static Color ColorOf(EQuality quality) => Color.TryParse(Quality.Get(quality)?.LearnColor ?? "", out Color color) ? color : new(1, 1, 1);
}
