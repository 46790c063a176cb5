namespace GamePlay.Battle;

public class SummonerState;
