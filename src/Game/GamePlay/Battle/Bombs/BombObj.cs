namespace GamePlay.Battle;

public class BombObj;
