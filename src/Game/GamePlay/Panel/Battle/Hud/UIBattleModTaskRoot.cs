/*
 * Follows the running mission by messages: a trigger fills in the texts and plays "in", progress
 * renews the count and the slider, and completion plays "out". The mod itself is created later,
 * when the event "drop" reaches OnDrop, which Awake has bound.
 */
using System.Globalization;
using ConfigData;
using Engine.Animation;
using Engine.UI;
using Engine.UI.Controls;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>The running mission: what there is to do, how far it is, and the mod that falls out when it is done.</summary>
public sealed class UIBattleModTaskRoot : UIItemBase
{
    [Child] Animator animator = null!;
    [Child("animator")] AnimEventRelease events = null!;
    [Child("goMod")] SceneObject transMod = null!;
    [Child] UIImageItem imgMod = null!;
    [Child] Text txtName = null!, txtDesc = null!, txtProgress = null!;
    [Child] Slider sldProgress = null!;

    /// <summary>The mission whose mod falls.</summary>
    int modTaskId;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.TriggerModTask] = _ => ShowTask(),
        [MessageConst.ModTaskProgressChanged] = _ => RefreshProgress(),
        [MessageConst.ModTaskComplete] = OnModTaskComplete,
    };

    static BattleModTaskManager Missions => BattleManager.Instance.GetModule<BattleModTaskManager>()!;

    public override void Awake() => events.SetOnEvent("drop", OnDrop, isKeep: true);

    public SceneObject GetFlyTarget() => transMod;

    void ShowTask()
    {
        SetActive(true);
        ModTask.Data row = ModTask.Get(Missions.TriggerModTaskId)!;
        BattleMoney.Data reward = Reward(row);
        txtDesc.Content = ExcelUtils.GetDesc(row);
        imgMod.SetImage(reward.Icon, true);
        txtName.Content = Utils.GetLanguage(reward.Name!);
        animator.Play("in");
        RefreshProgress();
    }

    void RefreshProgress()
    {
        // Without a current task the last count stays.
        if (Missions.CurTask is not { } task) return;
        (int current, int total) = task.GetProgress();
        // Progress beyond the goal reads as the goal: 12 of 10 shows 10/10.
        txtProgress.Content = string.Create(CultureInfo.InvariantCulture, $"{Math.Min(current, total)}/{total}");
        // Without the cast, 3 of 10 would be a whole-number division and give 0.
        sldProgress.Value = (float)current / total;
    }

    void OnModTaskComplete(object[] args)
    {
        // Kept for OnDrop, which runs later and so doesn't depend on what TriggerModTaskId holds
        // by then.
        modTaskId = Missions.TriggerModTaskId;
        animator.Play("out");
        AudioMgr.Instance.PlaySound("task_done");
    }

    /// <summary>The mod falls into the map from where it is shown.</summary>
    void OnDrop()
    {
        // The event may come when the battle is over; then nothing drops.
        if (BattleManager.Instance is not { inBattle: true } battle) return;
        // The screens and the map have separate cameras, so the place goes through screen
        // coordinates from one world to the other.
        Vector2 place = battle.sceneCamera.ScreenToWorld(UIRoot.Instance.uiCamera.WorldToScreen(transMod.Position));
        MapObj.CreateDrop(Reward(ModTask.Get(modTaskId)!).ID, 1, place, battle.units.GetPlayerChar(), MapSearchDrop.EAnimType.ModTask);
    }

    /// <summary>
    /// Goes from the mission to its weapon mod, and from there to the item that stands for it in
    /// the bag's table; each of these rows has to exist.
    /// </summary>
    static BattleMoney.Data Reward(ModTask.Data row) => BattleMoney.Get(WeaponMod.Get(row.ModId)!.MoneyId)!;
}
