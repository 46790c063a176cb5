using GamePlay.Battle;

namespace Game.Tests.Battle;

public class ThunderTests : IDisposable
{
    readonly ShootingRange range;

    public ThunderTests() : this(false) { }

    protected ThunderTests(bool isMatch)
    {
        range = new(isMatch: isMatch);
    }

    static PlayerCharState Hero => BattleWorld.Hero;

    public void Dispose()
    {
        Assert.Empty(range.Errors);
        range.Dispose();
    }

    [Fact]
    public void Some_bolts_call_a_cloud_that_stays_with_its_target_for_a_while()
    {
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        Hero.GetSkillObj(100)!.NoOnTrigger = true;
        Hero.Learn(1000, true);
        Hero.Learn(1005, true);
        CharState target = range.Bring(2004, 3);
        SkillObj coil = Hero.GetSkillObj(1000)!;
        CallThunderCloud card = (CallThunderCloud)coil.effectList[0];
        List<UnitState> clouds = Hero.GetSkillObj(1050)!.summoner!.summonCharList;

        range.Host.RunUntil(() => card.AtkCount == 4, 30);
        Assert.Empty(clouds);
        range.Host.RunUntil(() => clouds.Count == 1, 10);
        Assert.Equal(0, card.AtkCount);
        coil.NoOnTrigger = true;
        range.Host.Run(1);
        int before = ShootingRange.Lost(target);
        target.SetPosition(target.GetPosition() + new Vector2(2, 0));
        range.Host.Run(4);
        Assert.True(ShootingRange.Lost(target) > before);
        Assert.Equal(0, Vector2.Distance(target.GetPosition(), clouds[0].GetPosition()), 0.3f);
        Assert.InRange(clouds[0].transAnimator!.Position.Y - target.hpBar!.Owner.Position.Y, 0.7f, 0.8f);
        // It has nobody left to strike: it rises to below the ceiling.
        target.Kill();
        range.Host.Run(1.5);
        Assert.Equal(5.8f, clouds[0].transAnimator!.LocalPosition.Y, 0.1f);
        range.Host.RunUntil(() => clouds.Count == 0, 8);
    }
}
