/*
 * Shows one cost as name, icon, quality and needed against held amounts, leaving out the parts its
 * template lacks. Show rebuilds a whole group with one cell for each entry of the price. SetData
 * fills a cell and remembers the cost, so that a MoneyChanged message can fill it again with the
 * new held amount.
 */
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A cost: what is needed, and how much of it the player has. Each part may be missing in a template.</summary>
public sealed class UIMoneyItem : UIItemBase
{
    [Child] Text? txtName = null, txtNum = null;
    [Child] UIImageItem? imgIcon = null, img_quality = null;
    [Child] MButton? btnSelf = null;
    MoneyData? data;
    MoneyConfig.Data config = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.MoneyChanged] = OnMoneyChanged };

    /// <summary>Shows all that something costs. What is free takes no room.</summary>
    public static void Show(UIItemGroupLogic<UIMoneyItem> group, List<MoneyData> price)
    {
        // Cells of an earlier price would otherwise stay beside the new ones.
        group.ClearAllItem();
        group.SetActive(price.Count > 0);
        foreach (MoneyData cost in price) group.AddItem().SetData(cost, true);
    }

    public override void Awake()
    {
        BindClick(btnSelf, OnSelfBtnClick);
    }

    public void SetData(MoneyData data, bool isNativeSize)
    {
        this.data = data;
        config = MoneyConfig.Get(data.id)!;
        int held = MoneyManager.Instance.GetMoneyNum(data.id);
        if (txtName != null) txtName.Content = Utils.GetLanguage(config.Name!);
        if (txtNum != null)
        {
            // Compares the raw numbers, before formatting; holding exactly what is needed counts
            // as enough.
            string key = held < data.num ? "UIMoneyItemScript2" : "UIMoneyItemScript1";
            txtNum.Content = Utils.FormatLanguage(key, FrameUtils.FormatNumber(data.num), FrameUtils.FormatHeld(held));
        }
        img_quality?.SetImage(Constants.QUALITY_BG_DIC.GetValueOrDefault(config.Quality), false);
        imgIcon?.SetImage(config.Icon, isNativeSize);
    }

    public void OnSelfBtnClick()
    {
        DLog.Log("点击 " + config.Name);
        UIMoneyInfo.Show(config.Id);
    }

    void OnMoneyChanged(object[] args)
    {
        // There is nothing to refresh until SetData has stored a cost.
        if (data != null) SetData(data, true);
    }
}
