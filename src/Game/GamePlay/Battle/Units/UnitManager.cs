namespace GamePlay.Battle;

public sealed class UnitManager : IBattleModule
{
    public int ActiveAreaIndex { get; set; }

    public UnitState AddChar(ConfigData.Character.Data data, CharState.InitArg arg) => throw new NotImplementedException();
    public PlayerCharState? GetPlayerChar() => throw new NotImplementedException();
    public void RefreshBattleSpeed() => throw new NotImplementedException();

    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() { }
}
