using Quelto.Norvek.Storage;

/// <summary>Which limited activities run, and until when.</summary>
[StorageObject("SaveLimitedTimeActivityData", false, false)]
public sealed class SaveLimitedTimeActivityData : SaveBaseData<SaveLimitedTimeActivityData>
{
    public Dictionary<int, int> groupActivityDic = []; // the event of each group that runs, or was the last to run
    public Dictionary<int, long> activityFinishTimeDic = []; // Unix seconds
    public Dictionary<int, int> activityDaysDic = []; // how long the last run was to last when it began
    public Dictionary<int, long> settledFinishTimeDic = []; // of the last run whose open rewards were paid
}
