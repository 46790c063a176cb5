namespace GamePlay.Battle;

public class TrapObj;
