namespace GamePlay.Battle;

public sealed class UnitPlayerData : UnitData
{
    public override float AtkSpeedDelta => AllSkillCdDelta;
}
