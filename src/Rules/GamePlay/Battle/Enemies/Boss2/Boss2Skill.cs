namespace GamePlay.Battle;

/// <summary>A charge. The boss's own state runs it.</summary>
[Skill("Boss2Skill")]
public sealed class Boss2Skill : ParamSkill<Boss2Skill.ParamData>
{
    protected override string Label => "Boss2技能 冲锋";

    /// <summary>Lets the boss hit with his body all through a charge.</summary>
    public override void AddBullet()
    {
        base.AddBullet();
        if (BulletRow is { } row) AddBullet(row, Vector2.Zero, Vector2.Zero, null);
    }

    public override void OnTriggerEnd()
    {
        base.OnTriggerEnd();
        RemoveAllBullet();
    }

    public override void Destroy()
    {
        RemoveAllBullet();
        base.Destroy();
    }

    /// <summary>Ends what the charge has hit with so far.</summary>
    public void RemoveAllBullet()
    {
        foreach (BulletState bullet in fireBulletList) battleManager.bullets.ForceRemoveBullet(bullet);
    }

    public record struct ParamData
    {
        /// <summary>How far a charge goes.</summary>
        public float distance;

        /// <summary>What the boss has on himself while he charges.</summary>
        public int addBuffId;

        /// <summary>The most further charges in one use.</summary>
        public int againCount;

        /// <summary>The chance of each further charge.</summary>
        public float againRatio;
    }
}
