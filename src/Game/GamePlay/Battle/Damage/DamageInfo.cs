namespace GamePlay.Battle;

public sealed class DamageInfo
{
    public SkillObj skill = null!;
    public int RealDamage;

    public bool isHeal() => throw new NotImplementedException();
}
