namespace GamePlay.Battle;

/// <summary>The record of a chapter's enemy.</summary>
public sealed class UnitEnemyData : UnitData
{
    /// <summary>The danger lets enemies strike faster.</summary>
    public override float AtkSpeedDelta => BattleManager.Instance.GetModule<PVEManager>()!.danger.curStageConfig.AtkSpeed[(int)characterData.EnemyType];
}
