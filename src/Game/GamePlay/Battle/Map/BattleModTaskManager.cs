namespace GamePlay.Battle;

public sealed class BattleModTaskManager : IBattleModule
{
    /// <summary>A new wave has begun: a mission may begin with it. There are none yet.</summary>
    public void CheckTrigger() { }

    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() { }
}
