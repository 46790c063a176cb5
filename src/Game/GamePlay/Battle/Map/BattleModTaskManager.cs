namespace GamePlay.Battle;

public sealed class BattleModTaskManager : IBattleModule
{
    public void CheckTrigger() => throw new NotImplementedException();

    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() { }
}
