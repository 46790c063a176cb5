namespace GamePlay.Battle;

/// <summary>Makes enemies stronger as the battle goes on.</summary>
public sealed class DangerManager : IBattleModule
{
    public int lv { get; private set; }
    public int curStage { get; private set; } = 1;
    public ConfigData.DangerStage.Data curStageConfig { get; private set; } = null!;

    /// <summary>The level of enemies born now.</summary>
    public int curEnemyLv => throw new NotImplementedException();

    /// <summary>The level that the player is shown.</summary>
    public int showEnemyLv => throw new NotImplementedException();
    public bool IsMaxStage => throw new NotImplementedException();

    public void SetCurStage(int stage) => throw new NotImplementedException();
    public void EnemyLvUp() => throw new NotImplementedException();

    public override void Update(float dt) => throw new NotImplementedException();
    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() { }
}
