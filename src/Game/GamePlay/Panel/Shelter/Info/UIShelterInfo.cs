using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A room of the shelter from near: what it gives, what the next level gives, and what that takes. Opened with the room's id.</summary>
public sealed class UIShelterInfo : UIPanelBase
{
    [Child] Text txt_tittle = null!, txtP1 = null!, txtP21 = null!, txtP22 = null!, txtFull = null!;
    Text txtLv = null!;
    [Child] SceneObject goArrow = null!, goBest = null!, goFull = null!, ShelterRoot = null!, ShelterUP = null!;
    [Child] UIShelterInfoLevelUp goLevelUp = null!;
    [Child] UIShelterInfoWaitTime goWaitTime = null!;

    /// <summary>The room's picture, borrowed from its pool.</summary>
    SceneObject? preview;
    int id;

    public override string PrefabPath => "Shelter/UIShelterInfo";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.UIShelterUpgradeFinish] = OnUpgradeFinish,
        [MessageConst.RefreshShelterUpgradeTime] = OnRefresh,
        [MessageConst.ShelterUpgradeTimeReduce] = OnRefresh,
        [MessageConst.ChangeLanguage] = OnRefresh,
    };

    public override void Awake()
    {
        ShelterUP.SetActive(false);
    }

    public override void OnOpen(object[] args)
    {
        id = (int)args[0];
        Shelter.Data shelter = Shelter.Get(id)!;
        Utils.SetLang(txt_tittle, shelter.Name!);
        Utils.SetLang(txtP1, shelter.Desc1!);
        preview = PoolManager.Get(shelter.Prefab!, EPoolType.Main);
        preview?.SetParent(ShelterRoot, false);
        txtLv = preview!.Get<ReferenceCollector>()!.GetComp<Text>("txtLv")!;
        OnRefresh(args);
    }

    public override void OnRefresh(object[] args)
    {
        ShelterManager manager = ShelterManager.Instance;
        int level = manager.GetShelterLv(id);
        Utils.SetLang(txtLv, "UIFacilityItemScript1", level.ToString(CultureInfo.InvariantCulture));
        ShowGain(txtP21, level);
        ShowGain(txtP22, level + 1);
        goFull.SetActive(ShelterManager.IsEarning(id));
        Utils.SetLang(txtFull, "UIPatrol1", ShelterManager.GetMaxRewardHours().ToString(CultureInfo.InvariantCulture));
        bool isTop = manager.CheckLvMax(id), isBuilding = !isTop && manager.HasShelterUpgradeWaitTime(id);
        goArrow.SetActive(!isTop);
        goBest.SetActive(isTop);
        goLevelUp.SetActive(!isTop && !isBuilding);
        goWaitTime.SetActive(isBuilding);
        if (isBuilding) goWaitTime.SetData(id);
        else if (!isTop) goLevelUp.SetData(id);
    }

    /// <summary>The picture belongs to its pool and must not end with the panel.</summary>
    public override void OnClose()
    {
        PoolManager.Release(preview);
        preview = null;
    }

    public override UIRect? GetGuideTarget(int param) => param == GuideConst.ShelterInfoUpgrade ? goLevelUp.GetRectBtnUpgrade() : base.GetGuideTarget(param);

    void OnUpgradeFinish(object[] args)
    {
        ShelterUP.Restart();
        OnRefresh(args);
    }

    void ShowGain(Text text, int level)
    {
        ShelterUnlock.Data? row = ShelterUnlock.Exist((id, level)) ? ShelterUnlock.Get((id, level)) : null;
        text.Owner.SetActive(row != null);
        if (row != null) Utils.SetLang(text, row.Desc!, row.DescArgs);
    }
}
