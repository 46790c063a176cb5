/*
 * Looks up the MoneyConfig row for an id and fills the panel from it: icon, name, description,
 * amount held and ways to get more. Show packs the id and the jump switch into OpenData; OnOpen
 * unpacks them and keeps the id in a field for ShowCount. While the panel is open, a MoneyChanged
 * message runs ShowCount alone, so the amount follows the player's money and the list of ways
 * stays as built.
 */
using System.Globalization;
using ConfigData;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Explains a currency or item.</summary>
public sealed class UIMoneyInfo : UIPanelBase
{
    [Child] Text txt_name = null!, txt_num = null!, txt_desc = null!;
    [Child] UIImageItem img_icon = null!;
    [Child] SceneObject go_num = null!, goAmount = null!;
    [Child] UIItemGroupLogic<UIObtainItem> trans_obtain = null!;
    [Child] MButton btn_close = null!;
    int id;

    public override string PrefabPath => "Common/UIMoneyInfo";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 16000;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.MoneyChanged] = _ => ShowCount() };

    /// <param name="moneyId">What to explain.</param>
    /// <param name="canJump">The ways to get it lead there.</param>
    public static void Show(int moneyId, bool canJump = true) => UIManager.Instance.OpenPanel<UIMoneyInfo>(new OpenData(moneyId, canJump));

    /// <summary>Tells what the player lacks, and where to find it.</summary>
    public static void ShowMissing(int moneyId)
    {
        UITopTip.NoEnoughMoney(moneyId);
        Show(moneyId);
    }

    public override void Awake() => BindClick(btn_close, CloseSelfPanel);

    public override void OnOpen(object[] args)
    {
        AudioMgr.Instance.PlaySound("ui_tips");
        (id, bool canJump) = (OpenData)args[0];
        // An id without a row closes the panel before anything is filled in.
        if (MoneyConfig.Get(id) is not { } row)
        {
            CloseSelfPanel();
            return;
        }
        img_icon.SetImage(row.Icon, true);
        txt_name.Content = Utils.GetLanguage(row.Name!);
        txt_desc.Content = ExcelUtils.GetDesc(row);
        ShowCount();
        goAmount.SetActive(row.HideAmount == 0);
        // During a battle the list is empty, so ShowWays hides the group whatever the row holds.
        ShowWays(BattleManager.Instance.inBattle ? [] : row.Obtains, canJump);
    }

    public override void OnClose() { }

    void ShowCount()
    {
        int count = MoneyManager.Instance.GetMoneyNum(id);
        // At 0 the number is hidden, though its text is still set.
        go_num.SetActive(count > 0);
        txt_num.Content = count.ToString(CultureInfo.InvariantCulture);
    }

    void ShowWays(List<ObtainConfig.Data> ways, bool canJump)
    {
        // AddItem only adds, so ways left from an earlier opening would stay.
        trans_obtain.ClearAllItem();
        trans_obtain.SetActive(ways.Count > 0);
        foreach (ObtainConfig.Data way in ways) trans_obtain.AddItem().SetData(way, canJump);
    }

    public readonly record struct OpenData(int id, bool canJump);
}
