using ConfigData;

namespace GamePlay.Battle;

/// <summary>Throws some sticks of dynamite, one with each arm by turns. The more he throws, the longer he has to rest.</summary>
[Skill("Boss5Skill")]
public sealed class Boss5Skill : ParamSkill<Boss5Skill.ParamData>
{
    const string ATK_ANIM_NAME_1 = "atk1";
    const string ATK_ANIM_NAME_2 = "atk2";

    Boss5BombSkill? bombSkill;

    protected override string Label => "Boss5技能 扔炸药";

    public override void OnTrigger()
    {
        baseData.Anim = ATK_ANIM_NAME_1;
        baseData.Round = Dice.Play.Int(paramData.roundMin, paramData.roundMax + 1);
        baseData.Cd = paramData.cds[baseData.Round - paramData.roundMin];
        base.OnTrigger();
    }

    public override void TriggerRound()
    {
        base.TriggerRound();
        owner.AddSpineAnim(0, "idle", true);
        baseData.RoundInterval = Dice.Play.Float(paramData.roundCdMin, paramData.roundCdMax);
    }

    public override void OnAtkEvent()
    {
        base.OnAtkEvent();
        AddBullet();
    }

    public override void AddBullet()
    {
        base.AddBullet();
        if (BulletRow is not { } row) return;
        for (int i = 0; i < row.Num; i++) AddBullet(row, owner.PointAt(Constants.BATTLE_POINT_FIRE_KEY), Vector2.Zero, target);
    }

    public override void OnSpineAnimComplete(string animName)
    {
        if (!rounding || animName != baseData.Anim) return;
        baseData.Anim = round % 2 == 1 ? ATK_ANIM_NAME_2 : ATK_ANIM_NAME_1;
        RoundEnd();
    }

    /// <summary>Sets off a stick that lies on the ground.</summary>
    public void CreateBombBullet(BulletState bullet)
    {
        bombSkill ??= owner.GetSkillObj(paramData.bombSkillId) as Boss5BombSkill;
        bombSkill?.CreateBullet(bullet);
    }

    public record struct ParamData
    {
        /// <summary>The least and the most throws in one go.</summary>
        public int roundMin, roundMax;

        /// <summary>The seconds of the shortest and of the longest pause between two throws.</summary>
        public float roundCdMin, roundCdMax;

        /// <summary>The rest after the fewest throws, after one more, and so on.</summary>
        [Latest] public float[] cds;

        /// <summary>What blows up where a stick lands.</summary>
        public int bombSkillId;
    }
}
