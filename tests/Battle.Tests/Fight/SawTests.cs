using Engine.Drawing;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Cards that make another weapon of the saw disc.</summary>
public class SawTests : IDisposable
{
    const int Weapon = 500, Stay = 550, Summon = 551;

    readonly ShootingRange range;

    public SawTests() : this(false) { }

    protected SawTests(bool isMatch)
    {
        range = new(isMatch: isMatch);
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        Hero.GetSkillObj(100)!.NoOnTrigger = true;
        Hero.SetFaceSide(EFaceSide.Right);
        Hero.Learn(Weapon, true);
    }

    static PlayerCharState Hero => BattleWorld.Hero;
    static SkillObj Saw => Hero.GetSkillObj(Weapon)!;
    static BulletState Disc => Saw.fireBulletList[0];

    public void Dispose()
    {
        Assert.Empty(range.Errors);
        range.Dispose();
    }

    [Fact]
    public void It_races_until_it_hits()
    {
        Hero.Learn(504, true);
        range.Bring(2004, 4);
        WaitForDisc();
        Assert.Equal(10.5f, Disc.RealSpeed);
        range.RunUntilHits(Weapon, 1);
        Assert.Equal(3.5f, Disc.RealSpeed);
    }

    [Fact]
    public void It_vanishes_behind_the_outer_wall_and_in_the_earth()
    {
        range.Bring(2004, 4);
        WaitForDisc();
        DrawScope scope = new();
        Disc.prefab!.Get<InsideWalls>()!.Enter(ref scope);
        Assert.Equal((0, 0), (scope.Clip.X, scope.Clip.Y));
        Assert.InRange(scope.Clip.Z, 38, 58);
    }

    [Fact]
    public void It_grows_while_it_stands()
    {
        Hero.Learn(505, true);
        range.Bring(2004, 4);
        WaitForDisc();
        BulletState disc = Disc;
        range.Host.RunUntil(() => disc.MissToFreezePos, 3);
        Assert.Equal(1, disc.prefab!.LocalScale.X);
        range.Host.Run(1.1);
        Assert.Equal(1.8f, disc.prefab!.LocalScale.X, 0.001f);
        range.Host.Run(1.2);
        Assert.Equal(2, disc.prefab!.LocalScale.X);
        Assert.True(MapObj.FindGround(disc.GetPosition(), out Vector2 ground));
        Assert.InRange(disc.collider!.Bounds.Min.Y - ground.Y, -0.01f, 0.3f);
    }

    /// <summary>From either side.</summary>
    [Theory]
    [InlineData(-1.1f)]
    [InlineData(1.1f)]
    public void It_pulls_enemies_in(float distance)
    {
        Hero.Learn(506, true);
        range.Bring(2004, 4);
        range.Host.RunUntil(() => Saw.fireBulletList is [{ MissToFreezePos: true }], 5);
        float middle = Disc.GetPosition().X;
        CharState target = range.Bring(2001, middle + distance - Hero.GetPosition().X);
        range.Host.Run(0.4);
        Assert.InRange(MathF.Abs(target.GetPosition().X - middle), 0, 0.8f);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(3, 1.5f)]
    [InlineData(6, 2.5f)]
    public void Kills_bring_the_next_throw_nearer(int kills, float seconds)
    {
        Hero.Learn(507, true);
        for (int i = 0; i < kills; i++) range.Bring(2001, 2 + i * 0.4f, 1);
        range.Bring(2004, 2);
        WaitForDisc();
        range.Host.RunUntil(() => !Saw.isFire, 10);
        Assert.Equal(Saw.CdMax - seconds, Saw.cd, 0.05f);
    }

    [Fact]
    public void It_leaves_a_saw_where_it_ends()
    {
        Hero.Learn(508, true);
        range.Bring(2004, 4);
        WaitForDisc();
        BulletState disc = Disc;
        Vector2 end = default;
        range.Host.RunUntil(
            () =>
            {
                if (!disc.waitRemove) end = disc.GetPosition();
                return Hero.GetSkillObj(Stay)!.fireBulletList.Count > 0;
            },
            5);
        BulletState saw = Assert.Single(Hero.GetSkillObj(Stay)!.fireBulletList);
        Assert.Equal(end.X, saw.GetPosition().X, 0.01f);
        range.Host.Run(3.8);
        Assert.Equal(end.X, saw.GetPosition().X, 0.01f);
        range.Host.Run(0.4);
        Assert.Empty(Hero.GetSkillObj(Stay)!.fireBulletList);
        Assert.False(Hero.GetSkillObj(Stay)!.isFire);
    }

    [Fact]
    public void It_sends_out_blades_every_second()
    {
        Hero.Learn(509, true);
        range.Bring(2004, 4);
        WaitForDisc();
        SkillObj summon = Hero.GetSkillObj(Summon)!;
        range.Host.Run(0.9);
        Assert.Empty(summon.fireBulletList);
        range.Host.Run(0.3);
        Assert.Equal(2, summon.fireBulletList.Count);
        range.Host.Run(1);
        Assert.Equal(4, summon.fireBulletList.Count);
        range.RunUntilHits(Weapon, 4);
    }

    /// <summary>Two kills of one disc. The dead let nothing out.</summary>
    [Fact]
    public void Kills_free_blades()
    {
        Hero.Learn(510, true);
        range.Bring(2001, 2, 1);
        CharState last = range.Bring(2001, 3.5f, 1), other = range.Bring(2004, -3);
        SkillObj summon = Hero.GetSkillObj(Summon)!;
        range.Host.RunUntil(() => summon.fireBulletList.Count > 0, 5);
        Assert.Equal(2, summon.fireBulletList.Count);
        Assert.All(summon.fireBulletList, blade => Assert.True(Vector2.Distance(blade.tweenData.posStart, other.PointAt("PointMiddle")) < 0.1f));
        Assert.True(last.dead);
    }

    [Fact]
    public void Between_two_discs_everything_hits_harder()
    {
        Hero.Learn(511, true);
        range.Bring(2004, 4);
        WaitForDisc();
        Assert.Equal(0, Hero.Prop.AtkPlusDelta);
        range.Host.RunUntil(() => !Saw.isFire, 5);
        range.Host.Run(0.1);
        Assert.Equal(0.3f, Hero.Prop.AtkPlusDelta, 0.001f);
        range.Hits.Clear();
        range.RunUntilHits(Weapon, 1);
        range.Host.Run(0.1);
        Assert.Equal(0, Hero.Prop.AtkPlusDelta);
    }

    void WaitForDisc() => range.Host.RunUntil(static () => Saw.fireBulletList.Count > 0, 5);
}
