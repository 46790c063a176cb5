using Quelto.Norvek.Storage;

/// <summary>The tasks that give weapon mods.</summary>
[StorageObject("SaveModTaskData", false, false)]
public sealed class SaveModTaskData : SaveBaseData<SaveModTaskData>, IHasStamps
{
    public int modTaskGroup;
    public Dictionary<int, int> modTaskRemainDic = []; // the week's missions, and how many mods each still has
    public Dictionary<int, long> modTaskLastCalcTimeDic = []; // Unix seconds

    public void SetBackStamps(DateTime now, long seconds) => Stamps.SetBack(modTaskLastCalcTimeDic, seconds);
}
