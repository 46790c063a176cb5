namespace GamePlay.Battle;

/// <summary>Lets poison burst out of its owner. Only <see cref="PoisonNovaLinkPlayerBlast"/> fires it.</summary>
[Skill("PoisonNovaBlastSkill")]
public sealed class PoisonNovaBlastSkill : SkillObj
{
    public void AddBlastBullet()
    {
        for (int i = 0; i < BulletRow?.Num; i++) AddBullet(BulletRow, owner.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY), Vector2.Zero, null);
    }
}
