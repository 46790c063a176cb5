using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Sells supplies after battles that were given up: one pack, or two for those who have paid before. Opened with the box's feature.</summary>
public sealed class UICombatSupplyBox : UIPanelBase
{
    [Child] Text txtTime = null!;
    [Child("bg1", "bg2", "bg3")] SceneObject[] backgrounds = [];
    [Child("g1")] UICombatSupplyBoxGroup[] group1 = [];
    [Child("g2", "g3")] UICombatSupplyBoxGroup[] group2 = [];
    EFunction funcType;

    public override string PrefabPath => "ActivityGift/UISupplyCrate";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    static ActivityManager Activities => ActivityManager.Instance;

    public override void Awake()
    {
        foreach (UICombatSupplyBoxGroup pack in (UICombatSupplyBoxGroup[])[.. group1, .. group2]) pack.SetActive(false);
        StartLoopTimer(1, RefreshTime);
    }

    public override void OnOpen(object[] args)
    {
        funcType = (EFunction)args[0];
        bool isA = funcType == EFunction.CombatSupplyBoxA;
        for (int i = 0; i < backgrounds.Length; i++) backgrounds[i].SetActive(isA == (i == 0));
        foreach ((UICombatSupplyBoxGroup pack, int id) in (isA ? group1 : group2).Zip(CombatSupplyBox.Get(funcType)!.Rewards))
        {
            pack.SetActive(true);
            pack.Show(id, funcType);
        }
        RefreshTime();
    }

    /// <summary>Lets the lobby show what else it has to tell.</summary>
    public override void OnClose() => MessageCenter.Announce(MessageConst.ContinuePop);

    void RefreshTime() =>
        txtTime.Content = Activities.IsCombatSupplyBoxOpen(funcType)
            ? Utils.FormatTime((int)(Activities.GetCombatSupplyBoxEndTime(funcType) - Utils.GetTime()))
            : "--:--";
}
