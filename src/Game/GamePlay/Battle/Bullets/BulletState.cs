namespace GamePlay.Battle;

public class BulletState
{
    public static void InitStatic() => throw new NotImplementedException();
}
