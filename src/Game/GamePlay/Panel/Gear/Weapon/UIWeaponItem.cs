/*
 * Draws one weapon cell, either locked with the level it asks for, or open with its model, level,
 * progress and dot. UIWeapon sets the shared managers through InitStatic before the cells load,
 * then calls SetData for each; Refresh does nothing until both have happened. A cell can be given
 * another weapon later, so the pooled model is swapped only when its path changes and handed back
 * in Destroy.
 */
using System.Globalization;
using ConfigData;
using Engine.UI;
using Engine.UI.Controls;

namespace GamePlay.Panel;

/// <summary>A weapon in the armory, with how near its next level is.</summary>
public sealed class UIWeaponItem : UIItemBase
{
    const int InRow = 3;

    /// <summary>
    /// Shared by all cells and set only while the armory is open; null makes Refresh return at
    /// once.
    /// </summary>
    static AccountManager? accountManager;
    static WeaponManager? weaponManager;

    [Child] SceneObject goBG = null!, goLock = null!, goUnlock = null!, goIcon = null!, goRed = null!;
    [Child] UIImageItem imgIconLock = null!, imgSeries = null!;
    [Child] Text txtLock = null!, txtLevel = null!, txtProgress = null!;
    [Child] Slider sldProgress = null!;
    Weapon.Data? config;
    /// <summary>
    /// True while Refresh runs, so that a call coming back from inside it ends at once.
    /// </summary>
    bool isRefreshing;
    SceneObject? unlockPrefab;
    /// <summary>
    /// Path of the model last asked for, compared in ShowModel to see whether it can stay.
    /// </summary>
    string? shownPath;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.UIWeaponSkinDress] = OnSkinChange,
        [MessageConst.UIWeaponSkinUnlock] = OnSkinChange,
    };

    public static void InitStatic() => (accountManager, weaponManager) = (AccountManager.Instance, WeaponManager.Instance);
    public static void ClearStatic() => (accountManager, weaponManager) = (null, null);

    public override void Awake()
    {
        uiObj!.Get<MButton>()!.Clicked = OnClickItem;
    }

    public void SetData(Weapon.Data config, int index)
    {
        this.config = config;
        // The first cell of three carries the floor: index 6 shows it and becomes sibling 2, while
        // index 4 hides its own and keeps its place.
        bool isFirst = index % InRow == 0;
        goBG.SetActive(isFirst);
        // The floor of the whole row lies below its other weapons.
        if (isFirst) uiObj!.SiblingIndex = index / InRow;
        Refresh();
    }

    /// <summary>Looking at a weapon for the first time gives it its first skin, which asks for another refresh.</summary>
    public override void Refresh()
    {
        if (isRefreshing || config == null || accountManager == null || weaponManager == null) return;
        // A skin given during the drawing can send UIWeaponSkinUnlock, which leads through
        // OnSkinChange back to here. The flag stops that inner call.
        isRefreshing = true;
        // The level named is enough: with Unlock at 10, level 9 is locked and level 10 is open.
        bool isLocked = accountManager.PlayerLv < config.Unlock;
        goLock.SetActive(isLocked);
        goUnlock.SetActive(!isLocked);
        if (isLocked)
        {
            imgIconLock.SetImage(WeaponManager.GetWeaponIcon(config.WeaponId), true);
            txtLock.Content = Utils.FormatLanguage("Z_Unlocks", config.Unlock);
            goRed.SetActive(false);
        }
        else
        {
            imgSeries.SetImage(Constants.SERIES_TYPE_ICON_DIC[ExcelUtils.GetSeriesType(config)], true);
            ShowModel(WeaponManager.GetWeaponUnlockPrefab(config.WeaponId) ?? "");
            ShowLevel(config.WeaponId, weaponManager, accountManager);
        }
        isRefreshing = false;
    }

    public override void Destroy()
    {
        // The model belongs to the pool, so it goes back there, and the field is cleared so that
        // it can't be used or released again.
        PoolManager.Release(unlockPrefab);
        unlockPrefab = null;
    }

    /// <summary>A model that hangs there already goes on moving.</summary>
    void ShowModel(string path)
    {
        // A null model doesn't count as shown, so a load that gave nothing is tried again at the
        // next refresh.
        if (unlockPrefab != null && path == shownPath) return;
        // The old model goes back before the field is overwritten, since nothing else in the cell
        // refers to it.
        PoolManager.Release(unlockPrefab);
        unlockPrefab = PoolManager.Get(shownPath = path, EPoolType.Main);
        // The parent is set first, so that the place is reset in relation to goIcon.
        unlockPrefab?.SetParent(goIcon, false);
        unlockPrefab?.ResetPlace();
    }

    void ShowLevel(int id, WeaponManager weapons, AccountManager account)
    {
        txtLevel.Content = Utils.FormatLanguage("UIFacilityItemScript1", weapons.GetWeaponLevel(id));
        bool canRise = false;
        // The highest level has no next step to measure, so the bar is simply full and only a
        // waiting skin can light the dot.
        if (weapons.IsWeaponMaxLevel(id))
        {
            txtProgress.Content = Utils.GetLanguage("UICommonMaxLevel");
            sldProgress.Value = 1;
        }
        else
        {
            (Int2 pieces, Int2 gold) = weapons.GetWeaponLevelProgress(id);
            txtProgress.Content = string.Create(CultureInfo.InvariantCulture, $"{pieces.x}/{pieces.y}");
            // The cast keeps this from being a division of whole numbers: 5 of 20 gives 0.25 and
            // not 0.
            sldProgress.Value = (float)pieces.x / pieces.y;
            // Gold counts for the dot but isn't shown on the bar: with 20 of 20 pieces and 500 of
            // 1000 gold the bar is full and canRise stays false.
            canRise = pieces.x >= pieces.y && gold.x >= gold.y;
        }
        goRed.SetActive(canRise || account.CheckWeaponSkinWaitUnlock((EWeaponType)id));
    }

    void OnSkinChange(object[] args)
    {
        // A cell without a weapon compares null with the id, which is false, so it stays as it is.
        if (config?.WeaponId == (int)args[0]) Refresh();
    }

    public void OnClickItem()
    {
        if (accountManager == null || config == null) return;
        // The same test as in Refresh, made again at the click: a locked weapon answers with a tip
        // and doesn't open.
        if (accountManager.PlayerLv < config.Unlock)
        {
            AudioMgr.Instance.PlaySound("ui_error");
            UITip.Show(Utils.FormatLanguage("Z_Unlocks", config.Unlock));
            return;
        }
        OpenPanel<UIWeaponInfo>(new UIWeaponInfo.OpenData { weaponId = config.WeaponId, isInfo = true });
    }
}
