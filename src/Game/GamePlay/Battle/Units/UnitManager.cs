namespace GamePlay.Battle;

public sealed class UnitManager : IBattleModule
{
    public readonly Dictionary<Engine.Physics.Collider, UnitState> collider2D2Unit = [];

    public int ActiveAreaIndex { get; set; }

    public UnitState AddChar(ConfigData.Character.Data data, CharState.InitArg arg) => throw new NotImplementedException();
    public void AddUnit(UnitState unit) => throw new NotImplementedException();
    public PlayerCharState? GetPlayerChar() => throw new NotImplementedException();
    public void RefreshBattleSpeed() => throw new NotImplementedException();

    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() { }
}
