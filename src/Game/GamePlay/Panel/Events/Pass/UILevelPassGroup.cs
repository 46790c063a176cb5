using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The track of a fund, which has a free pass and sells two more.</summary>
public class UILevelPassGroup : UIPassGroup
{
    [Child] SceneObject goP2Unpurchased = null!, goP2Purchased = null!;
    [Child] MButton goBtnBuy2 = null!;
    [Child] Text txt_pass3Money = null!;

    protected override PassOffer[] Offers => [.. base.Offers, new(goBtnBuy2, txt_pass3Money, goP2Unpurchased, goP2Purchased)];

    protected override UIItemBase MakeRow(UISuperGridLogic grid, int index)
    {
        UILevelPassItem row = grid.GetItem<UILevelPassItem>("UILevelPassItem");
        row.Show(lps[index], index, target, lps.Count, passIds);
        return row;
    }
}
