namespace ConfigData;

/// <summary>Missions in battles that pay with weapon mods.</summary>
public class ModTask : Table<ModTask, int, ModTask.Data>
{
    public class Data : Row
    {
        [Label("任务ID")] public int ID;
        [Label("分组")] public int Group;
        [Label("任务名")] public string? Name; // for whoever edits the table
        [Label("任务描述"), TextKey] public string? Desc;
        [Label("配件"), Key<WeaponMod>] public int ModId;
        [Label("配件描述")] public string? ModDesc; // for whoever edits the table
        [Label("关联章节"), Key<Chapter1>] public int[] Chapters = [];
        [Label("触发概率")] public float[] Triggers = []; // chances, chapter by chapter
        [Label("限制掉落数量")] public int Limit; // mods that it pays in its week
        [Label("任务类型")] public EModTaskType TaskType;
        [Label("任务参数")] public int[] TaskArgs = []; // target
        [Label("每小时减少数量")] public int[] ReduceNum = []; // what other players take away each hour, one at random
        [Label("波次怪物血量加成")] public float WaveHpDelta;
    }
}
