/*
 * Checks how cards change the ring of blades that turns around the hero: its speed, size, reach,
 * bleeding and end. The constructor gives him the weapon in a fresh range, and each test learns
 * its cards, brings an enemy close enough to be cut and reads the blades in the skill's list while
 * the clock runs. Cards act on the skill's data or on blades already in the air, so it matters
 * whether a card is learned before the ring appears or after. Most tests wait for the first blades
 * before they measure.
 */
using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Cards that make another weapon of the halo blades.</summary>
public class SaberTests : IDisposable
{
    /// <summary>
    /// The ring itself, and the skill that holds the blades once they have left it.
    /// </summary>
    const int Weapon = 600, Fly = 650;

    readonly ShootingRange range;

    public SaberTests() : this(false) { }

    /// <summary>
    /// A derived class can pass true to run the same tests in a match. Skill 100 is kept from
    /// triggering, so that the hits come from the blades.
    /// </summary>
    protected SaberTests(bool isMatch)
    {
        range = new(isMatch: isMatch);
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        Hero.GetSkillObj(100)!.NoOnTrigger = true;
        Hero.Learn(Weapon, true);
    }

    static PlayerCharState Hero => BattleWorld.Hero;
    static SkillObj Sabers => Hero.GetSkillObj(Weapon)!;

    public void Dispose()
    {
        Assert.Empty(range.Errors);
        range.Dispose();
    }

    [Fact]
    public void Critical_hits_speed_them_up_for_a_while()
    {
        Hero.Learn(605, true);
        // Twelve times the same card, so that the hits are critical and the outcome doesn't hang
        // on luck.
        for (int i = 0; i < 12; i++) Hero.Learn(123, true);
        CharState target = range.Bring(2004, 1.2f);
        range.Host.RunUntil(() => Sabers.fireBulletList.Count > 0, 5);
        // Read before the first hit, as the speed to which they must return.
        float speed = Sabers.fireBulletList[0].RealRotateSpeed;
        range.RunUntilHits(Weapon, 1);
        range.Host.Run(0.1);
        Assert.All(Sabers.fireBulletList, blade => Assert.Equal(speed + 1, blade.RealRotateSpeed, 0.001f));
        target.Kill();
        // With the target dead no critical hit can renew the effect, so it must have run out after
        // 3.2 seconds.
        range.Host.Run(3.2);
        Assert.All(Sabers.fireBulletList, blade => Assert.Equal(speed, blade.RealRotateSpeed, 0.001f));
        // The check before it would also pass with no blades at all.
        Assert.NotEmpty(Sabers.fireBulletList);
    }

    [Fact]
    public void They_fly_off_at_the_end()
    {
        Hero.Learn(606, true);
        range.Bring(2004, 1.2f);
        SkillObj flying = Hero.GetSkillObj(Fly)!;
        range.Host.RunUntil(() => flying.fireBulletList.Count > 0, 10);
        Assert.Equal(2, flying.fireBulletList.Count);
        // Taken at the start of the flight, as the point from which the distance is measured.
        Vector2 middle = Hero.PointAt("PointMiddle");
        range.Host.Run(0.5);
        foreach (BulletState blade in flying.fireBulletList)
        {
            Vector2 way = blade.GetPosition() - middle;
            // Both directions have length 1, so their product is 1 when they agree; 0.01 less
            // allows about eight degrees.
            Assert.InRange(way.Length(), 4, 6);
            // It points to where it flies, as it did in the ring.
            Assert.Equal(1, Vector2.Dot(Vector2.Normalize(way), Utils.RotateByZ(Vector2.UnitY, blade.GetCurRotate())), 0.01f);
        }
        range.Host.Run(1);
        Assert.Empty(flying.fireBulletList);
    }

    /// <summary>Silver spent before the card counts as well.</summary>
    [Fact]
    public void Silver_lets_them_grow()
    {
        Hero.bagState.AddMoney(1001, 200, false);
        // The sums spent are 30, 49 and 100 in the end. Sizes of 1.08, 1.08 and 1.32 fit 0.08 for
        // each full 25: one step, still one, then four.
        Hero.bagState.CostMoney(1001, 30);
        Hero.Learn(607, true);
        Assert.Equal(1.08f, Sabers.Data.BulletScale, 0.001f);
        range.Bring(2004, 1.2f);
        range.Host.RunUntil(() => Sabers.fireBulletList.Count > 0, 5);
        Hero.bagState.CostMoney(1001, 19);
        Assert.Equal(1.08f, Sabers.Data.BulletScale, 0.001f);
        Hero.bagState.CostMoney(1001, 51);
        Assert.Equal(1.32f, Sabers.Data.BulletScale, 0.001f);
        // No time has passed since the last payment, so blades already in the air must grow at
        // once.
        Assert.All(Sabers.fireBulletList, blade => Assert.Equal(1.32f, blade.prefab!.LocalScale.X, 0.001f));
    }

    [Theory]
    [InlineData(0.8f), InlineData(1.5f)]
    public void Larger_ones_still_hit_whoever_stands_close(float distance)
    {
        const int Seconds = 9;
        range.Bring(2004, distance);
        range.Host.Run(Seconds);
        int before = range.Hits.Count;
        Assert.NotEqual(0, before);
        foreach (int card in (int[])[602, 602, 607, 1206]) Hero.Learn(card, true);
        Hero.bagState.AddMoney(1001, 400, false);
        Hero.bagState.CostMoney(1001, 400);
        Assert.True(Sabers.Data.BulletScale > 2);
        range.Host.Run(Seconds);
        // The count goes on from the first half. With 10 hits before, 20 are needed in all, so the
        // large blades must hit at least as often as the small ones did.
        Assert.True(range.Hits.Count >= before * 2, $"{before} hits before, {range.Hits.Count - before} after");
    }

    [Fact]
    public void A_ring_neither_shows_nor_cuts_below_the_floor()
    {
        // Brought before the hero is lifted by 7.04, so that it stands below him, where a large
        // ring would reach through the floor.
        CharState below = range.Bring(2101, 0);
        Hero.SetPosition(Hero.GetPosition() + new Vector2(0, 7.04f));
        range.Bring(2004, 1.5f);
        foreach (int card in (int[])[602, 602, 607, 1206]) Hero.Learn(card, true);
        Hero.bagState.AddMoney(1001, 400, false);
        Hero.bagState.CostMoney(1001, 400);
        range.RunUntilHits(Weapon, 5);
        Assert.Equal(0, ShootingRange.Lost(below));
        // Each blade is cut off at the height of the hero's feet, give or take 0.1.
        Assert.All(Sabers.fireBulletList, static blade => Assert.Equal(Hero.GetPosition().Y, blade.prefab!.Get<FloorEdge>()!.Height!.Value, 0.1f));
    }

    /// <summary>Every tick of the bleeding is a critical hit here.</summary>
    [Fact]
    public void Bleeding_ends()
    {
        Hero.Learn(604, true);
        for (int i = 0; i < 12; i++) Hero.Learn(123, true);
        CharState target = range.Bring(2004, 1.2f);
        range.Host.RunUntil(() => target.GetBuff(3) != null, 10);
        // No new ring may start, and the target is moved out of reach of the old one. If the
        // bleeding were still there after ten seconds, its own critical ticks would have kept it
        // alive.
        Sabers.NoOnTrigger = true;
        target.SetPosition(Hero.GetPosition() + new Vector2(6, 0));
        range.Host.Run(10);
        Assert.Null(target.GetBuff(3));
    }

    /// <summary>The old ring goes on, and ends while the next one flies.</summary>
    [Fact]
    public void A_frozen_hero_has_no_more_of_them_afterwards()
    {
        range.Bring(2004, 1.2f);
        range.Host.RunUntil(() => Sabers.fireBulletList.Count > 0, 5);
        BuffTemplate.Data ice = BuffTemplate.Copy(21)!;
        ice.Time = 0.1f;
        Hero.AddBuff(Hero, null, ice);
        range.Host.Run(12);
        // Fifteen seconds in steps of a tenth, enough to see rings come and go. More than two
        // blades at any step would mean that some were left over from the ring before the ice.
        for (int i = 0; i < 150; i++)
        {
            range.Host.Run(0.1);
            Assert.InRange(Sabers.fireBulletList.Count, 0, 2);
        }
    }

    [Fact]
    public void A_lasting_ring_is_called_once()
    {
        // Made by hand and not learned, so that the test itself decides when it is triggered.
        SkillObj ring = Logic.CreateSkill("LightSaberSkill");
        ring.OnInit(Hero, Skill.Get(Weapon)!);
        range.Bring(2004, 1.2f);
        range.Host.Run(0.1);
        ring.cd = 0;
        Assert.True(ring.CheckTrigger());
        ring.OnTrigger();
        Assert.Equal(2, ring.fireBulletList.Count);
        // The waiting time is cleared again, so the refusal must come from the ring that is still
        // there.
        ring.cd = 0;
        Assert.False(ring.CheckTrigger());
    }
}
