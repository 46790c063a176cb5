using Engine.UI;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Cards that make another weapon of the fire flask.</summary>
public class FlaskTests : IDisposable
{
    const int Flask = 200;

    readonly ShootingRange range;

    public FlaskTests() : this(false) { }

    protected FlaskTests(bool isMatch)
    {
        range = new(isMatch: isMatch);
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        Hero.GetSkillObj(100)!.NoOnTrigger = true;
        Hero.Learn(Flask, true);
    }

    static PlayerCharState Hero => BattleWorld.Hero;
    static SkillObj Skill => Hero.GetSkillObj(Flask)!;
    static int Throws => Skill.fireBulletList.Count;

    public void Dispose() => range.Dispose();

    /// <summary>Learnt three times, every throw brings it.</summary>
    [Fact]
    public void Fire_rains_on_others_than_the_target()
    {
        for (int i = 0; i < 3; i++) Hero.Learn(206, true);
        range.Bring(2004, 2);
        CharState far = range.Bring(2004, -5.5f);
        range.Host.RunUntil(() => ShootingRange.Lost(far) > 0, 5);
    }

    [Fact]
    public void Its_fire_goes_out_when_its_time_is_over()
    {
        TrapObj fire = BattleWorld.Battle.traps.AddTrap(Skill, Flask, Hero.GetPosition())!;
        CanvasGroup flames = fire.prefab.Get<CanvasGroup>()!;
        range.Host.Run(fire.data.LifeTime - 0.1);
        Assert.Equal((true, 1), (fire.prefab.IsActive, flames.Alpha));
        // It dies down: flames as tall as a man don't vanish from one frame to the next. The next fire burns bright again.
        range.Host.Run(0.2);
        Assert.True(fire.prefab.IsActive);
        Assert.InRange(flames.Alpha, 0.1f, 0.9f);
        range.Host.Run(0.3);
        Assert.Equal((false, 1), (fire.prefab.IsActive, flames.Alpha));
    }

    /// <summary>A flask that hits somebody who flies bursts there, but flames hang on nothing.</summary>
    [Fact]
    public void Its_fire_burns_on_the_floor_below()
    {
        TrapObj fire = BattleWorld.Battle.traps.AddTrap(Skill, Flask, Hero.GetPosition() + new Vector2(0, 2.5f))!;
        Assert.Equal(Hero.GetPosition().Y, fire.prefab.Position.Y, 0.05f);
    }

    /// <summary>A flask that leaps through the floor would burn where nobody is.</summary>
    [Fact]
    public void It_meets_its_target_in_slow_frames_too()
    {
        range.Bring(2001, 2);
        range.Host.Run(10, 1 / 15f);
        Assert.Equal(3, range.Hits.Count(static hit => hit.Type == DamageType.Bomb));
    }

    /// <summary>Eight hundredths, and of a boss no more than three times the attack that the hero has with all his gear.</summary>
    [Theory]
    [InlineData(5_000, 200)]
    [InlineData(1_000_000, 200)]
    [InlineData(1_000_000, 1_000)]
    public void A_throw_burns_a_share_of_the_targets_health(int hp, int attack)
    {
        Hero.Learn(207, true);
        Hero.unitNumerical.Atk = attack;
        CharState target = range.Bring(2004, 2, hp);
        range.RunUntilHits(Flask, 1);
        // The hit itself isn't always the same.
        Assert.Equal(Math.Min(target.chaProp.hp * 0.08, 3 * attack), ShootingRange.Lost(target) - range.Hits.Sum(static hit => hit.Damage), 25.0);
    }

    /// <summary>The burst reaches more than it can hit, and who was there longer would come first.</summary>
    [Fact]
    public void In_a_crowd_a_throw_hits_for_whom_it_was_meant()
    {
        for (int i = 0; i < 8; i++) range.Bring(2004, 2.5f);
        CharState target = range.Bring(2004, 2);
        range.RunUntilHits(Flask, 1);
        Assert.True(ShootingRange.Lost(target) > 0);
    }

    [Fact]
    public void Whoever_is_hurt_throws_back()
    {
        range.Bring(2004, 3);
        Skill.cd = 100;
        range.Host.Run(0.1);
        Hero.Learn(208, true);
        Hurt(0.8f);
        Assert.Equal(2, Throws);
        Hurt(0.01f);
        Assert.Equal(2, Throws);

        Hero.resource = new(Hero.chaProp.hp, 0);
        Hero.Learn(209, true);
        Hurt(0.17f);
        Assert.Equal(3, Throws);
        // The rest of the first loss counts.
        Hurt(0.001f);
        Assert.Equal(4, Throws);
    }

    [Fact]
    public void A_kill_brings_the_next_throw_nearer()
    {
        float reduced = 0;
        MessageCenter.Register(MessageConst.SkillReduceCD, args => reduced += (float)args[1]);
        Hero.Learn(210, true);
        range.Bring(2001, 2, 1);
        range.Host.RunUntil(() => reduced > 0, 5);
        Assert.Equal(ConfigData.Skill.Get(Flask)!.Cd * 0.2f, reduced, 0.001f);
    }

    [Fact]
    public void Some_throws_are_followed_by_another_at_once()
    {
        Hero.Learn(211, true);
        CharState target = range.Bring(2004, 3);
        int again = 0;
        for (int i = 0; i < 40; i++)
        {
            target.SetPosition(Hero.GetPosition() + new Vector2(3, 0));
            Skill.cd = 0;
            range.Host.RunUntil(() => Throws > 0, 1);
            if (Skill.cd <= 0 || Throws > 1) again++;
            range.Host.RunUntil(() => Throws == 0, 3);
        }
        Assert.InRange(again, 5, 25);
    }

    static void Hurt(float share) => Hero.ModResource(new(-(int)(share * Hero.chaProp.hp), 0));
}
