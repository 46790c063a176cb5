using ConfigData;
using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>Strikes with a part of its owner when its animation says so; the round ends with the animation.</summary>
[Skill("MeleeSkill")]
public sealed class MeleeSkill : SkillObj
{
    /// <summary>The width of the mark as it is drawn.</summary>
    const float MarkWidth = 2;

    /// <summary>What makes the mark higher: the floor is seen from the side.</summary>
    const float MarkHeight = 1.3f;

    SceneObject? bulletObj;

    /// <summary>Shows on the floor where a heavy blow will hit. Light ones have none.</summary>
    SceneObject? mark;

    protected override string Label => "近战技能";

    public override void OnInit(UnitState owner, Skill.Data data)
    {
        base.OnInit(owner, data);
        bulletObj = owner.refCollector?.GetObj<SceneObject>("BulletMelee");
        if (bulletObj != null) bulletObj.SetActive(false);
        else DLog.LogError($"[{owner.GetName()}]近战技能找不到已挂好的预制体");
        mark = owner.refCollector?.GetObj<SceneObject>("SwingMark");
        mark?.SetActive(false);
    }

    public override void TriggerRound()
    {
        base.TriggerRound();
        if (mark == null || bulletObj?.Get<BoxCollider>() is not { } reach) return;
        mark.LocalPosition = new(owner.faceSide == EFaceSide.Right ? -reach.Offset.X : reach.Offset.X, 0);
        mark.LocalScale = new(reach.Size.X / MarkWidth, MarkHeight);
        mark.SetActive(true);
    }

    public override void OnFixedUpdate(float deltaTime)
    {
        base.OnFixedUpdate(deltaTime);
        EndLostRound();
        if (!rounding) mark?.SetActive(false);
    }

    public override void OnAtkEvent()
    {
        base.OnAtkEvent();
        mark?.SetActive(false);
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

    public override bool ReachesHeightOf(CharState unit)
    {
        if (bulletObj?.Get<BoxCollider>() is not { } arm || unit.collider is not { } body) return true;
        Vector2 half = arm.Size / 2;
        return bulletObj.FromLocal(arm.Offset - half).Y < body.Bounds.Max.Y && bulletObj.FromLocal(arm.Offset + half).Y > body.Bounds.Min.Y;
    }

    /// <summary>A heavy blow breaks the floor where the tool comes down: in the outer half of the mark, which begins at the striker's feet.</summary>
    protected override void ShowMuzzle()
    {
        if (mark == null || string.IsNullOrEmpty(Data.AtkEffect)) return;
        if (PoolManager.Get(Data.AtkEffect, EPoolType.Battle, noLoop: true) is not { } splinters) return;
        splinters.SetParent(BattleRoot.GetLayer(owner.layer), false);
        splinters.ResetPlace();
        splinters.Position = owner.prefab.FromLocal(mark.LocalPosition * 1.5f);
    }

    public override void Destroy()
    {
        mark?.SetActive(false);
        base.Destroy();
    }

    public override void OnSpineAnimComplete(string animName)
    {
        if (animName == Data.Anim) RoundEnd();
    }
}
