using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Cards that do more than change a number.</summary>
public class EffectTests : IDisposable
{
    readonly ShootingRange range;

    public EffectTests() : this(false) { }

    protected EffectTests(bool isMatch) => range = new(isMatch: isMatch);

    static PlayerCharState Hero => BattleWorld.Hero;

    public void Dispose() => range.Dispose();

    [Fact]
    public void Each_shot_of_a_magazine_hits_harder()
    {
        Hero.Learn(106, true);
        range.Bring(2004, 5);
        SkillObj gun = Hero.GetSkillObj(100)!;
        range.Host.RunUntil(() => gun.round == 11 && gun.fireBulletList.Count > 0, 10);
        Assert.Equal(0.015f * 9, gun.fireBulletList[^1].extendDamageData.baseFinalDelta, 0.0001f);
        range.Host.RunUntil(() => gun.round == 1, 10);
        range.Host.RunUntil(() => gun.round == 2 && gun.fireBulletList.Count > 0, 10);
        Assert.Equal(0, gun.fireBulletList[^1].extendDamageData.baseFinalDelta);
    }

    [Fact]
    public void Who_is_shot_may_burst()
    {
        // Three times 0.35 is always.
        for (int i = 0; i < 3; i++) Hero.Learn(107, true);
        CharState weak = range.Bring(2001, 3, 1);
        CharState beside = range.Bring(2004, 3.4f);
        range.Host.RunUntil(() => weak.dead, 5);
        range.Host.Run(0.1);
        Assert.Contains(range.Hits, static hit => hit.Type == DamageType.Bomb);
        Assert.True(ShootingRange.Lost(beside) > 250);
    }

    [Fact]
    public void A_skill_that_no_row_has_keeps_no_other_from_being_learnt()
    {
        Hero.GetSkillObj(100)!.AddEffectParam(new() { SkillId = 100, EffectLogic = "CommonHitTriggerBomb", Param = """{"skillIds":[99999,152]}""" });
        Assert.NotNull(Hero.GetSkillObj(152));
    }

    [Fact]
    public void Critical_cuts_bleed()
    {
        for (int i = 0; i < 12; i++) Hero.Learn(123, true);
        Hero.Learn(600, true);
        Hero.Learn(604, true);
        CharState target = range.Bring(2004, 1.2f);
        range.RunUntilHits(600, 8);
        BuffObj bleeding = target.GetBuff(3)!;
        Assert.InRange(bleeding.stack, 2, 3);
        range.Host.RunUntil(() => range.Hits.Exists(static hit => hit.Type == DamageType.Buff), 1);
    }

    [Fact]
    public void Lightning_strikes_again()
    {
        Hero.Learn(1000, true);
        for (int i = 0; i < 3; i++) Hero.Learn(1004, true);
        range.Bring(2004, 3);
        range.Host.Run(3.5);
        Assert.Equal(4, range.Hits.Count(static hit => hit.Weapon == 1000));
    }

    [Fact]
    public void Kills_may_call_robots_up_to_a_number()
    {
        Hero.Learn(117, true);
        SkillObj gun = Hero.GetSkillObj(100)!;
        gun.AddEffectParam(new() { SkillId = 100, EffectLogic = "CommonSummonKillSummon", Param = "{\"ratio\":1,\"max\":-198}" });
        SummonerState caller = Hero.GetSkillObj(153)!.summoner!;
        for (int i = 1; i <= 3; i++)
        {
            CharState weak = range.Bring(2001, 3, 1);
            range.Host.RunUntil(() => weak.dead, 5);
            range.Host.Run(0.1);
            Assert.Equal(Math.Min(i, 2), caller.summonCharList.Count);
        }
        Assert.All(caller.summonCharList, static robot => Assert.Equal(Hero.camp, robot.camp));
        range.Bring(2004, 4);
        range.Host.RunUntil(() => range.Hits.Exists(hit => hit.Attacker is RobotCharState), 8);
    }
}
