/*
 * Overrides the attack speed delta, for which UnitData itself answers 0.
 */
namespace GamePlay.Battle;

public sealed class UnitEnemyData : UnitData
{
    public override float AtkSpeedDelta => throw new NotImplementedException();
}
