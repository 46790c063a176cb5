namespace GamePlay.Battle;

/// <summary>The shots that the gunner fires along his floor.</summary>
[Skill("Elite7ThrowAxesSkill")]
public sealed class Elite7ThrowAxesSkill : ShootSkill
{
    protected override string Label => "精英7 扔斧子 攻击身前";
}
