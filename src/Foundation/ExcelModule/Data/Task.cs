namespace ConfigData;

/// <summary>Tasks with stages.</summary>
public class Task : Table<Task, int, Task.Data>
{
    public class Data : Row
    {
        [Label("id")] public int ID;
        [Label("系统")] public ETaskSystem Sys;
        [Label("名字"), TextKey] public string? Name;
        [Label("描述"), TextKey] public string? Desc;
        [Label("类型")] public ETaskType Type;
        [Label("阶段")] public int Stage;
        [Label("参数")] public int Args; // how often
        [Label("奖励"), Key<MoneyConfig>] public Int2[] Rewards = []; // money, amount
        [Label("奖励宝石"), Key<Stone>] public Int2[] Stones = []; // gem, amount
        [Label("跳转")] public int Jump;
        [Label("重新计数")] public bool ReCount; // counts from 0 when its turn comes
    }
}
