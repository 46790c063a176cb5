namespace GamePlay.Battle;

public abstract class CharState : UnitState
{
    public ConfigData.Character.Data characterData = null!;
    public int skillSuit;

    public EEnemyType enemyType => characterData.EnemyType;
    public bool isBoss => enemyType == EEnemyType.Boss;

    /// <summary>What a character is born with.</summary>
    public sealed class InitArg
    {
        public bool hasBornPos;
        public Vector2 bornPos;
        public int bornId;
        public ConfigData.WaveTemplate.Data? wave;
        public bool skipBorn;
        public int camp;
        public SummonerState? summoner;
        public UnitNumerical? numerical;
        public int areaIndex;
        public bool bornNearPlayer;
        public int petId;
        public int petIndex;
    }
}
