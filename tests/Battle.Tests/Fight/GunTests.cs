using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Cards that make another weapon of the gun.</summary>
public class GunTests : IDisposable
{
    readonly ShootingRange range;
    int shots;

    public GunTests() : this(false) { }

    protected GunTests(bool isMatch)
    {
        range = new(isMatch: isMatch);
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        MessageCenter.Register(MessageConst.PlayerFireMachineBullet, _ => shots++);
    }

    static PlayerCharState Hero => BattleWorld.Hero;
    static SkillObj Gun => Hero.GetSkillObj(100)!;

    public void Dispose() => range.Dispose();

    /// <summary>In the first shot of a magazine, and in the 22nd.</summary>
    [Theory]
    [InlineData(110, 3, 3)]
    [InlineData(111, 5, 5)]
    [InlineData(112, 1, 12)]
    public void A_shot_flies_in_more_directions(int card, int first, int late)
    {
        Hero.Learn(card, true);
        range.Bring(2004, 5);
        Assert.Equal(first, DirectionsOfRound(1));
        Assert.Equal(late, DirectionsOfRound(22));
    }

    /// <summary>Two magazines with the reload between them take 6.4 battle seconds in quick frames.</summary>
    [Theory]
    [InlineData(60, 1)]
    [InlineData(15, 1)]
    [InlineData(12, 1)]
    [InlineData(60, 1.5f)]
    [InlineData(60, 2)]
    public void Fires_as_fast_however_slowly_the_frames_come_and_however_fast_the_battle_goes(int frames, float speed)
    {
        BattleWorld.Battle.data.SpeedList[1] = speed;
        BattleWorld.Battle.ChangeSpeed();
        range.Bring(2004, 1);
        range.Host.RunUntil(() => shots >= 48, 7 / speed, 1f / frames);
    }

    /// <summary>As when he stops his car.</summary>
    [Fact]
    public void Whoever_moves_otherwise_in_the_middle_of_a_shot_shoots_on()
    {
        range.Bring(2004, 5);
        Gun.target = BattleWorld.Battle.units.FindFirstTarget(Gun);
        Gun.OnTrigger();
        Hero.SetSpineIdle();
        range.Host.RunUntil(() => shots > 2, 3);
    }

    [Fact]
    public void Extra_bullets_come_before_the_magazine_and_are_counted_down()
    {
        Hero.Learn(109, true);
        // So many bullets push him away.
        range.Bring(2004, 1);
        range.Host.RunUntil(() => shots == 20, 10);
        Assert.Equal((1, 80, 80), (Gun.round, Gun.extraRound, Hero.GetBuff(7)!.stack));
        range.Host.RunUntil(() => Gun.round == 2, 30);
        Assert.Equal((101, 0), (shots, Gun.extraRound));
        Assert.Null(Hero.GetBuff(7));
    }

    [Fact]
    public void Forty_bullets_load_twenty_big_ones()
    {
        Hero.Learn(113, true);
        range.Bring(2004, 1); // they push him far
        range.Host.RunUntil(() => Gun.Data.BulletScale > 1, 30);
        Assert.Equal(2, Gun.Data.Atk1);
        int before = shots;
        Assert.InRange(before, 39, 40);
        range.Host.RunUntil(() => Gun.Data.BulletScale == 1, 30);
        Assert.Equal(1, Gun.Data.Atk1);
        Assert.Equal(before + 20, shots);
    }

    /// <summary>Learnt more often than anybody could, so that chance has no say.</summary>
    [Theory]
    [InlineData(114, 13, 400)]
    [InlineData(116, 1, 120)]
    public void Bullets_bring_blasts(int card, int times, int damage)
    {
        for (int i = 0; i < times; i++) Hero.Learn(card, true);
        range.Bring(2004, 4);
        range.Host.Run(8);
        Assert.Contains(range.Hits, hit => hit.Type == DamageType.Bomb && hit.Weapon == 100 && hit.Damage >= damage);
    }

    [Fact]
    public void The_slowed_are_hit_harder()
    {
        Hero.Learn(115, true);
        CharState target = range.Bring(2004, 4);
        range.RunUntilHits(100, 10);
        double before = Average();
        range.Hits.Clear();
        ConfigData.BuffTemplate.Data slow = ConfigData.BuffTemplate.Copy(11)!;
        slow.Time = 100;
        target.AddBuff(Hero, null, slow);
        range.RunUntilHits(100, 10);
        Assert.Equal(1.5, Average() / before, 0.06);

        double Average() => range.Hits.Where(static hit => !hit.IsCrit).Average(static hit => hit.Damage);
    }

    /// <summary>From the start of a magazine to the 21st bullet.</summary>
    [Fact]
    public void Every_bullet_has_a_better_chance_than_the_last()
    {
        Hero.Learn(108, true);
        range.Bring(2004, 5);
        range.Host.RunUntil(() => Gun.round == 22 && Gun.fireBulletList.Count > 0, 10);
        Assert.Equal(0.025f * 20, Gun.fireBulletList[^1].extendDamageData.critRatio, 0.0001f);
    }

    /// <summary>Of the bullets that a round has fired.</summary>
    int DirectionsOfRound(int round)
    {
        range.Host.RunUntil(() => Gun.round == round + 1, 10);
        float age = Gun.fireBulletList.Min(static bullet => bullet.timeElapsed);
        return Gun.fireBulletList.Where(bullet => bullet.timeElapsed == age).Select(static bullet => MathF.Round(Utils.AngleFromUp(bullet.tweenData.dir))).Distinct().Count();
    }
}
