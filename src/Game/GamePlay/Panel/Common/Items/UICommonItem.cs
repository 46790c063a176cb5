using ConfigData;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>A cell with something that the player owns or gets: frame by quality, icon, amount.</summary>
public sealed class UICommonItem : UIItemBase
{
    /// <summary>The width for which the cell's effects are made.</summary>
    const float DesignWidth = 130;

    public enum CornerType { Exchange, Detail }

    [Child] UIImageItem img_icon = null!, img_quality = null!;
    [Child] UINumText txt_num = null!;
    [Child] SceneObject? go_got = null;
    [Child] SceneObject goSelect = null!;
    [Child("goEffectUp")] SceneObject trans_effectUpRoot = null!;
    [Child] MButton btnItem = null!, btnExchange = null!, btnDetail = null!;
    MoneyConfig.Data? config;
    bool openDetail = true, canJump = true;
    int _index;
    Action<int, MoneyData?>? CallBack;
    Action? _exchangeCallBack;

    public MoneyData? Money { get; private set; }

    /// <summary>Where something that becomes part of this cell should fly.</summary>
    public UIRect IconRect => img_icon.RectTrans;

    /// <summary>Shows all that something brings, each in a cell.</summary>
    public static void Show(UIItemGroupLogic<UICommonItem> group, IEnumerable<MoneyData> rewards)
    {
        group.ClearAllItem();
        foreach (MoneyData reward in rewards) group.AddItem().Show(reward);
    }

    public override void Awake()
    {
        BindClick(btnItem, OnClick);
        BindClick(btnExchange, OnClickCorner);
        BindClick(btnDetail, OnClickCorner);
        go_got?.SetActive(false);
        ScaleEffects();
    }

    /// <param name="data">What is shown, and how much of it.</param>
    /// <param name="openDetail">A touch explains the thing.</param>
    /// <param name="showNum">The amount shows.</param>
    /// <param name="got">The player has it already.</param>
    /// <param name="canJump">The explanation may lead to where the thing can be had.</param>
    public void Show(MoneyData data, bool openDetail = true, bool showNum = true, bool got = false, bool canJump = true)
    {
        ScaleEffects();
        // Parts of a pet that the player has turn into something else for him, and show as that.
        int id = PetManager.SoulIfSpare(data.id);
        if (id != data.id) data = new(id, data.num);
        (Money, this.openDetail, this.canJump) = (data, openDetail, canJump);
        txt_num.SetNum(data.num, "x{0}");
        txt_num.SetActive(showNum && !got);
        go_got?.SetActive(got);
        config = MoneyConfig.Get(data.id);
        if (config == null)
        {
            SetActive(false);
            DLog.LogError($"UICommonItem 找不到道具配置 id[{data.id}]");
            return;
        }
        img_icon.SetImage(config.Icon, false);
        if (Constants.QUALITY_BG_DIC.TryGetValue(config.Quality, out string? frame)) img_quality.SetImage(frame, false);
        else DLog.LogError($"UICommonItem 品质底图缺失 Quality[{config.Quality}] itemId[{data.id}]");
        ShowQualityEffect();
        SetActive(true);
        btnExchange.Owner.SetActive(false);
        btnDetail.Owner.SetActive(false);
        goSelect.SetActive(false);
    }

    public void ChangeNum(int num, float duration) => txt_num.ChangeNum(num, duration);

    /// <summary>Shows a small button in the corner. Call it once the cell shows its thing, which hides the buttons.</summary>
    public void SetCorner(Action callBack, CornerType type)
    {
        _exchangeCallBack = callBack;
        btnExchange.Owner.SetActive(type == CornerType.Exchange);
        btnDetail.Owner.SetActive(type == CornerType.Detail);
    }

    public void OnClickCorner()
    {
        if (Money != null) _exchangeCallBack?.Invoke();
    }

    public void SetCallBack(int index, Action<int, MoneyData?> callBack) => (_index, CallBack) = (index, callBack);

    public void SetSelect(bool select) => goSelect.SetActive(select);

    public void SetGray(bool isGray) => btnItem.UpdateGray(isGray);

    public void SetInteractable(bool interactable)
    {
        btnItem.Allow(interactable);
        if (Money != null) ShowQualityEffect();
    }

    public void OnClick()
    {
        if (Money != null && openDetail) UIMoneyInfo.Show(Money.id, canJump && !BattleManager.Instance.inBattle);
        CallBack?.Invoke(_index, Money);
    }

    void ScaleEffects() => trans_effectUpRoot.LocalScale = new(RectTrans.Width / DesignWidth);

    void ShowQualityEffect() => QualityEffect.Show(trans_effectUpRoot, Constants.QUALITY_MONEY_EFF_DIC, config?.Quality ?? EQuality.S);
}
