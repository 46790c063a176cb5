namespace GamePlay.Battle;

public class PlayerCharState : CharState;
