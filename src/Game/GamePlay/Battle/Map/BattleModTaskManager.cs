namespace GamePlay.Battle;

/// <summary>Missions that come up in the middle of a battle. There are none yet.</summary>
public sealed class BattleModTaskManager : IBattleModule
{
<<<<<<< HEAD
    /// <summary>A new wave comes: it may bring a mission.</summary>
=======
    /// <summary>A wave changes: a mission may begin. There are none yet.</summary>
>>>>>>> battle-units
    public void CheckTrigger() { }

    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() { }
}
