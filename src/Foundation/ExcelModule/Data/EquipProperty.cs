/*
 * Holds each effect as one wide row, in which groups of columns stand for different benefits, from
 * healing and critical hits to revival and buffs. Equip refers to these rows through Func1 to
 * Func5, the first for S pieces and the others for qualities 3 to 6, so one piece can name up to
 * five effects. Lists start empty, not null, so they can be looped over when a row leaves them
 * out.
 */
namespace ConfigData;

/// <summary>Effects that pieces of equipment can have. The game's table is empty: no piece has one yet.</summary>
public class EquipProperty : Table<EquipProperty, int, EquipProperty.Data>
{
    public class Data : Row
    {
        [Label("属性id")] public int Id;
        [Label("名称")] public string? Name;
        [Label("三选一id"), Key<BattleLearn>] public int Choose;
        [Label("初始怒气")] public int InitRage;
        [Label("每波恢复生命")] public float WaveHp;
        [Label("单次生命恢复的百分比")] public float OnceHpThreshold; // share of hit points
        [Label("单次生命恢复值")] public float OnceHpRate;
        [Label("怒气技生命恢复")] public float RageHpRate;
        [Label("暴击伤害叠加")] public float CritOverlap;
        [Label("暴击伤害叠加最大值")] public float CritOverlapMax;
        [Label("增加伤害倍率buff")] public int[] AtkDeltaBuff = [];
        [Label("增加伤害倍率")] public float AtkDeltaBuffNum;
        [Label("额外伤害血量比例")] public float AtkDeltaHp;
        [Label("额外伤害")] public float AtkDeltaHpNum;
        [Label("增加暴击率")] public float Crit;
        [Label("增加闪避")] public float Dodge;
        [Label("怒气技连击概率")] public float RageSkillComboRate;
        [Label("怒气技伤害提升")] public float RageAtkDelta;
        [Label("秒杀概率")] public float KillRate;
        [Label("复活血量")] public float ResurrectionHpRate; // share of hit points
        [Label("复活后的buff模板id")] public int[] RebornBuff = [];
        [Label("怒气技影响近战士兵数量")] public float RageMeleeNum;
        [Label("怒气技影响近战士兵buff")] public int[] RageMeleeBuff = [];
        [Label("怒气技影响远程士兵数量")] public int RageRemoteNum;
        [Label("怒气技影响远程士兵buff")] public int[] RageRemoteBuff = [];
        [Label("怒气技影响攻击力数量")] public int RagePropAtkNum;
        [Label("怒气技影响物件攻击力buff")] public int[] RagePropAtkBuff = [];
        [Label("怒气技影响物件攻速数量")] public int RagePropCdNum;
        [Label("怒气技影响物件攻速buff")] public int[] RagePropCdBuff = [];
        /// <summary>
        /// Unlike Choose, it carries no Key attribute, so the row itself doesn't declare which
        /// table the number belongs to.
        /// </summary>
        [Label("技能id")] public int SkillId;
        [Label("技能等级")] public int SkillLv;
        [Label("秒杀触发BUFF")] public int[] KillBuff = [];
        [Label("闪避触发BUFF")] public int[] MissBuff = [];
        [Label("描述")] public string? Desc;
    }
}
