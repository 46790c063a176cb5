namespace GamePlay.Battle;

/// <summary>Makes the battle's objects by the class names that the tables hold.</summary>
public static class Logic
{
    public static Task InitializeAsync() => throw new NotImplementedException();
    public static void Initialize() => throw new NotImplementedException();

    public static SkillObj CreateSkill(string? skillName) => throw new NotImplementedException();
    public static BulletState CreateBullet(string? bulletName) => throw new NotImplementedException();
    public static BuffObj CreateBuff(string? buffName, UnitState caster, UnitState carrier, SkillObj? skill, ConfigData.BuffTemplate.Data buffModel) => throw new NotImplementedException();
    public static BombObj CreateBomb(string? bombName) => throw new NotImplementedException();
    public static TrapObj CreateTrap(string? trapName) => throw new NotImplementedException();
    public static BaseEffect CreateEffect(string? effectName) => throw new NotImplementedException();

    /// <summary>Null when no class has the name.</summary>
    public static GemEffect? CreateGemEffect(string? effectName) => throw new NotImplementedException();
    public static SummonerState CreateSummoner(string? summonerName) => throw new NotImplementedException();

    /// <summary>Null when no class has the name.</summary>
    public static CharState? CreateChar(string? charName) => throw new NotImplementedException();
}
