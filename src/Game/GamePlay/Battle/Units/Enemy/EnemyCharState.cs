namespace GamePlay.Battle;

public class EnemyCharState : CharState
{
    public ConfigData.WaveTemplate.Data? wave;
    public int WaveId;

    public static new void InitStatic() => throw new NotImplementedException();
}
