using GamePlay.Battle;

namespace Playthrough;

/// <summary>The key to the boss's room, and the fight behind it. Times are battle seconds, 0 for what never came; health is a share.</summary>
sealed class BossStory
{
    static readonly EBattleMoneyId[] Keys = [EBattleMoneyId.Key1, EBattleMoneyId.Key2, EBattleMoneyId.Key3, EBattleMoneyId.Key4];

    EnemyCharState? boss;

    public double KeyAt { get; private set; }
    public double BossAt { get; private set; }
    public double BossFellAt { get; private set; }

    /// <summary>What the boss has left.</summary>
    public double BossHealth { get; private set; }

    /// <summary>What the hero had when the boss came, and the least he had until it was over.</summary>
    public double HeroHealth { get; private set; }
    public double HeroLowest { get; private set; }

    public void Look(float now)
    {
        if (BattleManager.Instance is not { inBattle: true } battle || battle.units?.GetPlayerChar() is not { isInited: true } hero) return;
        if (KeyAt == 0 && Keys.Any(key => hero.bagState.GetMoneyCount((int)key) > 0)) KeyAt = Math.Round(now);
        if (BossFellAt > 0) return;
        double health = HealthOf(hero);
        if (boss == null)
        {
            boss = FindBoss();
            if (boss == null) return;
            BossAt = Math.Round(now);
            HeroHealth = HeroLowest = health;
        }
        HeroLowest = Math.Min(HeroLowest, health);
        BossHealth = boss.dead ? 0 : HealthOf(boss);
        if (boss.dead) BossFellAt = Math.Round(now);
    }

    static EnemyCharState? FindBoss()
    {
        foreach (UnitState unit in BattleManager.Instance.units.units.Values)
            if (unit is EnemyCharState { isBoss: true, isInited: true } found) return found;
        return null;
    }

    static double HealthOf(CharState one) => Math.Round(Math.Max(0, one.resource.hp) / (double)one.chaProp.hp, 2);
}
