/*
 * Tests weapon 700, which summons lasers that hang by the hero and burn enemies, and the cards
 * that change it. A test learns its cards first, brings its enemies, and then calls Call, which
 * learns the weapon and returns once a beam burns. After that it reads the summoned lasers through
 * Lasers and Laser, the parts of the first one's beam through Beam, and damage through the range.
 * Dispose also fails a test whose battle recorded errors.
 */
using GamePlay.Battle;

namespace Game.Tests.Battle;

public class LaserTests : IDisposable
{
    const int Card = 700, Brute = 2004;

    readonly ShootingRange range;

    public LaserTests() : this(false) { }

    protected LaserTests(bool isMatch)
    {
        range = new(isMatch: isMatch);
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        Hero.GetSkillObj(100)!.NoOnTrigger = true;
    }

    static PlayerCharState Hero => BattleWorld.Hero;
    /// <summary>
    /// Looks at the live list of the skill, so the weapon must have been learnt before.
    /// </summary>
    static List<UnitState> Lasers => Hero.GetSkillObj(700)!.summoner!.summonCharList;
    /// <summary>
    /// Whichever laser is first at the moment; it throws when none is out and may be another one
    /// later.
    /// </summary>
    static LaserCharState Laser => (LaserCharState)Lasers[0];

    /// <summary>From the laser on.</summary>
    static List<LaserBullet> Beam => [.. Laser.mainSkill.fireBulletList.Cast<LaserBullet>().Where(static part => !part.waitRemove).OrderBy(static part => part.Index)];

    public void Dispose()
    {
        Assert.Empty(range.Errors);
        range.Dispose();
    }

    [Fact]
    public void Burns_until_its_time_is_over_and_comes_again()
    {
        CharState target = range.Bring(Brute, -3);
        Call();
        // The enemy stands at -3, to the left, so the laser must turn that way and tilt by a
        // positive angle.
        Assert.Equal((EFaceSide.Left, true), (Laser.faceSide, Laser.transAnimator!.LocalAngle > 0));
        range.Host.Run(4);
        Assert.InRange(ShootingRange.Lost(target), 1, 1_000_000);
        // Kept in a local because Laser can't be read once the list is empty.
        LaserCharState first = Laser;
        range.Host.RunUntil(static () => Lasers.Count == 0, 5);
        Assert.True(first.isReleased);
        range.Host.Run(1);
        int before = ShootingRange.Lost(target);
        range.Host.Run(1);
        Assert.Equal(before, ShootingRange.Lost(target));
        range.Host.RunUntil(static () => Lasers.Count == 1, 7);
    }

    [Fact]
    public void A_beam_leaps_on_and_closes_its_gaps()
    {
        for (int i = 0; i < 2; i++) Hero.Learn(704, true);
        CharState[] all = [range.Bring(Brute, 2), range.Bring(Brute, 3.5f), range.Bring(Brute, 5), range.Bring(Brute, 6.5f)];
        Call();
        // One target without cards and one more for each of the two cards, so three burn and the
        // fourth is left out.
        Assert.Equal(all[..3], Beam.Select(static part => part.target));
        all[1].Kill();
        range.Host.Run(0.2f);
        // The dead one's place is taken by the next behind it, and the free part goes on to the
        // fourth enemy.
        Assert.Equal([all[0], all[2], all[3]], Beam.Select(static part => part.target));
        all[0].Kill();
        range.Host.Run(0.2f);
        Assert.Equal([all[2], all[3]], Beam.Select(static part => part.target));
    }

    /// <summary>Also when there is nobody else.</summary>
    [Fact]
    public void Whoever_comes_back_into_reach_burns_again()
    {
        CharState target = range.Bring(Brute, 3);
        Call();
        Vector2 near = target.GetPosition();
        // Thirty units are out of reach, and there is no other enemy to turn to. The part stays in
        // the list but is switched off, so Beam[0] can still be read.
        target.SetPosition(near + new Vector2(30, 0));
        range.Host.Run(0.5f);
        Assert.False(Beam[0].prefab!.IsOn);
        int before = ShootingRange.Lost(target);
        target.SetPosition(near);
        range.Host.Run(1);
        Assert.True(Beam[0].prefab!.IsOn);
        Assert.True(ShootingRange.Lost(target) > before);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(706, true)]
    public void A_card_lets_it_burn_all_on_the_way(int card, bool isHit)
    {
        if (card > 0) Hero.Learn(card, true);
        range.Bring(Brute, 3);
        // Stands just behind the target, so a bare beam must leave it unhurt.
        CharState beside = range.Bring(Brute, 3.3f);
        Call();
        range.Host.Run(1);
        Assert.Equal(isHit, ShootingRange.Lost(beside) > 0);
    }

    [Fact]
    public void A_card_makes_it_hotter_each_second()
    {
        Hero.Learn(707, true);
        range.Bring(Brute, 3);
        Call();
        range.Host.Run(0.9f);
        double first = Average();
        // The first window ends about one second after the beam began; the second opens at about
        // 4.2. The expected 1.8 is what 0.2 more for each of four full seconds gives.
        range.Host.Run(3.2f);
        range.Hits.Clear();
        range.Host.Run(0.9f);
        Assert.Equal(1.8, Average() / first, 0.1);
    }

    [Fact]
    public void The_slowed_burn_more()
    {
        Hero.Learn(710, true);
        CharState target = range.Bring(Brute, 3);
        Call();
        range.Host.Run(2);
        double before = Average();
        // A copy, so that the longer time stays within this test. At 100 seconds the slow outlasts
        // the two that are measured.
        ConfigData.BuffTemplate.Data slow = ConfigData.BuffTemplate.Copy(11)!;
        slow.Time = 100;
        target.AddBuff(Hero, null, slow);
        range.Hits.Clear();
        range.Host.Run(2);
        Assert.Equal(1.6, Average() / before, 0.06);
    }

    [Fact]
    public void Kills_let_it_stay_up_to_twice_as_long()
    {
        Hero.Learn(708, true);
        range.Bring(Brute, 3, 1);
        Call();
        range.Host.Run(1);
        Assert.Equal(1.1f, Laser.LifeTimeDelta, 0.001f);
        // One kill is worth 0.1, as just seen. From 1.95 the next would lead to 2.05, which shows
        // that the limit of 2 holds.
        Laser.LifeTimeDelta = 1.95f;
        range.Bring(Brute, 3, 1);
        range.Host.Run(1);
        Assert.Equal(2, Laser.LifeTimeDelta);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(709, true)]
    public void A_card_lets_it_follow_its_hero(int card, bool follows)
    {
        if (card > 0) Hero.Learn(card, true);
        range.Bring(Brute, 3);
        Call();
        Vector2 before = Laser.GetPosition();
        Hero.SetPosition(Hero.GetPosition() + new Vector2(-2, 0));
        range.Host.Run(1);
        Assert.Equal(follows ? -2 : 0, Laser.GetPosition().X - before.X, 0.2f);
    }

    [Fact]
    public void Lasers_hang_side_by_side()
    {
        for (int i = 0; i < 3; i++) Hero.Learn(703, true);
        range.Bring(Brute, 3);
        Call();
        Assert.Equal(4, Lasers.Count);
        // Pairs the lasers with their places in the order they were summoned: two in the middle,
        // then one on either side. Zip stops at the shorter list, so the count has to be checked
        // before.
        Assert.All(new[] { 0, 0, -0.6f, 0.6f }.Zip(Lasers), pair => Assert.InRange(pair.Second.GetPosition().X - Hero.GetPosition().X - pair.First, -0.11f, 0.11f));
    }

    /// <summary>What he had out before goes on, and goes while the next ones are there.</summary>
    [Fact]
    public void A_frozen_hero_has_no_more_of_them_afterwards()
    {
        for (int i = 0; i < 2; i++) Hero.Learn(702, true);
        range.Bring(Brute, 3);
        Call();
        ConfigData.BuffTemplate.Data ice = ConfigData.BuffTemplate.Copy(21)!;
        ice.Time = 0.1f;
        Hero.AddBuff(Hero, null, ice);
        // Twelve seconds let the lasers from before the freeze run out. The loop then looks 150
        // times in 15 seconds, so even a short overlap of two would be noticed.
        range.Host.Run(12);
        for (int i = 0; i < 150; i++)
        {
            range.Host.Run(0.1f);
            Assert.InRange(Lasers.Count, 0, 1);
        }
    }

    /// <summary>
    /// Throws if no plain hit has been recorded, so callers let the beam burn for a while first.
    /// </summary>
    double Average() => range.Hits.Where(static hit => !hit.IsCrit).Average(static hit => hit.Damage);

    /// <summary>Learns the weapon and waits for its first beam.</summary>
    void Call()
    {
        Hero.Learn(Card, true);
        // The count is asked first because Beam reads the first laser, which an empty list doesn't
        // have.
        range.Host.RunUntil(static () => Lasers.Count > 0 && Beam.Count > 0, 3);
        range.Host.Run(0.1f);
    }
}
