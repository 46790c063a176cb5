/*
 * Lists the looks of a weapon, previews the selected one and lets the player unlock or wear it.
 * Show loads the list and selects the worn look. After that every change of selection ends in
 * Select, whether it comes from the wear button or from the UIWeaponInfoSkinSelect message, which
 * the grid's cells and a finished unlock broadcast. Select sets curSkin, on which both buttons and
 * the price check work.
 */
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The looks of a weapon: to be seen, bought and worn.</summary>
public sealed class UIWeaponSkinInfo : UIItemBase
{
    [Child] UISuperGridLogic SkinGrid = null!;
    [Child] SceneObject goUsed = null!;
    [Child] UIMoneyItem MoneyItem = null!;
    [Child] Text txtTotalCrit = null!, txtCurentCrit = null!, txtSkinName = null!, txtSkinDesc = null!;
    [Child] RawImage raw_char = null!;
    [Child] MButton btnUnlock = null!, btnUse = null!;
    List<WeaponSkin.Data> skinList = [];
    WeaponSkin.Data curSkin = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.UIWeaponInfoSkinSelect] = OnMsgSelect,
        [MessageConst.MoneyChanged] = _ => ShowCanBuy(),
    };

    public override void Awake()
    {
        // The list is still empty here, so the grid starts with 0 cells until Show fills it.
        SkinGrid.InitGridView(skinList.Count, OnGetItem);
        BindClick(btnUnlock, OnUnlockBtnClick);
        BindClick(btnUse, OnUseBtnClick);
    }

    public void Show(int weaponId)
    {
        raw_char.Texture = UIRoot.Instance.extRT;
        skinList = AccountManager.Instance.GetAllWeaponSkins((EWeaponType)weaponId);
        // Comes after the new list is assigned, because OnGetItem indexes skinList by the grid's
        // numbers.
        SkinGrid.InitGridView(skinList.Count, OnGetItem);
        Select(AccountManager.Instance.GetWeaponSkinId((EWeaponType)weaponId));
    }

    public void OnUnlockBtnClick()
    {
        // The callbacks below hold on to this look, so selecting another one before they run can't
        // change what is paid for and unlocked.
        WeaponSkin.Data look = curSkin;
        // The price is a function and gives null once the look is owned. When Pay returns false,
        // the lines below point to the missing money.
        if (MoneyManager.Pay(() => AccountManager.Instance.CheckWeaponSkinUnlock(look.Id) ? null : new(look.UnlockMoneyId, look.UnlockNum),
            Utils.GetLanguage(look.Name!), ItemTransactionPlacement.weapon_skin_unlock, () => Unlock(look))) return;
        UIMoneyInfo.ShowMissing(look.UnlockMoneyId);
        AudioMgr.Instance.PlaySound("ui_error");
        DLog.Log("货币不足;");
    }

    static void Unlock(WeaponSkin.Data look)
    {
        AccountManager.Instance.UnlockWeaponSkin((EWeaponType)look.WeaponId, look.Id);
        AudioMgr.Instance.PlaySound("ui_assign");
        UITip.Show(Utils.GetLanguage("UIFacilityDetail4"));
        // Brings this panel to Select, which swaps the price for the wear button, and makes the
        // cells redraw their locks.
        MessageCenter.Broadcast(MessageConst.UIWeaponInfoSkinSelect, [look.Id]);
    }

    public void OnUseBtnClick()
    {
        AudioMgr.Instance.PlaySound("ui_assign");
        AccountManager.Instance.DressWeaponSkin((EWeaponType)curSkin.WeaponId, curSkin.Id);
        // The selection is the same, but it is worn now: selecting it again swaps the wear button
        // for the mark.
        Select(curSkin.Id);
    }

    public override void Destroy()
    {
        // The root may already be gone when this item is destroyed, and then there is no texture
        // to give back.
        if (UIRoot.Instance.Exists()) UIRoot.Instance.ReleaseExtRT();
    }

    UIWeaponSkinItem OnGetItem(UISuperGridLogic grid, int index, int row, int column)
    {
        UIWeaponSkinItem item = grid.GetItem<UIWeaponSkinItem>("UIWeaponSkinItem");
        item.SetData(skinList[index]);
        return item;
    }

    void OnMsgSelect(object[] args) => Select((int)args[0]);

    void Select(int skinId)
    {
        AccountManager account = AccountManager.Instance;
        curSkin = WeaponSkin.Get(skinId)!;
        txtSkinName.Content = Utils.GetLanguage(curSkin.Name!);
        txtSkinDesc.Content = Utils.GetLanguage(curSkin.Desc!);
        SpineInternalSkinSwapper.ShowModel(curSkin, true);
        txtCurentCrit.Content = ExcelUtils.GetFormatDesc(curSkin);
        // The total is a fraction: 0.125 becomes 12.5, and 0.1 becomes 10 without a decimal.
        txtTotalCrit.Content = Utils.FormatLanguage("UIWeaponInfo3", (account.GetAllWeaponSkinCrit() * 100).ToString("0.#", LocalizationManager.Numbers));
        // These two decide what is visible: a worn look has the mark, one that is owned but not
        // worn has the wear button, and one that isn't owned has the unlock button with its price.
        bool isWorn = account.GetWeaponSkinId((EWeaponType)curSkin.WeaponId) == skinId, isOwned = account.CheckWeaponSkinUnlock(skinId);
        goUsed.SetActive(isWorn);
        btnUse.Owner.SetActive(!isWorn && isOwned);
        btnUnlock.Owner.SetActive(!isOwned);
        MoneyItem.SetActive(!isOwned);
        if (!isOwned) MoneyItem.SetData(new(curSkin.UnlockMoneyId, curSkin.UnlockNum), true);
        ShowCanBuy();
    }

    void ShowCanBuy()
    {
        // MoneyChanged can arrive before Show, while curSkin is still null; the empty list tells
        // that case.
        if (skinList.Count > 0) btnUnlock.UpdateGray(!MoneyManager.Instance.CheckMoney(curSkin.UnlockMoneyId, curSkin.UnlockNum));
    }
}
