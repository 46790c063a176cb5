namespace GamePlay.Battle;

/// <summary>Missions that come up in the middle of a battle. There are none yet.</summary>
public sealed class BattleModTaskManager : IBattleModule
{
    /// <summary>A new wave comes: it may bring a mission.</summary>
    public void CheckTrigger() { }

    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() { }
}
