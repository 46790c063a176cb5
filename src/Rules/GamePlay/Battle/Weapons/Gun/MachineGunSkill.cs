using ConfigData;

namespace GamePlay.Battle;

/// <summary>The hero's gun: a magazine of rounds, held while he moves, aimed at where his target will be.</summary>
[Skill("MachineGunSkill")]
public sealed class MachineGunSkill : SkillObj
{
    /// <summary>The name under which the owner keeps that another card fires the round in the gun's place.</summary>
    internal const string RoundBullet = "MachineGunRoundBullet";

    /// <summary>What is nearer than this can't be aimed at: a shot would fly anywhere.</summary>
    const float Nearest = 0.5f;

    /// <summary>A developer's toy: shots from further ahead, all over the place.</summary>
    public bool IsGatlin;

    /// <summary>The weapon points to where it rests.</summary>
    bool isResetDir;
    Vector2 targetPos;

    /// <summary>
    /// Battle seconds since the round was due. Its shot comes with the hero's animation, in a fast battle or a long frame noticeably late: the next round
    /// begins sooner by that time.
    /// </summary>
    float roundTime;

    public override bool KeepRound => true;
    protected override string Label => "机枪技能";

    public override void OnInit(UnitState owner, Skill.Data data)
    {
        base.OnInit(owner, data);
        isResetDir = true;
    }

    public override void OnFixedUpdate(float deltaTime)
    {
        roundTime += deltaTime;
        base.OnFixedUpdate(deltaTime);
        EndLostRound();
        if (isFire && !isPauseRound && target is { dead: false })
        {
            isResetDir = false;
            owner.UpdateBoneRotation(target.PointAt(Constants.BATTLE_POINT_AIM_KEY));
        }
        else if (!isResetDir)
        {
            isResetDir = true;
            owner.ResetBoneRotation();
        }
    }

    public override void TriggerRound()
    {
        roundTime = Math.Clamp(-roundCd, 0, battleManager.fixedDeltaTime);
        base.TriggerRound();
        if (target != null) targetPos = target.PointAt(Constants.BATTLE_POINT_AIM_KEY);
    }

    public override void OnAtkEvent()
    {
        base.OnAtkEvent();
        AddBullet();
        RoundEnd();
        roundCd -= roundTime;
    }

    public override void AddBullet()
    {
        base.AddBullet();
        if (BulletRow is not { } row || owner.GetCustomInfo(RoundBullet) is true) return;
        Vector2 muzzle = owner.PointAt(Constants.BATTLE_POINT_FIRE2_KEY);
        if (target is { dead: false })
        {
            targetPos = target.PointAt(Constants.BATTLE_POINT_AIM_KEY);
            if (target.GetChar() is { } walker) targetPos += walker.MoveDir * (Vector2.Distance(muzzle, targetPos) / row.Speed * walker.RealSpeed);
        }
        (Vector2 from, Vector2 dir) = Aim(muzzle);
        if (IsGatlin) from += dir + new Vector2(-dir.Y, dir.X) * Dice.Play.Float(-0.25f, 0.25f);
        for (int i = 0; i < row.Num; i++) AddBullet(row, from, dir, target);
        MessageCenter.Broadcast(MessageConst.PlayerFireMachineBullet, row.Num * (row.VolleyNum + 1));
    }

    /// <summary>Where a shot begins, and where it flies.</summary>
    (Vector2 From, Vector2 Dir) Aim(Vector2 muzzle)
    {
        Vector2 body = owner.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY);
        float distance = Vector2.Distance(body, targetPos);
        // Whoever stands in the hero's place may be behind him: the shot begins in the target, and flies on along the gun.
        if (distance < Nearest) return (targetPos, Utils.Direction(muzzle - body));
        // At close quarters the muzzle is past the target already: from there a shot would fly back, or to the ceiling.
        Vector2 from = distance < Vector2.Distance(body, muzzle) + Nearest ? body : muzzle;
        return (from, Utils.Direction(targetPos - from));
    }
}
