namespace ConfigData;

/// <summary>What must happen before a boss shows up.</summary>
public class WaveCondition : Table<WaveCondition, int, WaveCondition.Data>
{
    public class Data : Row
    {
        [Label("id"), Key<Character>] public int ID; // the wave's character
        [Label("条件1")] public EParamType Condition1;
        [Label("条件1参数1")] public int[] Condition1Arg1 = []; // rooms, room, block or items, as the condition says
        [Label("条件1参数2")] public int[] Condition1Arg2 = []; // per cent, for items handed in
    }
}
