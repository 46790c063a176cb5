namespace GamePlay.Battle;

/// <summary>A unit's own copies of the rows that it uses, with everything that it has learnt in this battle.</summary>
public sealed class UnitProperty;
