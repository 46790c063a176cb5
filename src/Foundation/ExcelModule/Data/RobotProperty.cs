namespace ConfigData;

/// <summary>Factors on a unit's numbers. Row 0 goes for the player against enemies, row 1 for him in PvP.</summary>
public class RobotProperty : Table<RobotProperty, int, RobotProperty.Data>
{
    public class Data : Row
    {
        public int Id;
        [Label("伤害修正")] public float AtkDelta;
        [Label("生命修正")] public float HpDelta;
        [Label("移速修正")] public float SpeedDelta;
        [Label("搜索盒子距离修正")] public float BoxDistanceDelta; // how far it sees things to search
        [Label("学习升级卡牌的概率")] public float LearnUpgradeCardRatio; // chance to use an upgrade that it finds
        [Label("皮肤权重"), Key<SkinSuit>] public Int2[] SkinWeight = []; // suit, weight
        [Label("BombAtk")] public float BombAtk;
        [Label("陷阱伤害增加")] public float TrapAtk;
        [Label("减免负面状态时间")] public float NegativeBuffDelta;
        [Label("武器伤害加成")] public Float2[] WeaponDmg = [];
        [Label("系伤害百分比")] public Float2[] SeriesAtk = [];
        [Label("掉落蓝色技能卡权重")] public int MoneySkillWeight2;
        [Label("掉落紫色技能卡权重")] public int MoneySkillWeight3;
        [Label("掉落橙色技能卡权重")] public int MoneySkillWeight4;
        [Label("部位升级增加的攻击力")] public int PartLvUpAtk;
        [Label("武器等级"), Key<Weapon>] public Int2[] WeaponLevel = []; // weapon, level
        [Label("三选一id"), Key<BattleLearn>] public int[] ChooseIds = [];
    }
}
