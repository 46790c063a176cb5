namespace ConfigData;

/// <summary>Experience for each level within a battle.</summary>
public class FightLevelup : Table<FightLevelup, int, FightLevelup.Data>
{
    public class Data : Row
    {
        [Label("等级")] public int Level;
        [Label("本级经验（超过上限进入下一级）")] public int Exp;
    }
}
