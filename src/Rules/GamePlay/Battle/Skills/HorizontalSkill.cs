namespace GamePlay.Battle;

/// <summary>Sends blades to both sides in turn, the first to where its owner looks. The round lasts until they are gone.</summary>
[Skill("HorizontalSkill")]
public sealed class HorizontalSkill : SkillObj
{
    int bulletCount;

    protected override string Label => "横向技能技能";

    public override void TriggerRound()
    {
        base.TriggerRound();
        AddBullet();
    }

    public override void AddBullet()
    {
        base.AddBullet();
        bulletCount = BulletRow?.Num ?? 0;
        LaunchToBothSides(Constants.BATTLE_POINT_MIDDLE_KEY);
    }

    public override void RemoveBullet(BulletState bullet)
    {
        base.RemoveBullet(bullet);
        bulletCount--;
        if (bulletCount <= 0) RoundEnd();
    }
}
