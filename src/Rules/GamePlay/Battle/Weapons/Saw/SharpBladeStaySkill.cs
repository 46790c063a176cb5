namespace GamePlay.Battle;

/// <summary>Leaves a blade at a place that is set before: where another one has ended.</summary>
[Skill("SharpBladeStaySkill")]
public sealed class SharpBladeStaySkill : ScreenReboundSkill
{
    Vector2 bulletPos;

    public void SetBulletPos(Vector2 position) => bulletPos = position;

    public override void AddBullet()
    {
        base.AddBullet();
        if (BulletRow is { } row) AddBullet(row, bulletPos, Vector2.Zero, null);
    }
}
