namespace GamePlay.Battle;

public sealed class UnitEnemyData : UnitData
{
    /// <summary>The danger lets enemies strike faster.</summary>
    public override float AtkSpeedDelta => BattleManager.Instance.GetModule<PVEManager>()!.danger.curStageConfig.AtkSpeed[(int)characterData.EnemyType];
}
