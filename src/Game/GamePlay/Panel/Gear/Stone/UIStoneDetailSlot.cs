using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A socket as a row: its stone, or what opens it.</summary>
public sealed class UIStoneDetailSlot : UIItemBase
{
    public int index;

    /// <summary>The empty socket has been pressed. Without an answer it offers the best stone for it.</summary>
    public Action? Filled { get; set; }

    [Child] UIImageItem img_icon = null!;
    [Child] UIStoneItem stoneItem = null!;
    [Child] Text txt_desc = null!, txt_lock = null!, txtSameKind = null!;
    [Child] SceneObject go_lock = null!, go_unlock = null!, goSocketed = null!, goNothing = null!;
    [Child] SceneObject? go_replace = null, go_unlockEff = null, go_sameTypeEff = null;
    [Child] MButton btnUnlock = null!, btn_replace = null!, btnDown = null!, btnFill = null!;
    EEquipPart part;

    /// <summary>The stone in the socket; 0 when it is empty, below that while it is locked.</summary>
    int id;

    /// <summary>The stone that would like to take the place.</summary>
    int replaceId;
    bool isReplace;

    int Price => Constants.STONE_SLOT_UNLOCK_PRICE[index];

    public override void Awake()
    {
        BindClick(btnUnlock, OnUnlock);
        BindClick(btn_replace, OnReplace);
        BindClick(btnDown, OnDown);
        BindClick(btnFill, () => (Filled ?? OfferStone)());
    }

    /// <param name="part">The slot that the socket belongs to.</param>
    /// <param name="newcomer">A stone that may be put in. Of each kind there is only one, so the socket tells what becomes of its own.</param>
    public void SetData(EEquipPart part, Stone.Data? newcomer = null)
    {
        (this.part, id) = (part, StoneManager.Instance.GetStone(part, index));
        Utils.SetLang(txt_lock, "UIStoneDetailSlotScript2", $"{Price}");
        go_lock.SetActive(id < 0);
        go_unlock.SetActive(id >= 0);
        goSocketed.SetActive(id > 0);
        goNothing.SetActive(id == 0);
        if (id > 0)
        {
            Stone.Data stone = StoneManager.GetStoneConfig(id)!;
            stoneItem.SetData(new(id, 1) { isNew = false });
            img_icon.SetImage(Quality.Get(stone.Quality)!.StoneIcon, false);
            UIStoneDetail.Describe(stone, txt_desc);
            txtSameKind.Owner.SetActive(stone.Type == newcomer?.Type);
            Utils.SetLang(txtSameKind, stone.Quality < newcomer?.Quality ? "UIStoneDetailSlotScript3" : "UIStoneDetailSlotScript4");
        }
        SetReplace(false, 0);
        go_unlockEff?.SetActive(false);
        go_sameTypeEff?.SetActive(false);
    }

    /// <summary>Offers the stone's place to another one, or no longer.</summary>
    public void SetReplace(bool replace, int replaceId)
    {
        (isReplace, this.replaceId) = (replace, replaceId);
        go_replace?.SetActive(replace && id >= 0);
    }

    public void SetUnlockEff() => go_unlockEff?.Restart();
    public void ShowSameTypeEff() => go_sameTypeEff?.Restart();

    void OnReplace()
    {
        if (!isReplace || id <= 0) return;
        DLog.LogFormat("{0} replace {1}", replaceId, id);
        StoneManager.Instance.ReplaceStone(replaceId, id, index);
        ClosePanel<UIStoneDetail>();
    }

    void OnDown()
    {
        DLog.LogFormat("down index = {0}", index);
        AudioMgr.Instance.PlaySound("ui_unequip2");
        StoneManager.Instance.DownStone(part, index);
    }

    void OfferStone()
    {
        List<StoneData> stones = StoneManager.FilterStones(StoneManager.Instance.GetUndressedStoneDatas(), part);
        if (StoneManager.SortStones(stones.FindAll(DataExtensions.CanUp), (int)StoneSortType.Quality) is [var best, ..])
        {
            OpenPanel<UIStoneDetail>(best.id);
            return;
        }
        AudioMgr.Instance.PlaySound("ui_error");
        UITip.Show(Utils.GetLanguage(stones.Count == 0 ? "UIEquip4" : "UIStoneDetailScript2"));
    }

    void OnUnlock()
    {
        if (!MoneyManager.Pay(() => StoneManager.Instance.GetStone(part, index) < 0 ? new(MoneyType.Gem, Price) : null,
            Utils.GetLanguage("UIStoneDetailSlotScript1"), ItemTransactionPlacement.stone_slot_unlock, Unlock)) UITip.NoEnoughMoney((int)MoneyType.Gem, true);
    }

    void Unlock()
    {
        StoneManager.Instance.UnlockStoneSlot(part, index);
        AudioMgr.Instance.PlaySound("ui_talentShow");
        SetUnlockEff();
    }
}
