/*
 * Lets the player pay to turn a stone into a random other one from its pool. A click checks the
 * quality and the pool, MoneyManager.Pay then calls Wash, and Wash draws the target, has
 * StoneManager make the change and starts the reel. The field stone stays on the old stone until
 * the reel ends, when ShowStone moves it to the target and the buttons return.
 */
using ConfigData;
using Engine.Animation;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>
/// Turns a stone into another of its slot and quality. Opened with its id. What comes out is the player's as soon as he has paid:
/// the reel only tells him, whether he waits for it or not.
/// </summary>
public sealed class UIStoneWash : UIPanelBase
{
    /// <summary>The share of the roll after which it is seen to come to its end.</summary>
    const float timeDelta = 0.9f;

    [Child] Text txt_num = null!, txt_default = null!, txt_default1 = null!, txt_default2 = null!;
    [Child] UIImageItem img_icon = null!;
    [Child] UIStoneItem stoneItem = null!;
    [Child] SceneObject go_btnWash = null!, go_btnCost = null!, go_eff1 = null!;
    [Child] MButton btn_bg = null!, btn_wash = null!, btn_cost = null!, btn_tips = null!;
    [Child] Animator ani_eff2 = null!, anim_eff3 = null!;
    [Child] GemAttributeScroller attributeScroller = null!;
    Stone.Data stone = null!;

    static StoneManager Stones => StoneManager.Instance;

    int Cost => Quality.Get(stone.Quality)!.StoneWashCost;

    public override string PrefabPath => "UIStone/UIStoneWash";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    /// <summary>
    /// Follows the stone shown at the moment, so after a finished roll it asks for the new one.
    /// </summary>
    public override bool IsOutdated => Stones.GetStoneData(stone.Id) == null;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.MoneyChanged] = OnMoneyChanged };

    public override void Awake()
    {
        BindClick(btn_wash, OnStoneWashBtnClick);
        BindClick(btn_cost, static () => UIMoneyInfo.Show(Constants.STONE_WASH_MONEY_TYPE));
        // The id is read at the click, so after a roll the list opens for the new stone.
        BindClick(btn_tips, () => OpenPanel<UIStoneWashProperty>(stone.Id));
    }

    public override void OnOpen(object[] args)
    {
        // Must come first: the pool, the texts and the cost below all read the field that it sets.
        ShowStone(StoneManager.GetStoneConfig((int)args[0])!);
        List<Stone.Data> pool = StoneManager.GetWashStones(stone, addSelf: true);
        // IndexOf gives -1 when the stone isn't in the pool; the first entry then stands in as its
        // place.
        int own = Math.Max(0, pool.IndexOf(stone));
        UIStoneDetail.Describe(stone, txt_default);
        // The lines beside the stone are its neighbours, with the pool taken as a ring. In a pool
        // of 4 with the stone at 0 they are 1 and 3; in a pool of 1 both are the stone itself.
        UIStoneDetail.Describe(pool[(own + 1) % pool.Count], txt_default1);
        UIStoneDetail.Describe(pool[(own + pool.Count - 1) % pool.Count], txt_default2);
        // The handler ignores its arguments, so those of the opening can be passed on.
        OnMoneyChanged(args);
        go_eff1.SetActive(false);
        ani_eff2.Play("idle");
        anim_eff3.Play("idle");
    }

    public override void OnClose() { }

    void OnStoneWashBtnClick()
    {
        List<Stone.Data> entries = StoneManager.GetWashStones(stone, addSelf: false);
        // Stones below Quality5 and stones with nothing else in their pool are turned away before
        // any money is asked for.
        if (stone.Quality < EQuality.Quality5 || entries.Count == 0)
        {
            UITip.Show(Utils.GetLanguage("UIStoneWashScript1"));
            return;
        }
        string name = StoneManager.GetStoneName(stone);
        // Wash runs only as the callback of the payment. It draws from the list that was checked
        // above, so there is at least one entry.
        if (!MoneyManager.Pay(() => new(Constants.STONE_WASH_MONEY_TYPE, Cost), name, ItemTransactionPlacement.stone_wash, () => Wash(entries)))
            UITip.NoEnoughMoney(Constants.STONE_WASH_MONEY_TYPE, true);
    }

    void Wash(List<Stone.Data> entries)
    {
        ClosePanel<UIStoneDetail>();
        Stone.Data target = entries[Dice.Play.Int(0, entries.Count)];
        DLog.Log("宝石洗炼目标属性: " + ExcelUtils.GetFormatDesc(target));
        // The held stone is looked up by the old id, so this has to run while the field still
        // names the old stone. It also has to run before the reel ends, because ShowStone then
        // looks up the target among the player's stones.
        Stones.WashStone(Stones.GetStoneData(stone.Id)!, target);
        Roll(entries, target);
    }

    void Roll(List<Stone.Data> entries, Stone.Data target)
    {
        foreach (Text line in (Text[])[txt_default, txt_default1, txt_default2]) line.Owner.SetActive(false);
        // With the buttons gone and the background dead, the player can't start a second wash or
        // leave by the background while the reel turns.
        ShowButtons(false);
        go_eff1.SetActive(true);
        ani_eff2.Play("run");
        // The target is already settled; the reel gets it only so that it can stop there.
        attributeScroller.StartScrolling(entries, target, () => OnScrollingComplete(target));
        // Ends the glow a little before the reel is due to stop: 2 seconds of scrolling and 1 of
        // slowing down give 2.7 seconds.
        StartSingleTimer((attributeScroller.scrollTime + attributeScroller.slowDownTime) * timeDelta, () =>
        {
            go_eff1.SetActive(false);
            ani_eff2.Play("stop");
        });
    }

    void OnScrollingComplete(Stone.Data target)
    {
        DLog.LogFormat("宝石洗炼完成！获得属性: {0},{1}", ExcelUtils.GetFormatDesc(target), target.Id);
        ShowStone(target);
        ShowButtons(true);
        anim_eff3.Play("run");
    }

    /// <summary>
    /// Needs a stone that the player holds, since the item is filled from his own data and not from
    /// the config.
    /// </summary>
    void ShowStone(Stone.Data stone)
    {
        this.stone = stone;
        stoneItem.SetData(Stones.GetStoneData(stone.Id)!, isOwn: true);
    }

    void ShowButtons(bool areShown)
    {
        go_btnWash.SetActive(areShown);
        go_btnCost.SetActive(areShown);
        btn_bg.Interactable = areShown;
    }

    void OnMoneyChanged(object[] args)
    {
        txt_num.Content = $"{FrameUtils.FormatHeld(MoneyManager.Instance.GetMoneyNum(Constants.STONE_WASH_MONEY_TYPE))}/{FrameUtils.FormatNumber(Cost)}";
        img_icon.SetImage(MoneyConfig.Get(Constants.STONE_WASH_MONEY_TYPE)!.Icon, true);
    }
}
