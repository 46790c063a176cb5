namespace GamePlay.Battle;

/// <summary>Leaves clouds of poison where its owner is.</summary>
[Skill("PoisonNovaSkill")]
public sealed class PoisonNovaSkill : SkillObj
{
    protected override string Label => "剧毒新星技能";

    public override void TriggerRound()
    {
        base.TriggerRound();
        AddBullet();
        RoundEnd();
    }

    public override void AddBullet() => CreateBullet(owner.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY));

    /// <summary>Leaves them somewhere else.</summary>
    public void AddBullet(Vector2 position)
    {
        DLog.Log("剧毒新星技能在固定位置发射子弹");
        CreateBullet(position);
    }

    void CreateBullet(Vector2 position)
    {
        base.AddBullet();
        for (int i = 0; i < BulletRow?.Num; i++) AddBullet(BulletRow, position, Vector2.Zero, null);
    }
}
