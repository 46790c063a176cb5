namespace GamePlay.Battle;

/// <summary>Sends the beams of a mission's scientific device across the screen, around the hero.</summary>
[Skill("ModTaskLaserSkill")]
public sealed class ModTaskLaserSkill : SkillObj
{
    protected override string Label => "全屏激光技能";

    public override void OnTrigger()
    {
        KeepTarget = true;
        target = battleManager.units.GetPlayerChar();
        base.OnTrigger();
    }

    /// <summary>Does nothing: the target stays the hero.</summary>
    public override void RefreshTarget() { }

    public override void TriggerRound()
    {
        base.TriggerRound();
        AddBullet();
        RoundEnd();
    }

    public override void AddBullet()
    {
        base.AddBullet();
        if (BulletRow is not { } row || target == null) return;
        for (int i = 0; i < row.Num; i++) AddBullet(row, target.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY), Vector2.Zero, null);
    }

    public override void OnTriggerEnd()
    {
        base.OnTriggerEnd();
        NoOnTrigger = true;
    }
}
