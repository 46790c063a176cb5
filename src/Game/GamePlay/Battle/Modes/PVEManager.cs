namespace GamePlay.Battle;

/// <summary>A run through a chapter: win by holding out at the extraction point, lose by dying.</summary>
public sealed class PVEManager : IBattleModule
{
    public DangerManager danger { get; private set; } = null!;
    public WaveManager waveManager { get; private set; } = null!;
    public BattleModTaskManager modTask { get; private set; } = null!;

    /// <summary>The hero has called the extraction and now waits for it.</summary>
    public void StartExtraction() => throw new NotImplementedException();
    public void Win() => throw new NotImplementedException();
    public void Fail(bool isBattery) => throw new NotImplementedException();

    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) => throw new NotImplementedException();
    public override void ExitBattle() { }
}
