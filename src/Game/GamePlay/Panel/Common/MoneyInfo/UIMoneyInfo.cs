using System.Globalization;
using ConfigData;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Explains a currency or item. Opened with its id, perhaps an amount to add to what the player has, and whether ways to get it may be shown.</summary>
public sealed class UIMoneyInfo : UIPanelBase
{
    [Child] Text txt_name = null!, txt_num = null!, txt_desc = null!;
    [Child] UIImageItem img_icon = null!;
    [Child] SceneObject go_num = null!, goAmount = null!;
    UIItemGroupLogic<UIObtainItem> trans_obtain = null!;

    public override string PrefabPath => "Common/UIMoneyInfo";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 16000;

    /// <summary>Tells what the player lacks, and where to find it.</summary>
    public static void ShowMissing(int moneyId)
    {
        UITopTip.NoEnoughMoney(moneyId);
        UIManager.Instance.OpenPanel<UIMoneyInfo>(moneyId);
    }

    public override void Awake()
    {
        trans_obtain = GenItemGroupLogic<UIObtainItem>("trans_obtain")!;
        MComponent.GetComp<MButton>("btn_close", CloseSelfPanel);
    }

    public override void OnOpen(object[] args)
    {
        AudioMgr.Instance.PlaySound("ui_tips");
        int id = (int)args[0];
        if (MoneyConfig.Get(id) is not { } row)
        {
            CloseSelfPanel();
            return;
        }
        img_icon.SetImage(row.Icon, true);
        txt_name.Content = Utils.GetLanguage(row.Name!);
        txt_desc.Content = ExcelUtils.GetDesc(row);
        int count = MoneyManager.Instance.GetMoneyNum(id) + (args is [_, int extra, ..] ? extra : 0);
        go_num.SetActive(count > 0);
        txt_num.Content = count.ToString(CultureInfo.InvariantCulture);
        goAmount.SetActive(row.HideAmount == 0);
        ShowWays(BattleManager.Instance.inBattle ? [] : row.Obtains, args is not [_, _, false, ..]);
    }

    public override void OnClose() { }

    void ShowWays(List<ObtainConfig.Data> ways, bool canJump)
    {
        trans_obtain.ClearAllItem();
        trans_obtain.SetActive(ways.Count > 0);
        foreach (ObtainConfig.Data way in ways) trans_obtain.AddItem().SetData(way, canJump);
    }
}
