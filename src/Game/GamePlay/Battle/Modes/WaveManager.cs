using ConfigData;

namespace GamePlay.Battle;

/// <summary>Sends the enemies of the chapter's wave table.</summary>
public sealed class WaveManager : IBattleModule
{
    /// <summary>The current wave of the main area.</summary>
    public int CurWave { get; private set; }

    /// <summary>Fires one row now and tells how many units it planned.</summary>
    public int GenEnemy(WaveTemplate.Data config, bool skipBorn) => throw new NotImplementedException();
    public void StartModTask(ModTask.Data config) => throw new NotImplementedException();

    /// <summary>Seconds until the next wave; the largest float when none is known.</summary>
    public float GetNextWaveRemainTime() => throw new NotImplementedException();
    public (int killed, int total) GetWaveKillProgress() => throw new NotImplementedException();

    /// <summary>What the map's hand-in point asks for: items, their counts, and the condition's id, 0 for none.</summary>
    public (int[]? ids, int[]? counts, int conditionId) GetHandInData() => throw new NotImplementedException();

    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) => throw new NotImplementedException();
    public override void ExitBattle() => throw new NotImplementedException();
}
