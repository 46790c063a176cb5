using ConfigData;

namespace GamePlay.Battle;

/// <summary>The blows of three dashes. The boss's own state moves him.</summary>
[Skill("Boss6ComboSkill")]
public sealed class Boss6ComboSkill : SkillObj
{
    /// <summary>The animation of all three blows.</summary>
    public const string SKILL_ANIM = "skill";

    /// <summary>The animation's event with which a blow begins.</summary>
    public const string ATK_START_EVENT = "atk";

    /// <summary>The animation's event with which a blow ends.</summary>
    public const string ATK_END_EVENT = "atkend";

    SceneObject? bulletObj;

    protected override string Label => "Boss6 三连击";

    public override void OnInit(UnitState owner, Skill.Data data)
    {
        base.OnInit(owner, data);
        bulletObj = owner.refCollector?.GetObj<SceneObject>("BulletCombo");
        if (bulletObj == null) DLog.LogError($"[{owner.name}]三连击技能找不到已挂好的预制体");
        else bulletObj.SetActive(false);
    }

    public override void TriggerRound()
    {
        base.TriggerRound();
        AddBullet();
    }

    public override void AddBullet()
    {
        base.AddBullet();
        if (BulletRow is { } row) battleManager.bullets.AddBullet(this, row, Vector2.Zero, Vector2.Zero, target, bulletObj: bulletObj);
    }

    public override void OnSpineAnimComplete(string animName)
    {
        if (rounding && animName == SKILL_ANIM) RoundEnd();
    }
}
