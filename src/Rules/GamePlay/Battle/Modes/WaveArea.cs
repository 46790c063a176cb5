using ConfigData;

namespace GamePlay.Battle;

/// <summary>
/// The schedule of one area of the map: first its timed rows, then a cycle that repeats, and beside both the rows of a running
/// mission. A cycle is as long as the time of its last row. At most one row of each kind fires in a step.
/// </summary>
sealed class WaveArea(WaveManager waveManager, int areaIndex)
{
    readonly List<WaveTemplate.Data> timeList = [];
    readonly List<WaveTemplate.Data> loopList = [];
    readonly List<WaveTemplate.Data> modTaskList = [];

    /// <summary>Seconds of the timed schedule that are over.</summary>
    float totalTime;

    /// <summary>Seconds of the running cycle that are over.</summary>
    float loopTime;

    /// <summary>Seconds of the mission's cycle that are over.</summary>
    float modTaskTime;
    int loopIndex, modTaskIndex;
    bool isTimeWaveFinish;
    bool isAtModTask;

    /// <summary>Rounds of the mission's cycle that are over.</summary>
    int modTaskRound;

    /// <summary>Added to the health factor of the enemies to come for each round of a mission.</summary>
    float modTaskRoundAddHpDelta;

    /// <summary>Seconds until the next wave; the largest float when none is known.</summary>
    public float RemainTime => isTimeWaveFinish
        ? loopList.Count > 0 ? loopList[^1].Time - loopTime : float.MaxValue
        : timeList.Count > 0 ? timeList[0].Time - totalTime : float.MaxValue;

    bool IsMain => areaIndex == Constants.AREA_INDEX_MAIN;

    public void Add(WaveTemplate.Data row)
    {
        if (row.BornType == EWaveBornType.Time) timeList.Add(row);
        else if (row.BornType == EWaveBornType.LoopAfterTime) loopList.Add(row);
        else if (row.BornType == EWaveBornType.LoopAtModTask) modTaskList.Add(row);
    }

    public void Sort()
    {
        timeList.Sort(ByTime);
        loopList.Sort(ByTime);
    }

    public void StartModTask(float roundAddHpDelta)
    {
        isAtModTask = true;
        modTaskRoundAddHpDelta = roundAddHpDelta;
    }

    public void Step(float dt)
    {
        if (!isTimeWaveFinish) StepTimed(dt);
        else if (loopList.Count > 0) StepLoop(dt);
        if (isAtModTask && modTaskList.Count > 0) StepModTask(dt);
    }

    void StepTimed(float dt)
    {
        if (timeList.Count == 0)
        {
            isTimeWaveFinish = true;
            if (IsMain) waveManager.StartWave(waveManager.CurWave + 1);
            return;
        }
        totalTime += dt;
        WaveTemplate.Data row = timeList[0];
        if (totalTime >= row.Time)
        {
            // Out first: a broken row must not hold up all others.
            timeList.RemoveAt(0);
            int count = waveManager.GenEnemy(row, false);
            if (IsMain)
            {
                waveManager.Announce(row.Wave, count);
                if (waveManager.CurWave < row.Wave) waveManager.StartWave(row.Wave);
            }
        }
        if (IsMain && timeList.Count > 0 && waveManager.CurWave < timeList[0].Wave) waveManager.CheckShowHint(timeList[0].Time - totalTime);
    }

    void StepLoop(float dt)
    {
        loopTime += dt;
        WaveTemplate.Data row = loopList[loopIndex];
        if (loopTime >= row.Time)
        {
            row.Wave = waveManager.CurWave;
            row.ExtraHpDelta = modTaskRoundAddHpDelta * modTaskRound;
            bool isLast = ++loopIndex == loopList.Count;
            if (isLast)
            {
                loopIndex = 0;
                loopTime -= row.Time;
            }
            int count = waveManager.GenEnemy(row, false);
            if (IsMain)
            {
                waveManager.Announce(waveManager.CurWave, count);
                if (isLast) waveManager.StartWave(waveManager.CurWave + 1);
            }
        }
        if (IsMain) waveManager.CheckShowHint(loopList[^1].Time - loopTime);
    }

    void StepModTask(float dt)
    {
        modTaskTime += dt;
        WaveTemplate.Data row = modTaskList[modTaskIndex];
        row.ExtraHpDelta = modTaskRoundAddHpDelta * modTaskRound;
        if (modTaskTime < row.Time) return;
        modTaskIndex++;
        if (modTaskIndex == modTaskList.Count)
        {
            modTaskIndex = 0;
            modTaskRound++;
            modTaskTime -= row.Time;
        }
        waveManager.GenEnemy(row, false);
    }

    static int ByTime(WaveTemplate.Data a, WaveTemplate.Data b) => a.Time == b.Time ? a.ID.CompareTo(b.ID) : a.Time.CompareTo(b.Time);
}
