using Quelto.Norvek.Storage;

/// <summary>The tasks that give weapon mods.</summary>
[StorageObject("SaveModTaskData", false, false)]
public sealed class SaveModTaskData : SaveBaseData<SaveModTaskData>
{
    public int modTaskGroup;
    public Dictionary<int, int> modTaskRemainDic = [];
    public Dictionary<int, int> modTaskLastCalcTimeDic = []; // Unix seconds

    public override void InitFromDefaults()
    {
        modTaskGroup = 0;
        modTaskRemainDic = [];
        modTaskLastCalcTimeDic = [];
    }
}
