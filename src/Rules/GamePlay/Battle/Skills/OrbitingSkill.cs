using ConfigData;

namespace GamePlay.Battle;

/// <summary>A ring of blades around its owner. Each blade that goes ends a round.</summary>
[Skill("OrbitingSkill")]
public class OrbitingSkill : ParamSkill<OrbitingSkill.ParamData>
{
    readonly List<BulletState> made = [];

    /// <summary>Blades of a round that was cut short. They are the first to go, and the new round goes on.</summary>
    int former;

    protected override string Label => "环绕技能";

    public override void TriggerRound()
    {
        base.TriggerRound();
        former = fireBulletList.Count;
        AddBullet();
    }

    public override void AddBullet()
    {
        base.AddBullet();
        if (BulletRow is not { } row) return;
        made.Clear();
        for (int i = 0; i < row.Num; i++)
        {
            int first = made.Count;
            battleManager.bullets.AddBullet(this, row, owner.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY), Vector2.Zero, null, made: made);
            for (int k = first; k < made.Count; k++) made[k].tweenData.startAngle = 360f / row.Num * i + 180;
        }
        if (!paramData.bulletAsOne) return;
        for (int i = 1; i < made.Count; i++) (made[i] as OrbitingBullet)?.SetMainBullet(made[0]);
    }

    public override void RemoveBullet(BulletState bullet)
    {
        BaseRemoveBullet(bullet);
        if (former > 0) former--;
        else RoundEnd();
    }

    /// <summary>For kinds whose rounds end otherwise.</summary>
    protected void BaseRemoveBullet(BulletState bullet) => base.RemoveBullet(bullet);

    /// <summary>An upgrade reaches the ring that flies: blades join it, and all spread out anew.</summary>
    public override void OnUpgrade()
    {
        ReCalcData();
        if (fireBulletList.Count == 0 || BulletRow is not { Num: >= 2 } row) return;
        BulletState first = fireBulletList[0];
        float turned = first.GetCurRotate();
        int count = fireBulletList.Count;
        for (int index = 1; index < row.Num; index++)
        {
            BulletState blade = index < count
                ? fireBulletList[index]
                : battleManager.bullets.AddOneBullet(this, row, owner.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY), Vector2.Zero, null, index);
            blade.tweenData.startAngle = -(360f / row.Num) * index - turned;
            blade.RefreshRotate(0, true);
            blade.duration = first.duration;
        }
    }

    public override void Destroy()
    {
        foreach (BulletState bullet in fireBulletList) battleManager.bullets.ForceRemoveBullet(bullet);
        base.Destroy();
    }

    public record struct ParamData
    {
        /// <summary>Whom one blade has hit is safe from the others for a while.</summary>
        public bool bulletAsOne;
    }
}
