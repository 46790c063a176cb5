using ConfigData;

namespace GamePlay.Battle;

/// <summary>A mission that counts what a message reports.</summary>
public abstract class BattleModTask_Count(int message) : BattleModTask_Base
{
    int curCount, allCount;

    public override void Init(ModTask.Data row)
    {
        base.Init(row);
        allCount = row.TaskArgs[0];
        MessageCenter.Register(message, OnReport);
    }

    public override void Destroy() => MessageCenter.UnRegister(message, OnReport);

    public override (int Current, int Total) GetProgress() => (curCount, allCount);

    /// <summary>How much one message counts.</summary>
    protected virtual int Amount(object[] args) => (int)args[0];

    void OnReport(object[] args)
    {
        curCount += Amount(args);
        ReportProgress(curCount >= allCount);
    }
}
