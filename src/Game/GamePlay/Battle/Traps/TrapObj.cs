namespace GamePlay.Battle;

public class TrapObj
{
    public static void InitStatic() => throw new NotImplementedException();
}
