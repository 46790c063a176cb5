/*
 * Lists the weapons marked to be shown in a looping scroll list. OnOpen readies the managers that
 * the cells share, builds the sorted list and fills the scroll, which calls OnItemLoaded for each
 * cell it needs. Closing takes the shared managers away again.
 */
using ConfigData;

namespace GamePlay.Panel;

/// <summary>The armory: every weapon on its floor, ready to be improved.</summary>
public sealed class UIWeapon : UIPanelBase
{
    readonly List<Weapon.Data> weaponConfigList = [];
    [Child] UILoopScrollLogic<UIWeaponItem> goLoopScroll = null!;
    [Child] UITop goTop = null!;

    public override string PrefabPath => "Weapon/UIWeapon";
    public override EUIGroupType UIGroupType => EUIGroupType.Bottom;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.MoneyChanged] = Refresh,
        [MessageConst.ChangeLanguage] = _ => goLoopScroll.Comp.RefreshCells(),
    };

    public override void Awake()
    {
        goTop.Init([MoneyType.Gem, MoneyType.Gold, MoneyType.Power], inMain: true);
        goLoopScroll.SetLoadCellFunc(OnItemLoaded);
    }

    public override void OnOpen(object[] args)
    {
        // Must come before the refill, because a cell without the shared managers draws nothing.
        UIWeaponItem.InitStatic();
        weaponConfigList.Clear();
        // Weapons with the same Sort follow their id, which keeps their order fixed.
        weaponConfigList.AddRange(Weapon.Keys.Select(static id => Weapon.Get(id)!).Where(static row => row.IsShow)
            .OrderBy(static row => row.Sort).ThenBy(static row => row.WeaponId));
        // The count has to match the list, as OnItemLoaded uses the index it is given without a
        // check.
        goLoopScroll.Comp.TotalCount = weaponConfigList.Count;
        goLoopScroll.Comp.Refill();
    }

    /// <summary>
    /// Cells that are still around afterwards ignore refreshes and clicks.
    /// </summary>
    public override void OnClose() => UIWeaponItem.ClearStatic();

    void OnItemLoaded(UIWeaponItem cell, int index) => cell.SetData(weaponConfigList[index], index);

    void Refresh(object[] args) => goLoopScroll.Refresh();
}
