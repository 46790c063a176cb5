/*
 * Checks the list of prefabs loaded before a battle: long enough that nothing is loaded during
 * play, yet without what this player cannot meet. What has been loaded is read from the keys of
 * PoolManager's private pool dictionary, found by its field name.
 */
using System.Collections;
using System.Reflection;
using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

public sealed class PreloadTests
{
    static readonly FieldInfo pools = typeof(PoolManager).GetField("battlePoolDic", BindingFlags.NonPublic | BindingFlags.Static)!;

    static string[] Loaded => [.. ((IDictionary)pools.GetValue(null)!).Keys.Cast<string>()];

    [Fact]
    public void Nothing_has_to_be_loaded_while_a_battle_runs()
    {
        using BattleWorld world = new();
        string[] before = Loaded;
        PlayerCharState hero = BattleWorld.Battle.units.GetPlayerChar()!;
        // Keeps the hero alive for the two minutes, so that the battle runs on.
        hero.immuneTime = 1000;
        foreach (int card in BattleLearn.Keys)
            if (BattleLearn.Get(card)!.GroupType is int weapon && hero.data.IsWeaponUnlock(weapon)) hero.Learn(card, true);
        world.Host.Run(120);
        hero.data.ReviveList.Push(1);
        // Kills the hero with a revive in hand, so that dying and coming back are covered as well.
        hero.ModResource(new(-100000, 0));
        world.Host.RunUntil(() => !hero.dead, 4);
        Assert.Empty(Loaded.Except(before));
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void What_the_player_cannot_meet_is_left_out()
    {
        using BattleWorld world = new();
        List<string> some = BattleWorld.Battle.data.GetFilteredPreloadList(), all = BattleWorld.Battle.data.GetFullPreloadList();
        Assert.Empty(some.Except(all));
        Assert.Contains(Character.Get(2001)!.Prefab, some);

        // One of the rifle's cards makes robots of the dead.
        Assert.Contains(Bullet.Get(850)!.Prefab, some);

        // The nova is for players of level 4.
        Assert.DoesNotContain(Bullet.Get(1100)!.Prefab, some);
        Assert.Contains(Bullet.Get(1100)!.Prefab, all);
    }
}
