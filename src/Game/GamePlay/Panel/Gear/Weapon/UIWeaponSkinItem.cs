/*
 * Shows one look in the grid with its selection, lock and red mark. A press doesn't touch the cell
 * itself but broadcasts the look's id, and each listening cell compares that id with its own, so
 * the old choice loses its mark as the new one gains it.
 */
using ConfigData;

namespace GamePlay.Panel;

/// <summary>A look that a weapon can have.</summary>
public sealed class UIWeaponSkinItem : UILookItem
{
    WeaponSkin.Data skinData = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.UIWeaponInfoSkinSelect] = OnMsgSelect,
        [MessageConst.UIWeaponSkinUnlock] = OnSkinUnlock,
    };

    public void SetData(WeaponSkin.Data row)
    {
        skinData = row;
        Show(row.Icon, row.Quality);
        goSelect.SetActive(AccountManager.Instance.GetWeaponSkinId((EWeaponType)row.WeaponId) == row.Id);
        RefreshLock();
        RefreshRed();
    }

    public override void OnSelect()
    {
        AudioMgr.Instance.PlaySound("ui_select");
        MessageCenter.Broadcast(MessageConst.UIWeaponInfoSkinSelect, [skinData.Id]);
    }

    void OnMsgSelect(object[] args)
    {
        goSelect.SetActive((int)args[0] == skinData.Id);
        // An unlock also ends in this message, so this is where a look just bought loses its lock.
        RefreshLock();
    }

    void OnSkinUnlock(object[] args) => RefreshRed();

    void RefreshLock() => goLock.SetActive(!AccountManager.Instance.CheckWeaponSkinUnlock(skinData.Id));
    void RefreshRed() => goRed.SetActive(AccountManager.Instance.CheckWeaponSkinWaitUnlockSkin((EWeaponType)skinData.WeaponId, skinData.Id));
}
