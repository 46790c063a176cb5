using ConfigData;

namespace GamePlay.Battle;

/// <summary>Missions for weapon mods: one may come up in a battle, once the danger can't rise any more.</summary>
public sealed class BattleModTaskManager : IBattleModule
{
    /// <summary>A mission has come up: <see cref="TriggerModTaskId"/>.</summary>
    public static event Action? TaskTriggered;

    /// <summary>The missions that may come up in this chapter, and their chances with each wave.</summary>
    readonly OrderedDictionary<int, float> waitTriggerDic = [];
    bool hasWaitTrigger;
    bool hasTask;

    /// <summary>The mission that has come up; 0 when none has.</summary>
    public int TriggerModTaskId { get; private set; }
    public BattleModTask_Base? CurTask { get; private set; }

    public override void Init(BattleArgs args)
    {
        base.Init(args);
        if (FunctionUnlockMgr.Instance.IsUnlock(EFunction.ModTask)) FindTasks();
        hasWaitTrigger = waitTriggerDic.Count > 0;
    }

    /// <summary>A new wave comes: it may bring a mission.</summary>
    public void CheckTrigger()
    {
        if (!hasWaitTrigger || battleManager.GetModule<DangerManager>() is not { IsMaxStage: true }) return;
        DLog.Log("已狂暴 检查触发配件任务");
        foreach ((int id, float chance) in waitTriggerDic)
        {
            if (!CommonUtils.CheckRatio(chance) || battleManager.data.takenMods.Contains(PrizeOf(ModTask.Get(id)!))) continue;
            hasWaitTrigger = false;
            ModTaskStart(id);
            return;
        }
    }

    public static BattleModTask_Base? Make(EModTaskType type) => type switch
    {
        EModTaskType.ActiveScientificDevice or EModTaskType.CloseSignalTransmitter => new BattleModTask_SearchPoint(),
        EModTaskType.FireMachineBullet => new BattleModTask_FireMachineBullet(),
        EModTaskType.Survive => new BattleModTask_Survive(),
        EModTaskType.TakeDamage => new BattleModTask_TakeDamage(),
        _ => null,
    };

    public void ModTaskStart(int taskId)
    {
        DLog.LogFormat("触发配件任务 [{0}]", taskId);
        if (ModTask.Get(taskId) is not { } row)
        {
            DLog.LogError($"未处理的配件任务类型[{taskId}]");
            return;
        }
        TriggerModTaskId = taskId;
        CurTask = Make(row.TaskType);
        if (CurTask == null)
        {
            DLog.LogError($"未处理的配件任务类型[{taskId}][{row.TaskType}]");
            return;
        }
        CurTask.Init(row);
        hasTask = true;
        battleManager.data.takenMods.Add(PrizeOf(row));
        TaskTriggered?.Invoke();
        battleManager.GetModule<WaveManager>()!.StartModTask(row);
    }

    /// <summary>The running mission has reached its goal.</summary>
    public void ModTaskFinish()
    {
        hasTask = false;
        CurTask!.Destroy();
        MessageCenter.Broadcast(MessageConst.ModTaskComplete, MessageCenter.NoArgs);
    }

    /// <summary>The hero flies home. The mod of a finished mission may still be falling: it comes along if there is room.</summary>
    public void BringPrize()
    {
        if (hasTask || CurTask == null) return;
        BattleMoney.Data prize = BattleMoney.Get(PrizeOf(ModTask.Get(TriggerModTaskId)!))!;
        PlayerBagState bag = (PlayerBagState)battleManager.units.GetPlayerChar()!.bagState;
        if (bag.placedList.ContainsValue(prize.ID) || !bag.CheckCanPlace(prize.Width, prize.Height)) return;
        bag.MoneyPlaceFlyToBag(prize);
        bag.AddMoney(prize.ID, 1, false);
    }

    public override void Update(float dt) { }

    public override void FixedUpdate(float dt)
    {
        if (hasTask) CurTask!.FixedUpdate(dt);
    }

    public override void ExitBattle()
    {
        if (hasTask) CurTask!.Destroy();
        hasTask = false;
    }

    static int PrizeOf(ModTask.Data row) => WeaponMod.Get(row.ModId)!.MoneyId;

    void FindTasks()
    {
        ModTaskManager manager = ModTaskManager.Instance;
        manager.CalcModTaskRemain();
        int chapter = battleManager.data.ChapterId;
        foreach (int id in manager.Missions)
        {
            ModTask.Data row = ModTask.Get(id)!;
            if (manager.GetModTaskRemain(id) < 1 || WeaponManager.Instance.IsModUnlock(row.ModId)) continue;
            if (ModTaskManager.GetModTaskTargetChapterId(id) == chapter) waitTriggerDic.Add(id, row.Triggers[Array.IndexOf(row.Chapters, chapter)]);
        }
    }
}
