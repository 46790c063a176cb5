using ConfigData;

namespace GamePlay.Battle;

/// <summary>Strikes with a part of its owner when its animation says so; the round ends with the animation.</summary>
[Skill("MeleeSkill")]
public sealed class MeleeSkill : SkillObj
{
    SceneObject? bulletObj;

    protected override string Label => "近战技能";

    public override void OnInit(UnitState owner, Skill.Data data)
    {
        base.OnInit(owner, data);
        bulletObj = owner.refCollector?.GetObj<SceneObject>("BulletMelee");
        if (bulletObj != null) bulletObj.SetActive(false);
        else DLog.LogError($"[{owner.GetName()}]近战技能找不到已挂好的预制体");
    }

    public override void OnFixedUpdate(float deltaTime)
    {
        base.OnFixedUpdate(deltaTime);
        EndLostRound();
    }

    public override void OnAtkEvent()
    {
        base.OnAtkEvent();
        AddBullet();
    }

    public override void AddBullet()
    {
        base.AddBullet();
        if (BulletRow is not { } row)
        {
            DLog.LogError($"MeleeSkill owner.Id[{owner.Id}]在PropertyManager中找不到数据 Skill.Data[{Data}]");
            return;
        }
        if (bulletObj == null) return;
        for (int i = 0; i < row.Num; i++) battleManager.bullets.AddBullet(this, row, Vector2.Zero, Vector2.Zero, target, null, bulletObj);
    }

    public override void OnSpineAnimComplete(string animName)
    {
        if (animName == Data.Anim) RoundEnd();
    }
}
