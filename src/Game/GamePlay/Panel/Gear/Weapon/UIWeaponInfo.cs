/*
 * Shows one weapon in one of two modes, chosen by OpenData.isInfo: the full screen with levels and
 * a tab for looks, or a short notice of new mods. OnOpen fills what both share, then either
 * selects the first tab or starts the notice. The other parts of the class add levels and mods and
 * use the weaponId and weaponManager set here, so these are assigned before anything is drawn.
 */
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One weapon: its values, mods, milestones and looks, and the way to its next level. Also tells of mods that a battle has brought.</summary>
public sealed partial class UIWeaponInfo : UIPanelBase
{
    /// <summary>
    /// Passed as the first argument of OpenPanel; OnOpen casts it back to this type.
    /// </summary>
    public record struct OpenData
    {
        public int weaponId;

        /// <summary>The whole screen; otherwise it only tells of new mods.</summary>
        public bool isInfo;

        /// <summary>Mods that the player hasn't seen yet, at least one when that is what he is told.</summary>
        public List<int>? unlockModList;
    }

    WeaponManager weaponManager = null!;
    [Child] UISwitch goSwitch = null!;
    [Child] SceneObject goPropertys = null!, goLevelDesc = null!, goGetMod = null!, goMod = null!, goSkinRed = null!, goClose = null!;
    [Child] UIWeaponSkinInfo goSkins = null!;
    [Child] UIImageItem imgSeries = null!, imgIcon = null!;
    [Child] UIItemGroupLogic<UIWeaponPropertyItem> goPropertyGroup = null!;
    [Child] MButton btnSeries = null!, btnMask = null!;
    [Child] Text txtTitle = null!;
    int weaponId;

    public override string PrefabPath => "Weapon/UIWeaponInfo";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    /// <summary>
    /// Money touches only level and price, while a change of language rebuilds the values and
    /// milestones as well.
    /// </summary>
    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.WeaponLevelUp] = OnWeaponLevelUp,
        [MessageConst.MoneyChanged] = _ => ShowLevel(),
        [MessageConst.UIWeaponSkinDress] = OnSkinDress,
        [MessageConst.UIWeaponSkinUnlock] = OnSkinUnlock,
        [MessageConst.ChangeLanguage] = _ => RefreshLevelDesc(false),
    };

    public override void Awake()
    {
        BindClick(btnMask, CloseSelfPanel);
        BindClick(btnSeries, OnClickSeries);
        FindLevelParts();
        FindModParts();
    }

    public override void OnOpen(object[] args)
    {
        OpenData data = (OpenData)args[0];
        weaponManager = WeaponManager.Instance;
        weaponId = data.weaponId;
        Weapon.Data row = Weapon.Get(weaponId)!;
        txtTitle.Content = Utils.GetLanguage(row.Name!);
        imgIcon.SetImage(WeaponManager.GetWeaponIcon(weaponId), true);
        imgSeries.SetImage(Constants.SERIES_TYPE_ICON_DIC[ExcelUtils.GetSeriesType(row)], true);
        goPropertyGroup.ClearAllItem();
        // The last argument tells the item that it is the last of the list.
        for (int i = 0; i < row.ShowProperties.Length; i++) goPropertyGroup.AddItem().SetData((int)row.ShowProperties[i], weaponId, i == row.ShowProperties.Length - 1);
        // Has to come before RefreshGetMod, whose animation events look for their mods in this
        // group. Only the full screen lets the mods jump elsewhere.
        ShowMods(row, data.isInfo);
        // A notice can't be closed by a tap on the mask; it is left through btnGetMod.
        btnMask.Interactable = data.isInfo;
        goClose.SetActive(data.isInfo);
        goLevelDesc.SetActive(data.isInfo);
        goGetMod.SetActive(!data.isInfo);
        RefreshLevelDesc(false);
        if (data.isInfo)
        {
            // The handler is set before the first tab is selected, so that this selection already
            // finds it. The true marks it as the default, which OnSwitch leaves silent.
            goSwitch.OnItemSelect = OnSwitch;
            goSwitch.OnSelect(0, true);
        }
        else
        {
            // The switch isn't used for a notice, so OnSwitch doesn't hide the looks and it is
            // done here.
            goSkins.SetActive(false);
            RefreshGetMod(data);
            AudioMgr.Instance.PlaySound("ui_reward");
        }
        // A weapon's id doubles as its EWeaponType value, here and in the dot's check. The tabs
        // appear only if the weapon has any skins.
        goSwitch.Owner.SetActive(data.isInfo && AccountManager.Instance.GetAllWeaponSkins((EWeaponType)weaponId).Count > 0);
        RefreshRedPoint();
    }

    public override void OnClose() { }

    public void RefreshRedPoint() => goSkinRed.SetActive(AccountManager.Instance.CheckWeaponSkinWaitUnlock((EWeaponType)weaponId));

    void OnSwitch(int tab, bool isDefault)
    {
        if (!isDefault) AudioMgr.Instance.PlaySound("ui_select");
        goPropertys.SetActive(tab == 0);
        goSkins.SetActive(tab != 0);
        // The looks are filled each time their tab is chosen, not when the panel opens.
        if (tab != 0) goSkins.Show(weaponId);
    }

    void OnClickSeries() => UITip.Show(Utils.GetLanguage(DataExtensions.GetSeriesTypeLang(ExcelUtils.GetSeriesType(Weapon.Get(weaponId)!))));

    void OnSkinDress(object[] args)
    {
        // The message names the weapon that was dressed; another weapon's change leaves this
        // picture alone.
        if ((int)args[0] == weaponId) imgIcon.SetImage(WeaponManager.GetWeaponIcon(weaponId), true);
    }

    void OnSkinUnlock(object[] args) => RefreshRedPoint();
}
