namespace GamePlay.Battle;

public class EnemyCharState : CharState;
