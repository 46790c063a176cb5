namespace ConfigData;

/// <summary>What each room gives at each level, as a whole and not on top of the level before.</summary>
public class ShelterUnlock : Table<ShelterUnlock, (int Id, int Lv), ShelterUnlock.Data>
{
    /// <summary>The player level that the room asks for at this level.</summary>
    public static int RequireLv(int id, int lv) => Get((id, lv))?.RequireLv ?? 0;

    public class Data : Row
    {
        [Label("房间id"), Key<Shelter>] public int Id;
        [Label("等级")] public int Lv;
        [Label("要求玩家等级")] public int RequireLv; // player level for the next one
        [Label("攻击力")] public int Atk;
        [Label("系类型")] public ESeriesType[] SeriesType = [];
        [Label("系伤害百分比")] public float[] SeriesDmgDelta = [];
        [Label("生命")] public int Hp;
        [Label("暴击率")] public float CritRatio;
        [Label("暴击伤害")] public float Crit;
        [Label("三选一id"), Key<BattleLearn>] public int ChooseId;
        [Label("货币id"), Key<MoneyConfig>] public int MoneyId;
        [Label("货币/小时")] public int MoneyNum; // an hour
        [Label("修门效率")] public float FixDoor; // also raises the doors' hit points
        [Label("减免负面状态的时间")] public float NegativeBuffDelta; // share of the time
        [Label("描述"), TextKey] public string? Desc;
        [Label("描述参数")] public string[] DescArgs = [];
        [Label("技能卡-蓝")] public int MoneySkill2; // weight of the blue card when an item for an upgrade becomes one; then of the purple and the orange one
        [Label("技能卡-紫")] public int MoneySkill3;
        [Label("技能卡-橙")] public int MoneySkill4;
        [Label("幸存者攻击倍率")] public float SurvivorAtkDelta;
    }
}
