using Engine.Skeletons;
using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>The boss's three dashes, as long as the animation has them. Walls and locked doors turn him round, a shut door stops him.</summary>
public sealed class Boss6CharState_Skill2 : IStateNode
{
    /// <summary>How far the boss hits ahead of himself.</summary>
    const float Reach = 3;

    /// <summary>The speed of each dash and the seconds before it, as the animation's events tell.</summary>
    readonly float[] moveSpeeds = new float[3], pauses = new float[3];
    Boss6CharState boss = null!;
    ChargeWay way = null!;
    SceneObject transBullet = null!;
    EFaceSide moveSide;

    /// <summary>The dash at hand or the next one, from 0.</summary>
    int atkIndex;

    /// <summary>The boss is dashing.</summary>
    bool atkMove;

    public void OnCreate(StateMachine machine)
    {
        boss = (Boss6CharState)machine.Owner!;
        way = new(boss);
        transBullet = boss.refCollector!.GetObj<SceneObject>("BulletCombo")!;
    }

    public void OnEnter()
    {
        boss.SetSpineAnim(0, Boss6ComboSkill.SKILL_ANIM, false);
        boss.AddSpineAnim(0, "idle", true);
        atkIndex = 0;
        atkMove = false;
        Turn(boss.faceSide);
        if (!boss.spineAnim!.Data!.TryFindAnimation(Boss6ComboSkill.SKILL_ANIM, out SkeletonAnimation? combo)) return;
        float start = 0, end = 0;
        int dash = 0;
        foreach ((float time, string name) in combo.Events)
        {
            if (name == Boss6ComboSkill.ATK_START_EVENT)
            {
                start = time;
            }
            else if (name == Boss6ComboSkill.ATK_END_EVENT && dash < moveSpeeds.Length)
            {
                pauses[dash] = start - end;
                moveSpeeds[dash] = boss.ComboMoves[dash++] / (time - start);
                end = time;
            }
        }
        ShowWay();
    }

    public void OnUpdate(float deltaTime)
    {
        if (!atkMove || atkIndex >= moveSpeeds.Length) return;
        if (!(moveSide == EFaceSide.Right ? boss.CanMoveRight() : boss.CanMoveLeft()))
        {
            Turn(Utils.Back(moveSide));
            return;
        }
        if (boss.GetFaceToTouchDoor(moveSide) is { } door)
        {
            if (!door.IsUnlock) Turn(Utils.Back(moveSide));
            return;
        }
        boss.SetPosition(boss.GetPosition() + new Vector2((moveSide == EFaceSide.Right ? 1 : -1) * moveSpeeds[atkIndex] * deltaTime, 0));
    }

    public void OnExit()
    {
        atkMove = false;
        way.Hide();
    }

    public void OnSpineEvent(string animName, string eventName)
    {
        if (animName != Boss6ComboSkill.SKILL_ANIM) return;
        if (eventName == Boss6ComboSkill.ATK_START_EVENT) atkMove = true;
        if (eventName != Boss6ComboSkill.ATK_END_EVENT) return;
        atkIndex++;
        atkMove = false;
        ShowWay();
    }

    /// <summary>Shows the next dash before it comes.</summary>
    void ShowWay()
    {
        if (atkIndex < moveSpeeds.Length) way.Show(moveSide, boss.ComboMoves[atkIndex], Reach, pauses[atkIndex]);
    }

    void Turn(EFaceSide side)
    {
        moveSide = side;
        transBullet.LocalScale = new(side == EFaceSide.Right ? -1 : 1, 1);
        boss.SetFaceSide(side);
    }
}
