using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A boss's charge: he winds up while a strip shows the way, then runs a fixed length. Walls and locked doors turn him round, others break.</summary>
public sealed class Boss2CharState_Skill2 : IStateNode
{
    /// <summary>More than any door holds.</summary>
    internal const int BreakingDamage = 999999;

    /// <summary>Half the width of the body with which the boss hits.</summary>
    const float Reach = 1.1f;

    Boss2CharState boss = null!;
    ChargeWay chargeWay = null!;
    SceneObject? goSkill2Effect;
    BattleTimer? setOutTimer;
    Boss2Skill.ParamData paramData;
    EFaceSide moveSide;

    /// <summary>The length that the boss has run in this charge.</summary>
    float moveCur;

    /// <summary>The further charges that have followed the first one.</summary>
    int curAgain;

    /// <summary>The boss winds up, and hasn't set out yet.</summary>
    bool isSetOuting;

    Boss2Skill Skill => boss.secondSkill;

    public void OnCreate(StateMachine machine)
    {
        boss = (Boss2CharState)machine.Owner!;
        chargeWay = new(boss);
        goSkill2Effect = boss.refCollector?.GetObj<SceneObject>("Skill2Effect");
        goSkill2Effect?.SetActive(false);
    }

    public void OnEnter()
    {
        curAgain = 0;
        paramData = Skill.paramData;
        StartSetOut();
    }

    public void OnExit()
    {
        setOutTimer?.Destroy();
        setOutTimer = null;
        chargeWay.Hide();
        boss.RemoveOwnBuff(paramData.addBuffId);
        goSkill2Effect?.SetActive(false);
    }

    public void OnUpdate(float deltaTime)
    {
        if (isSetOuting) return;
        if (moveCur >= paramData.distance || IsBlocked(moveSide) && IsBlocked(Utils.Back(moveSide)))
        {
            MoveStop();
            return;
        }
        if (IsBlocked(moveSide)) Turn(Utils.Back(moveSide));
        if (boss.GetFaceToTouchDoor(moveSide) is { } door) door.DoorState.ModResource(new(-BreakingDamage, 0));
        float step = boss.RealSpeed * deltaTime;
        moveCur += step;
        boss.MoveDir = new(moveSide == EFaceSide.Right ? 1 : -1, 0);
        boss.SetPosition(boss.GetPosition() + boss.MoveDir * step);
    }

    void StartSetOut()
    {
        isSetOuting = true;
        // Held back until now, the skill starts by itself.
        Skill.NoOnTrigger = false;
        boss.SetSpineAnim(0, "setout", false);
        goSkill2Effect?.SetActive(false);
        Skill.RemoveAllBullet();
        moveCur = 0;
        Turn(boss.target!.GetPosition().X < boss.GetPosition().X ? EFaceSide.Left : EFaceSide.Right);
        float seconds = boss.GetSpineAnimLength("setout");
        chargeWay.Show(moveSide, paramData.distance, Reach, seconds);
        setOutTimer = boss.After(seconds, () =>
        {
            setOutTimer = null;
            StartSkill();
            isSetOuting = false;
        }, "Boss2 setout");
    }

    void StartSkill()
    {
        boss.SetSpineAnim(0, "skill", true);
        goSkill2Effect?.SetActive(true);
        Skill.AddBullet();
        boss.AddOwnBuff(Skill, paramData.addBuffId);
    }

    void MoveStop()
    {
        boss.MoveDir = Vector2.Zero;
        chargeWay.Hide();
        if (curAgain < paramData.againCount && CommonUtils.CheckRatio(paramData.againRatio) && boss.FindNextPrey() is { } prey)
        {
            curAgain++;
            boss.target = Skill.target = prey;
            StartSetOut();
            return;
        }
        Skill.OnTriggerEnd();
    }

    bool IsBlocked(EFaceSide side) =>
        !(side == EFaceSide.Right ? boss.CanMoveRight() : boss.CanMoveLeft()) || boss.GetFaceToTouchDoor(side) is { IsUnlock: false };

    void Turn(EFaceSide side)
    {
        moveSide = side;
        if (goSkill2Effect != null) goSkill2Effect.LocalScale = new(side == EFaceSide.Right ? -1 : 1, 1);
        boss.SetFaceSide(side);
    }
}
