namespace GamePlay.Battle;

public class SkillObj
{
    public ConfigData.Skill.Data Data = null!;

    public int WeaponSkillId => throw new NotImplementedException();

    public static void InitStatic() => throw new NotImplementedException();
}
