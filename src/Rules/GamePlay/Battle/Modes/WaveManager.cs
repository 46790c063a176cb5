using ConfigData;

namespace GamePlay.Battle;

/// <summary>
/// Sends the enemies of the map's wave table. Areas have schedules of their own, of which only that of the hero's area goes on;
/// the main area also counts the waves. While the hero waits for his extraction, other rows take turns instead.
/// </summary>
public sealed partial class WaveManager : IBattleModule
{
    internal const int HINT_TIME = 10;

    /// <summary>For each wave of the main area: enemies announced and not yet dead.</summary>
    readonly Dictionary<int, int> waveCount = [];
    readonly List<WaveConditionCheck> conditionList = [];
    readonly List<WaveTemplate.Data> extractionList = [];
    readonly List<WaveTemplate.Data> fixedList = [];

    /// <summary>Elites and bosses that count for the chapter's progress: kills still missing, by row.</summary>
    readonly Dictionary<int, int> waveIdRemainDic = [];
    readonly Dictionary<int, WaveArea> areaDic = [];

    bool waveHinted;
    float extractionTime;
    int extractionIndex;

    /// <summary>The current wave of the main area.</summary>
    public int CurWave { get; private set; }

    public override void Init(BattleArgs args)
    {
        base.Init(args);
        string table = battleManager.data.mapConfig.WaveTemplate ?? "";
        foreach (int key in table == "" ? [] : WaveTemplate.GetKeys(table) ?? []) Plan(WaveTemplate.Get(table, key)!);
        foreach (WaveArea area in areaDic.Values) area.Sort();
        battleManager.mapObj.CheckHandIn(GetHandInData());
        MessageCenter.Register(MessageConst.BattleZombieDead, OnZombieDead);
        MessageCenter.Register(MessageConst.BattleWaveConditionComplete, OnConditionComplete);
        MessageCenter.Register(MessageConst.BattleGenEnemy, OnGenEnemy);
        MessageCenter.Register(MessageConst.BattleGetReward, OnGetReward);
    }

    public override void PreLoadEnd()
    {
        foreach (WaveTemplate.Data row in fixedList) GenEnemy(row, false);
        fixedList.Clear();
    }

    /// <summary>Lets the enemies of a mission that has begun come again and again, tougher with every round.</summary>
    public void StartModTask(ModTask.Data config)
    {
        if (areaDic.TryGetValue(Constants.AREA_INDEX_MAIN, out WaveArea? area)) area.StartModTask(config.WaveHpDelta);
    }

    /// <summary>Seconds until the next wave; the largest float when none is known.</summary>
    public float GetNextWaveRemainTime() =>
        battleManager.units.ActiveAreaIndex == Constants.AREA_INDEX_MAIN && areaDic.TryGetValue(Constants.AREA_INDEX_MAIN, out WaveArea? area)
            ? area.RemainTime
            : float.MaxValue;

    public (int killed, int total) GetWaveKillProgress() => (waveIdRemainDic.Values.Count(static left => left < 1), waveIdRemainDic.Count);

    /// <summary>What the map's hand-in point asks for: items, their shares, and the condition's id, 0 for none.</summary>
    public (int[]? ids, int[]? counts, int conditionId) GetHandInData()
    {
        foreach (WaveConditionCheck check in conditionList)
            if (check.conditionData is { Condition1: EParamType.HandInMoney } row) return (row.Condition1Arg1, row.Condition1Arg2, row.ID);
        return default;
    }

    public override void Update(float dt) { }

    public override void FixedUpdate(float dt)
    {
        if (battleManager.data.isWaitExtraction) StepExtraction(dt);
        else if (areaDic.TryGetValue(battleManager.units.ActiveAreaIndex, out WaveArea? area)) area.Step(dt);
    }

    public override void ExitBattle()
    {
        MessageCenter.UnRegister(MessageConst.BattleZombieDead, OnZombieDead);
        MessageCenter.UnRegister(MessageConst.BattleWaveConditionComplete, OnConditionComplete);
        MessageCenter.UnRegister(MessageConst.BattleGenEnemy, OnGenEnemy);
        MessageCenter.UnRegister(MessageConst.BattleGetReward, OnGetReward);
        foreach (WaveConditionCheck check in conditionList) check.Destroy();
        conditionList.Clear();
    }

    /// <summary>Begins a new wave of the main area. The last one has ended when none of its enemies is left.</summary>
    internal void StartWave(int wave)
    {
        if (CurWave >= 1 && waveCount.TryGetValue(CurWave, out int left) && left <= 0) EndWave();
        CurWave = wave;
        waveHinted = false;
        battleManager.GetModule<PVEManager>()!.modTask.CheckTrigger();
        DLog.LogFormat("wave {0} 开始刷怪了", wave);
    }

    /// <summary>Counts enemies of the main area who are on their way.</summary>
    internal void Announce(int wave, int count) => waveCount[wave] = waveCount.GetValueOrDefault(wave) + count;

    /// <summary>Warns of the next wave, once, when it is near.</summary>
    internal void CheckShowHint(float remainTime)
    {
        if (waveHinted || remainTime > HINT_TIME) return;
        waveHinted = true;
        MessageCenter.Broadcast(MessageConst.WaveHint, MessageCenter.NoArgs);
    }

    void Plan(WaveTemplate.Data row)
    {
        if (!areaDic.TryGetValue(row.AreaIndex, out WaveArea? area)) areaDic[row.AreaIndex] = area = new(this, row.AreaIndex);
        switch (row.BornType)
        {
            case EWaveBornType.Fixed: fixedList.Add(row); break;
            case EWaveBornType.Condition: conditionList.Add(new(row, battleManager.mapObj)); break;
            case EWaveBornType.Extraction: extractionList.Add(row); break;
            default: area.Add(row); break;
        }
        bool isTracked = row.BornType is EWaveBornType.Fixed or EWaveBornType.Condition
            && Character.Get(row.Character)?.EnemyType is EEnemyType.Elite or EEnemyType.Boss;
        if (isTracked) waveIdRemainDic[row.ID] = row.Count.x;
    }

    void StepExtraction(float dt)
    {
        if (extractionList.Count == 0) return;
        extractionTime += dt;
        WaveTemplate.Data row = extractionList[extractionIndex];
        if (extractionTime < row.Time) return;
        extractionIndex++;
        if (extractionIndex == extractionList.Count)
        {
            extractionIndex = 0;
            extractionTime -= row.Time;
        }
        GenEnemy(row, false);
    }

    void OnZombieDead(object[] args)
    {
        EnemyCharState enemy = (EnemyCharState)args[0];
        if (enemy.isSummon || enemy.wave is not { } row) return;
        // Others have numbers of their own: whoever comes while the ship is on its way, or follows the hero out of a gate, would end waves that aren't his.
        bool isAnnounced = row is { BornType: EWaveBornType.Time or EWaveBornType.LoopAfterTime, AreaIndex: Constants.AREA_INDEX_MAIN };
        if (isAnnounced && waveCount.TryGetValue(enemy.WaveId, out int left))
        {
            waveCount[enemy.WaveId] = left - 1;
            if (left <= 1 && enemy.WaveId != CurWave) EndWave();
        }
        if (waveIdRemainDic.TryGetValue(row.ID, out int missing)) waveIdRemainDic[row.ID] = missing - 1;
    }

    void OnConditionComplete(object[] args)
    {
        WaveConditionCheck check = (WaveConditionCheck)args[0];
        conditionList.Remove(check);
        check.Destroy();
        GenEnemy(check.waveData, true);
    }

    void OnGenEnemy(object[] args) => GenEnemy((WaveTemplate.Data)args[0], false);

    /// <summary>Notes how much of the chapter the player has seen, in per cent, when he takes his rewards.</summary>
    void OnGetReward(object[] args)
    {
        int share = Constants.WAVE_ID_CHAPTER_PROGRESS_PERCENT;
        (int searched, int searchTotal) = battleManager.mapObj.GetChapterSearchProgress();
        (int killed, int tracked) = GetWaveKillProgress();
        // Each elite or boss is worth a fixed share, and the search points share what is left.
        int progress = share * killed + (searchTotal == 0 ? 0 : (100 - share * tracked) * searched / searchTotal);
        ChapterManager.Instance.SetChapterPassProgress((int)args[0], progress);
    }

    static void EndWave() => MessageCenter.Broadcast(MessageConst.BattleWaveEnd, MessageCenter.NoArgs);
}
