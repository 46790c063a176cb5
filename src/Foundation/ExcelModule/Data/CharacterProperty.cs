namespace ConfigData;

/// <summary>A block of stats. Units, cards and buffs name blocks, and a unit adds up all of its own.</summary>
public class CharacterProperty : Table<CharacterProperty, int, CharacterProperty.Data>
{
    /// <summary>The character for which a block counts. Fails when there is no such block.</summary>
    public static int GetCharId(int keyId) => Rows[keyId].CharId;

    /// <summary>A new block with the sum of the named ones; an unknown one is logged and left out.</summary>
    public static Data Sum(int[] ids)
    {
        Data sum = new();
        foreach (int id in ids)
            if (Get(id) is { } block) sum += block;
        return sum;
    }

    public class Data : Row
    {
        [Label("属性id")] public int Id;
        [Label("角色id"), Key<Character>] public int CharId; // a card's block counts only for units of this character
        [Label("主属性")] public bool Main;
        [Label("技能列表"), Key<Skill>] public int[] Skills = [];
        [Label("生命")] public int Hp;
        [Label("生命百分比")] public float HpDelta;
        [Label("增加护盾")] public float AddShield;
        [Label("最大护盾")] public float MaxShield;
        [Label("生存时长")] public float LifeTime; // seconds
        [Label("攻击力")] public int Atk;
        [Label("属性攻击")] public int[] AtkSeries = []; // one value for each ESeriesType, as in all series below
        [Label("攻击力百分比")] public float AtkDelta;
        [Label("属性攻击百分比")] public float[] AtkDeltaSeries = [];
        [Label("移速")] public float Speed;
        [Label("移速加成")] public float SpeedDelta;
        [Label("伤害加深")] public float AtkPlusDelta;
        [Label("属性伤害加深")] public float[] AtkPlusDeltaSeries = [];
        [Label("伤害减免")] public float AtkMinusDelta;
        [Label("属性伤害减免")] public float[] AtkMinusDeltaSeris = [];
        [Label("闪避")] public float Miss;
        [Label("免控率")] public float MissControl;
        [Label("暴击率")] public float CritRatio;
        [Label("属性暴击率")] public float[] CritRatioSeris = [];
        [Label("暴击伤害")] public float Crit; // what a critical hit deals, as a multiple
        [Label("属性暴击伤害")] public float[] CritSeris = [];
        [Label("爆炸伤害加成")] public float BombAtkPlusDelta;
        [Label("爆炸伤害减免")] public float BombAtkMinusDelta;
        [Label("是否拦截")] public int Interception;
        [Label("击退效果增加")] public float RepelDelta;
        [Label("最大被击退次数")] public int RepelMaxNum; // 0 means that it stands like a rock
        [Label("减移速效果增加")] public float SlowDelta;
        [Label("减攻速效果增加")] public float SlowCdDelta;
        [Label("反弹效果增加")] public float ReboundDelta;
        [Label("暴击秒杀增加")] public float CritKillDelta;

        /// <summary>Adds the second block to the first, which must be nobody else's.</summary>
        public static Data operator +(Data a, Data b)
        {
            if (b.CharId > 0) a.CharId = b.CharId;
            a.Skills = ExcelManager.Concat(a.Skills, b.Skills);
            a.Hp += b.Hp;
            a.HpDelta += b.HpDelta;
            a.AddShield += b.AddShield;
            a.MaxShield += b.MaxShield;
            a.LifeTime += b.LifeTime;
            a.Atk += b.Atk;
            a.AtkSeries = ExcelManager.ArrayMerge(a.AtkSeries, b.AtkSeries);
            a.AtkDelta += b.AtkDelta;
            a.AtkDeltaSeries = ExcelManager.ArrayMerge(a.AtkDeltaSeries, b.AtkDeltaSeries);
            a.Speed += b.Speed;
            a.SpeedDelta += b.SpeedDelta;
            a.AtkPlusDelta += b.AtkPlusDelta;
            a.AtkPlusDeltaSeries = ExcelManager.ArrayMerge(a.AtkPlusDeltaSeries, b.AtkPlusDeltaSeries);
            a.AtkMinusDelta += b.AtkMinusDelta;
            a.AtkMinusDeltaSeris = ExcelManager.ArrayMerge(a.AtkMinusDeltaSeris, b.AtkMinusDeltaSeris);
            a.Miss += b.Miss;
            a.MissControl += b.MissControl;
            a.CritRatio += b.CritRatio;
            a.CritRatioSeris = ExcelManager.ArrayMerge(a.CritRatioSeris, b.CritRatioSeris);
            a.Crit += b.Crit;
            a.CritSeris = ExcelManager.ArrayMerge(a.CritSeris, b.CritSeris);
            a.BombAtkPlusDelta += b.BombAtkPlusDelta;
            a.BombAtkMinusDelta += b.BombAtkMinusDelta;
            a.Interception += b.Interception;
            a.RepelDelta += b.RepelDelta;
            a.RepelMaxNum += b.RepelMaxNum;
            a.SlowDelta += b.SlowDelta;
            a.SlowCdDelta += b.SlowCdDelta;
            a.ReboundDelta += b.ReboundDelta;
            a.CritKillDelta += b.CritKillDelta;
            return a;
        }

        /// <summary>What a stack of buffs gives: only these stats pile up.</summary>
        public static Data operator *(Data a, int n) => new()
        {
            Hp = (int)MathF.Round(unchecked(a.Hp * n)),
            Atk = a.Atk * n,
            AtkDelta = a.AtkDelta * n,
            Speed = a.Speed * n,
            SpeedDelta = a.SpeedDelta * n,
            AtkPlusDelta = a.AtkPlusDelta * n,
            Miss = a.Miss * n,
            Interception = a.Interception * n,
            RepelDelta = a.RepelDelta * n,
            RepelMaxNum = a.RepelMaxNum * n,
            SlowDelta = a.SlowDelta * n,
            SlowCdDelta = a.SlowCdDelta * n,
            ReboundDelta = a.ReboundDelta * n,
            CritKillDelta = a.CritKillDelta * n,
        };
    }
}
