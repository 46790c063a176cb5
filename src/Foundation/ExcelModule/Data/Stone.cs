namespace ConfigData;

/// <summary>Gems, one table for each slot of equipment. A socketed gem adds to the hero's numbers.</summary>
public class Stone : Table<Stone, int, Stone.Data>
{
    public class Data : Row
    {
        [Label("宝石ID")] public int Id;
        [Label("名称"), TextKey] public string? Name;
        [Label("部位"), Key<Part>] public EEquipPart Part;
        [Label("类型")] public int Type; // gems of one kind differ only in quality
        [Label("品质")] public EQuality Quality;
        [Label("锁住")] public int Lock;
        [Label("攻击力增加")] public int Atk;
        [Label("生命")] public int Hp;
        [Label("暴击率")] public float CritRatio;
        [Label("移速")] public float Speed;
        [Label("暴击伤害")] public float Crit;
        [Label("系类型")] public ESeriesType[] SeriesType = [];
        [Label("系伤害百分比")] public float[] SeriesDmgDelta = [];
        [Label("武器类型")] public EWeaponType[] WeaponType = [];
        [Label("武器伤害加成")] public float[] WeaponDmgDelta = [];
        [Label("爆炸伤害增加")] public float BombAtk;
        [Label("陷阱伤害增加")] public float TrapAtk;
        [Label("3选1ID"), Key<BattleLearn>] public int ChooseId;
        [Label("描述"), TextKey] public string? Desc;
        [Label("描述参数")] public string[] DescArgs = [];
        [Label("关卡掉落池子")] public int Pool1; // 1 when it can drop in battles
        [Label("宝石合成池子")] public int Pool2; // in merges
        [Label("宝箱池子")] public int Pool3; // in boxes
        [Label("随机宝石池子")] public int Pool4; // as a random gem
        [Label("宝石重铸池子")] public int Pool5; // in a recast
    }
}

public class Stone1 : Table<Stone1, int, Stone.Data>;
public class Stone2 : Table<Stone2, int, Stone.Data>;
public class Stone3 : Table<Stone3, int, Stone.Data>;
public class Stone4 : Table<Stone4, int, Stone.Data>;
public class Stone5 : Table<Stone5, int, Stone.Data>;
public class Stone6 : Table<Stone6, int, Stone.Data>;
