namespace ConfigData;

/// <summary>Twists that cards give to a skill.</summary>
public class EffectParam : Table<EffectParam, int, EffectParam.Data>
{
    public class Data : Row
    {
        [Label("id")] public int Id;
        [Label("技能ID"), Key<Skill>] public int SkillId;
        [Label("效果逻辑"), ClassName<EffectAttribute>] public string? EffectLogic; // a skill has one effect of each class
        [Label("参数"), Parameters] public string? Param; // for the effect
        [Label("品质")] public EQuality Quality;
        [Label("图标"), AssetPath] public string? Icon;
    }
}
