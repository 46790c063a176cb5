namespace GamePlay.Battle;

public class BuffObj(UnitState caster, UnitState carrier, SkillObj? skill, ConfigData.BuffTemplate.Data buffModel)
{
    public static void InitStatic() => throw new NotImplementedException();

    public UnitState caster = caster;
    public UnitState carrier = carrier;
    public SkillObj? skill = skill;
    public ConfigData.BuffTemplate.Data buffModel = buffModel;
}
