using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>What changes while a boss is there, and the weaker he gets.</summary>
public sealed class BossFightTests : IDisposable
{
    const int Ironcap = 3001, Bellcap = 3006, Kneecap = 3007;

    readonly UnitWorld world = new();

    public BossFightTests()
    {
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
    }

    static PlayerCharState Hero => BattleWorld.Hero;

    public void Dispose()
    {
        Assert.Empty(world.Errors);
        world.Dispose();
    }

    /// <summary>The landing place is up there: without him the run goes on.</summary>
    [Fact]
    public void Nobody_gets_up_to_the_roof_before_he_has_fallen()
    {
        EnemyCharState boss = Come(Ironcap, 1);
        Assert.True(MapObj.Instance.goTopLadderLock!.IsActive);
        boss.Kill();
        Assert.False(MapObj.Instance.goTopLadderLock.IsActive);
    }

    [Theory]
    [InlineData(1, new[] { 2002 })]
    [InlineData(0.6f, new[] { 2002, 2003 })]
    [InlineData(0.3f, new[] { 2002, 2003, 2004 })]
    public void Bellcap_calls_others_as_well_when_he_is_weak(float health, int[] kinds)
    {
        Come(Bellcap, health);
        SortedSet<int> helpers = [];
        for (int i = 0; i < 400; i++)
        {
            world.Host.Run(0.1);
            foreach (UnitState unit in BattleWorld.Battle.units.units.Values)
                if (unit is EnemyCharState { isSummon: true } helper) helpers.Add(helper.characterData.Id);
        }
        Assert.Equal(kinds, helpers);
    }

    /// <summary>Then he can be hit until he leaps anew.</summary>
    [Fact]
    public void Kneecap_leaps_up_to_three_times_in_a_row()
    {
        const int atOnce = 3;
        SkillObj leap = Come(Kneecap, 1).GetSkillObj(30070)!;
        int row = 0, longest = 0, rested = 1000;
        for (int frame = 0; frame < 200 * 60; frame++)
        {
            world.Host.Frame();
            if (leap.isFire && rested > 0) longest = Math.Max(longest, row = rested <= atOnce ? row + 1 : 1);
            rested = leap.isFire ? 0 : rested + 1;
        }
        Assert.InRange(longest, 2, 3);
    }

    EnemyCharState Come(int character, float health)
    {
        EnemyCharState boss = world.Spawn(character, Hero.GetPosition() + new Vector2(4, 0), 50);
        // Blow by blow, as in a fight.
        while (boss.HpRate > health) boss.ModResource(new(-boss.chaProp.hp / 20, 0));
        return boss;
    }
}
