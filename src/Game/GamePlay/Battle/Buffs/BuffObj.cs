namespace GamePlay.Battle;

public class BuffObj;
