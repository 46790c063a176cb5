using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>Puts a hero onto the map.</summary>
public sealed class PlayerCharState_Born : IStateNode
{
    static bool isReported;

    PlayerCharState player = null!;
    StateMachine machine = null!;

    public void OnCreate(StateMachine machine)
    {
        this.machine = machine;
        player = (PlayerCharState)machine.Owner!;
        isReported = false;
    }

    public void OnEnter()
    {
        if (UnitState.BattleManager.mapObj.GetBorn((int)machine.GetBlackboardValue(CharState.SM_KEY_BORN_ID)!) is { } born)
        {
            player.SetPosition(born.GetStartPos());
            player.SetFaceSide(born.faceSide);
        }
        else
        {
            ReportMissing();
        }
        player.OnBornFinish();
    }

    public void OnExit() => player.HasGravity = true;

    /// <summary>Reports a missing spawn point, once in a battle: it may be asked for in every frame.</summary>
    public static void ReportMissing()
    {
        if (!isReported) DLog.LogError($"没有配置选择出生点 BORN_ID[{Constants.PLAYER_BORN_ID}]");
        isReported = true;
    }
}
