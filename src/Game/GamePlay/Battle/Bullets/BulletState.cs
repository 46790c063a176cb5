namespace GamePlay.Battle;

public class BulletState;
