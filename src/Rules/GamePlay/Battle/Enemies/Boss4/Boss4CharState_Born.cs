using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>The boss appears in the air. Goes on while the battle is paused.</summary>
public sealed class Boss4CharState_Born : IStateNode
{
    /// <summary>Seconds before the end of the animation at which the boss has arrived.</summary>
    const float Early = 0.5f;

    Boss4CharState boss = null!;
    Timer? timer;

    public void OnCreate(StateMachine machine) => boss = (Boss4CharState)machine.Owner!;

    public void OnEnter()
    {
        int bornId = (int)boss.StateMachine!.GetBlackboardValue(CharState.SM_KEY_BORN_ID)!;
        if (UnitState.BattleManager.mapObj.GetBorn(bornId) is not { } born)
        {
            DLog.LogError($"Boss4出生 找不到出生点[{bornId}]");
            boss.Kill();
            return;
        }
        boss.SetPosition(born.GetStartPos());
        boss.SetFaceSide(born.faceSide);
        boss.SetSpineAnim(0, "birth", false);
        timer = TimerMgr.Instance.AddSingleTimer(boss.GetSpineAnimLength("birth") - Early, () =>
        {
            timer = null;
            boss.OnBornFinish();
        }, "Boss4 birth");
    }

    public void OnExit()
    {
        timer?.Destroy();
        timer = null;
    }
}
