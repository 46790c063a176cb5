namespace GamePlay.Battle;

public class BombObj
{
    public static void InitStatic() => throw new NotImplementedException();
}
