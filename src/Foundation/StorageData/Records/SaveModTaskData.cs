using Quelto.Norvek.Storage;

/// <summary>The week's missions in battles that pay with weapon mods. There are only so many mods, and other players take some away.</summary>
[StorageObject("SaveModTaskData", false, false)]
public sealed class SaveModTaskData : SaveBaseData<SaveModTaskData>, IHasStamps
{
    public int modTaskGroup; // this week's missions; 0 before the first
    public Dictionary<int, int> modTaskRemainDic = []; // how many mods each mission still has
    public Dictionary<int, long> modTaskLastCalcTimeDic = []; // up to here the others have taken theirs, in Unix seconds

    public void SetBackStamps(DateTime now, long seconds) => Stamps.SetBack(modTaskLastCalcTimeDic, seconds);
}
