namespace GamePlay.Battle;

public sealed class BulletManager : IBattleModule
{
    public void RefreshBattleSpeed() => throw new NotImplementedException();

    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() { }
}
