namespace GamePlay.Battle;

/// <summary>One hit, from the moment it lands until the target has lost its hit points.</summary>
public sealed class DamageInfo
{
    public UnitState attacker = null!;
    public UnitState? defender;
    public SkillObj skill = null!;
    public int RealDamage;

    public bool isHeal() => throw new NotImplementedException();
}
