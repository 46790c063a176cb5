using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Panel;

/// <summary>The moments of a fight in which a player must see at once where he is and how he is.</summary>
static class FightScreens
{
    const float Gathering = 6, Calling = 8;

    static BattleManager Battle => BattleManager.Instance;
    static PlayerCharState Hero => BattleWorld.Hero;

    public static IEnumerable<ScreenCase> All()
    {
        yield return new("fight crowd", GatherCrowd, Gathering);
        yield return new("fight drones", static () => Learn(400), Calling);
        yield return new("fight hurt", static () => Hurt(0.7f), 0.1);
        yield return new("fight nearly dead", static () => Hurt(0.2f), 0.3);
        yield return new("fight shield", Shield, 0.5);
        yield return new("fight fallen", Die, 0.6);
        yield return new("fight revived", static () => { }, 2.8);
        yield return new("fight over", Disperse);
    }

    /// <summary>Comes from both sides and lives long.</summary>
    static void GatherCrowd()
    {
        Battle.Resume();
        // Whoever dies leaves no card: the choice would cover the fight.
        Battle.data.killDropCount = KillDrop.Keys.Max();
        int[] kinds = [2001, 2002, 2001, 2003, 2001, 2004, 2002, 2101, 2005, 2001];
        for (int i = 0; i < kinds.Length; i++)
        {
            WaveTemplate.Data wave = new() { HpDelta = 100, SpeedF = 1, Wave = 1 };
            UnitState foe = Battle.units.AddChar(Character.Get(kinds[i])!, new() { wave = wave, bornId = Constants.PLAYER_BORN_ID, skipBorn = true })!;
            foe.SetPosition(Hero.GetPosition() + new Vector2((i % 2 == 0 ? 1 : -1) * (3 + i * 0.3f), 0));
        }
    }

    /// <summary>A weapon with each of its cards.</summary>
    static void Learn(int weapon)
    {
        Hero.immuneTime = 20;
        foreach (int card in BattleLearn.Keys.Where(id => BattleLearn.Get(id)!.GroupType == weapon).Order()) Hero.unitLearn.Learn(card, true);
    }

    static void Hurt(float left)
    {
        Hero.resource = new((int)(Hero.chaProp.hp * left) + 124, 0);
        Hero.ModResource(new(-124, 0));
    }

    static void Shield()
    {
        const int Strong = 10_000;
        Hero.chaProp = Hero.chaProp with { shield = Strong };
        Hero.ModResource(new(Hero.chaProp.hp / 2, Strong));
    }

    static void Die()
    {
        Hero.data.ReviveList.Push(1);
        Hero.ModResource(new(-Hero.resource.healthPool, 0));
    }

    static void Disperse()
    {
        foreach (UnitState unit in Battle.units.units.Values.ToArray())
            if (unit is EnemyCharState { isBoss: false, dead: false }) unit.ModResource(default, new() { isInstantKill = true });
    }
}
