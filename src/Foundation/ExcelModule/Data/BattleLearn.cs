namespace ConfigData;

/// <summary>The cards that a player learns in a battle: new weapons and upgrades.</summary>
public class BattleLearn : Table<BattleLearn, int, BattleLearn.Data>
{
    public class Data : Row
    {
        [Label("id")] public int ID;
        [Label("名称"), TextKey] public string? Name;
        [Label("描述"), TextKey] public string? Desc;
        [Label("描述参数")] public string[] DescArgs = []; // text keys or plain texts
        [Label("图标"), AssetPath] public string? Icon;
        [Label("组类型"), Key<Skill>] public int GroupType; // the weapon's skill
        [Label("学习类型")] public EBattleLearnType LearnType;
        [Label("前置ID"), Key<BattleLearn>] public int[] PreIds = []; // one of them must have been learnt
        [Label("随机权重")] public int Weight;
        [Label("品质")] public EQuality Quality;
        [Label("要求武器养成的等级")] public int WeaponLv; // level that the weapon must have outside of battle
        [Label("组等级限制")] public int GroupLevelLimit; // upgrades of the same weapon that must come first
        [Label("可学习次数")] public int StudyNum; // how often in one battle
        [Label("仅章节")] public bool OnlyChapters; // matches have nothing that it works on
        [Label("召唤物可以学习")] public bool ToSummoner; // the weapon's helpers learn it too
        [Label("角色属性"), Key<CharacterProperty>] public int[] CharPropertyIds = [];
        [Label("技能属性"), Key<Skill>] public int[] SkillKeyIds = [];
        [Label("子弹属性"), Key<Bullet>] public int[] BulletKeyIds = [];
        [Label("爆炸属性"), Key<Bomb>] public int[] BombKeyIds = [];
        [Label("陷阱属性"), Key<Trap>] public int[] TrapKeyIds = [];
        [Label("召唤器属性"), Key<Summoner>] public int[] SummonerKeyIds = [];
        [Label("效果参数"), Key<EffectParam>] public int[] EffectIds = [];
        [Label("宝石效果逻辑"), ClassName<GemEffectAttribute>] public string? GemEffectLogic;
        [Label("宝石效果参数"), Parameters] public string? GemEffectParam; // for the gem effect
    }
}
