namespace GamePlay.Battle;

/// <summary>What goes with a change of a unit's hit points: how it shows, and whether it kills at once.</summary>
public record struct ResourceArgs(bool isCrit, bool isInstantKill, bool isMiss, bool isImmune, ConfigData.ESeriesType seriesType);
