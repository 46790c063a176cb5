namespace GamePlay.Battle;

public sealed class BattleModTaskManager : IBattleModule
{
    /// <summary>A wave changes: a mission may begin. There are none yet.</summary>
    public void CheckTrigger() { }

    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() { }
}
