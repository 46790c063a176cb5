namespace GamePlay.Battle;

// A hero who flees through a gate gains time by it, but isn't safe for good: whoever has no other way to him comes through the gates as well.
public partial class EnemyCharState
{
    /// <summary>Seconds after the hero went through a gate until the first enemy follows.</summary>
    const float Lead = 5;

    bool MayFollow => BattleManager.data.totalTime - BattleManager.units.PassedGateAt > Lead;

    /// <summary>The gates through which an enemy gets to the hero; null when he needs none, or none helps him.</summary>
    /// <param name="isShutOut">A locked door is in his way.</param>
    public (MapBlockPortal In, MapBlockPortal Out)? FindGates(bool isShutOut) =>
        (isShutOut || IsElsewhere) && MayFollow && player is { dead: false } hero ? BattleManager.mapObj.FindGates(this, hero) : null;

    public void EnterGate(MapBlockPortal exit)
    {
        curState = EUnitState.Born;
        StateMachine!.SetBlackboardValue(EnemyCharState_Gate.SM_KEY_EXIT, exit);
        StateMachine.ChangeState<EnemyCharState_Gate>();
    }

    public void LeaveGate()
    {
        StartIdle();
        StartFixCurState();
    }

    void FollowOut()
    {
        if (IsFlying)
        {
            // No wall stops a bat: it only has to belong to the hero's area to fly there.
            areaIndex = Constants.AREA_INDEX_MAIN;
            return;
        }
        target = player;
        RunFixedState(EUnitState.Move, mainSkill);
    }
}
