namespace GamePlay.Battle;

public class SummonerState
{
    public static void InitStatic() => throw new NotImplementedException();
}
