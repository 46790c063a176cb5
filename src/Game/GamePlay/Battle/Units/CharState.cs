namespace GamePlay.Battle;

public abstract class CharState : UnitState;
