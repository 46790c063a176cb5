namespace GamePlay.Battle;

public abstract class UnitState;
