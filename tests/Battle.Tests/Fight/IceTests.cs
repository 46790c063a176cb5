/*
 * Plays the ice weapon, skill 300, in a simulated battle and judges its cards by what comes out:
 * recorded hits, buffs, positions and shields. The constructor silences the hero's skill 100 and
 * learns ice, so a test that needs shots switches 100 back on itself. The usual course is to learn
 * a card, bring enemies at a distance along x, run the host until enough hits are recorded, then
 * assert. Hero is read from the static BattleWorld, which is why the range is disposed of after a
 * test.
 */
using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Cards that make more of a thrown block of ice.</summary>
public class IceTests : IDisposable
{
    /// <summary>
    /// Slow and Frostbite are looked up as buffs, Ice as a skill. The numbers of cards are counted
    /// apart from both: 302 is also learnt as a card further down.
    /// </summary>
    const int Ice = 300, Slow = 1, Frostbite = 302;

    readonly ShootingRange range;

    public IceTests() : this(false) { }

    /// <summary>
    /// Lets a derived class run the inherited tests in a match instead of a chapter.
    /// </summary>
    protected IceTests(bool isMatch)
    {
        range = new(isMatch: isMatch);
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        Hero.GetSkillObj(100)!.NoOnTrigger = true;
        Hero.Learn(Ice, true);
    }

    static PlayerCharState Hero => BattleWorld.Hero;

    public void Dispose() => range.Dispose();

    /// <summary>The block itself is a hit, and so is its blast. Who only stands near is hit once.</summary>
    [Fact]
    public void Direct_hits_freeze_once()
    {
        Hero.Learn(304, true);
        CharState target = range.Bring(2001, 0.8f), beside = range.Bring(2001, 1.9f);
        range.RunUntilHits(Ice, 2);
        Assert.Equal((false, true), (target.controlState.canMove, beside.controlState.canMove));
        // Being frozen must also show in the position: a second later it may differ by no more
        // than 0.01.
        float place = target.GetPosition().X;
        range.Host.Run(1);
        Assert.Equal(place, target.GetPosition().X, 0.01f);
        // The thaw has to be seen first, or the last assertion couldn't tell a second freeze from
        // the first one still lasting.
        range.Host.RunUntil(() => target.controlState.canMove, 3);
        range.RunUntilHits(Ice, 3);
        Assert.True(target.controlState.canMove);
    }

    /// <summary>Learnt so often that chance has no say. The block sets off one more blast for each time, and so does its own blast.</summary>
    [Fact]
    public void Hits_burst_again()
    {
        for (int i = 0; i < 3; i++) Hero.Learn(305, true);
        range.Bring(2004, 3);
        range.RunUntilHits(Ice, 1);
        range.Host.Run(0.5);
        // Three cards at two sources make 2 * 3 = 6 blasts on top of the one hit, 7 in all. A
        // further throw landing within the half second would spoil the count.
        Assert.Equal(1 + 2 * 3, range.Hits.Count(static hit => hit.Weapon == Ice));
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void Only_the_slowed_shatter_when_they_are_shot(bool isSlow, bool shatters)
    {
        Hero.Learn(306, true);
        // With the throw silenced, a blast counted for Ice can come from nothing but the
        // shattering.
        Hero.GetSkillObj(Ice)!.NoOnTrigger = true;
        CharState weak = range.Bring(2001, 3, 1);
        CharState beside = range.Bring(2004, 3.5f);
        // Row 11 of the templates is what GetBuff finds under Slow, which is 1; the two numbers
        // aren't interchangeable.
        if (isSlow) weak.AddBuff(Hero, null, BuffTemplate.Get(11)!);
        // Shooting starts after the slow is on, so the first shot already meets a slowed victim.
        Hero.GetSkillObj(100)!.NoOnTrigger = false;
        range.Host.RunUntil(() => weak.dead, 5);
        range.Host.Run(0.1);
        Assert.Equal(shatters, range.Hits.Exists(static hit => hit is { Weapon: Ice, Type: DamageType.Bomb }));
        Assert.Equal(shatters, beside.GetBuff(Slow) != null);
    }

    [Fact]
    public void Kills_by_ice_raise_all_damage_for_a_while()
    {
        Hero.Learn(307, true);
        range.Bring(2004, 4);
        Hero.GetSkillObj(100)!.NoOnTrigger = false;
        range.RunUntilHits(100, 10);
        double before = Average();
        Hero.GetSkillObj(100)!.NoOnTrigger = true;
        // Waits until the last bullet is gone as well, since a late one could kill the victim that
        // ice has to kill.
        range.Host.RunUntil(static () => Hero.GetSkillObj(100) is { isFire: false, fireBulletList.Count: 0 }, 10);
        range.Bring(2001, 2.5f, 1);
        range.Host.RunUntil(static () => Hero.GetBuff(301) != null, 10);
        // Drops the shots from before the buff, which would pull the second average down.
        range.Hits.Clear();
        Hero.GetSkillObj(100)!.NoOnTrigger = false;
        range.RunUntilHits(100, 10);
        Assert.Equal(1.3, Average() / before, 0.06);

        // Critical hits are left out because a few of them among ten shots would shift the mean by
        // more than the 0.06 allowed.
        double Average() => range.Hits.Where(static hit => hit is { Weapon: 100, IsCrit: false }).Average(static hit => hit.Damage);
    }

    [Fact]
    public void Ice_grows_as_it_bounces()
    {
        Hero.Learn(302, true);
        Hero.Learn(308, true);
        range.Bring(2004, 3);
        range.Bring(2004, -3);
        SkillObj ice = Hero.GetSkillObj(Ice)!;
        List<float> sizes = [];
        // The condition never holds, so this runs the full 4 seconds and serves to look at the
        // block again and again.
        range.Host.TryRunUntil(() =>
        {
            // Sizes are rounded before they are compared, so one size seen many times is listed
            // once.
            if (ice.fireBulletList is [{ prefab: { } block }, ..] && !sizes.Contains(MathF.Round(block.LocalScale.X, 2))) sizes.Add(MathF.Round(block.LocalScale.X, 2));
            return false;
        }, 4);
        // A factor of 1.3 for each bounce: 1, then 1.3, then 1.3 * 1.3 = 1.69.
        Assert.Equal([1, 1.3f, 1.69f], sizes.Take(3));
        Assert.InRange(range.Hits.Count(static hit => hit.Weapon == Ice), 3, 6);
    }

    [Fact]
    public void The_second_throw_at_somebody_bites()
    {
        Hero.Learn(309, true);
        CharState target = range.Bring(2004, 3);
        range.RunUntilHits(Ice, 1);
        range.Host.Run(3);
        Assert.NotNull(target.GetBuff(Slow));
        Assert.Null(target.GetBuff(Frostbite));
        range.RunUntilHits(Ice, 2);
        range.Host.Run(1.1);
        Assert.Contains(range.Hits, static hit => hit is { Weapon: Ice, Type: DamageType.Buff, Damage: > 50 });
        range.Host.RunUntil(() => target.GetBuff(Frostbite) == null, 4);
    }

    [Fact]
    public void Frost_shields_whoever_laid_it()
    {
        Hero.Learn(310, true);
        Hero.GetSkillObj(Ice)!.NoOnTrigger = true;
        range.Bring(2004, 1.5f);
        range.Host.RunUntil(static () => Hero.resource.shield > 0, 5);
        Assert.Contains(range.Hits, static hit => hit is { Weapon: Ice, Type: DamageType.Trap });
        int shield = Hero.resource.shield;
        // Five units away from the frost the shield must neither grow nor shrink for two seconds.
        Hero.SetPosition(Hero.GetPosition() - new Vector2(5, 0));
        range.Host.Run(2);
        Assert.Equal(shield, Hero.resource.shield);
    }

    /// <summary>Its first ship comes with the third throw, the next with the sixth.</summary>
    [Fact]
    public void Every_third_throw_sends_ships_to_both_sides()
    {
        Hero.Learn(311, true);
        range.Bring(2004, 3);
        range.Bring(2004, -3);
        SkillObj ice = Hero.GetSkillObj(Ice)!;
        ice.NoOnTrigger = true;
        List<int> hits = [];
        for (int i = 0; i < 6; i++)
        {
            // The skill is silenced, so the throws are made by hand; the target is chosen anew
            // before each.
            ice.RefreshTarget();
            ice.OnTrigger();
            range.Host.Run(2);
            hits.Add(range.Hits.Count(static hit => hit is { Weapon: Ice, Type: DamageType.Bullet }));
        }
        // Running totals: the third throw's ships hit the enemy on either side, which makes 2, and
        // the sixth's make 4. The zeros show that plain throws don't count as Bullet hits.
        Assert.Equal([0, 0, 2, 2, 2, 4], hits);
    }
}
