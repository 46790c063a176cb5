namespace GamePlay.Battle;

/// <summary>A cloud strikes whoever is under it. The stroke is over when its animation says so.</summary>
[Skill("ThunderCloudSkill")]
public sealed class ThunderCloudSkill : SkillObj
{
    protected override string Label => "雷云雷击技能";

    public override void TriggerRound()
    {
        base.TriggerRound();
        AddBullet();
    }

    public override void AddBullet()
    {
        base.AddBullet();
        if (BulletRow is { } row) battleManager.bullets.AddBullet(this, row, owner.GetPosition(), Vector2.Zero, null, bulletObj: owner.GetSpinePoint("bullet"));
    }

    public override void OnEvent(string animName, string key)
    {
        base.OnEvent(animName, key);
        if (key == "atkFinish") RoundEnd();
    }
}
