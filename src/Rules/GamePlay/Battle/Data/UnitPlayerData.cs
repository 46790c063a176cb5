namespace GamePlay.Battle;

/// <summary>The record of whoever is no enemy of the chapter: heroes, opponents of a match, helpers, pets, survivors.</summary>
public sealed class UnitPlayerData : UnitData
{
    public override float AtkSpeedDelta => AllSkillCdDelta;
}
