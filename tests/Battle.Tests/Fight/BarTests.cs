using ConfigData;
using Engine.Drawing;
using GamePlay.Battle;

namespace Game.Tests.Battle;

public sealed class BarTests
{
    /// <summary>The card.</summary>
    const int MoreHealth = 121;

    [Fact]
    public void Bars_show_losses_and_go_when_all_is_well()
    {
        using ShootingRange range = new();
        EnemyCharState foe = range.Place(2001, 5, 2000);
        int full = foe.resource.hp, quarter = full / 4;
        HpBar bar = foe.hpBar!;
        BattleWorld.Battle.Pause();
        Assert.False(bar.goRoleBar.IsOn);

        foe.ModResource(new(-quarter, 0));
        Assert.True(bar.goRoleBar.IsOn);
        Assert.Equal(1, Shown(bar));
        // The battle may stand still meanwhile.
        range.Host.Run(0.3);
        Assert.Equal(0.75f, Shown(bar), 0.001f);
        Assert.True(bar.spriteRoleHpBack.Material!.GetFloat("_FillAmount") > 0.76f);
        range.Host.Run(0.4);
        Assert.Equal(0.75f, bar.spriteRoleHpBack.Material.GetFloat("_FillAmount"), 0.001f);

        foe.ModResource(new(quarter, 0));
        range.Host.Run(0.4);
        Assert.True(bar.goRoleBar.IsOn);
        range.Host.Run(0.2);
        Assert.False(bar.goRoleBar.IsOn);
    }

    [Fact]
    public void The_hero_always_sees_how_he_is()
    {
        using ShootingRange range = new();
        PlayerCharState hero = BattleWorld.Hero;
        HpBar bar = hero.hpBar!;
        Assert.True(bar.goRoleBar.IsOn);
        Color well = bar.spriteRoleHp.Material!.Color;
        hero.ModResource(new(-hero.chaProp.hp * 6 / 10, 0));
        Color hurt = bar.spriteRoleHp.Material.Color;
        Assert.False(hero.IsInDanger);
        range.Host.Run(0.4);
        Assert.Equal(hero.HpRate, Shown(bar), 0.01f);
        hero.ModResource(new(-hero.chaProp.hp * 2 / 10, 0));
        Assert.True(hero.IsInDanger);
        Assert.Equal(3, new HashSet<Color> { well, hurt, bar.spriteRoleHp.Material.Color }.Count);

        // The heart leaves the last of it in sight.
        Vector4 health = bar.spriteRoleHp.WorldBounds, heart = bar.goHeart!.Get<SpriteRenderer>()!.WorldBounds;
        Assert.InRange(heart.Z, health.X, float.Lerp(health.X, health.Z, 0.05f));

        hero.data.ReviveList.Push(0.5f);
        hero.ModResource(new(-hero.resource.hp, 0));
        range.Host.RunUntil(() => !hero.dead, 5);
        Assert.Equal((true, 0.5f), (bar.goRoleBar.IsOn, Shown(bar)));
    }

    [Fact]
    public void Numbers_of_many_hits_lie_side_by_side_or_add_up()
    {
        using ShootingRange range = new();
        BattleWorld.Hero.GetSkillObj(100)!.NoOnTrigger = true;
        PlayerCharState hero = BattleWorld.Hero;
        EnemyCharState foe = range.Place(2001, 0.5f);
        for (int i = 0; i < 30; i++) foe.ModResource(new(-1000, 0), new() { isCrit = i % 3 == 0 });
        HitNum[] shown = Numbers();
        Assert.InRange(shown.Length, 2, 10);
        Assert.Equal(30_000, shown.Sum(static one => int.Parse((one.goCrit.IsOn ? one.txtCritNum : one.txtNormalNum).Content)));
        // He stands before the foe: one must see his face, and how he is.
        Assert.All(shown, one => Assert.False(Area.Holds(hero.Bounds, one.Owner.Position) || Area.Holds(hero.hpBar!.Bounds, one.Owner.Position)));
        AssertApart(shown);

        // They have only begun to fade.
        range.Host.Run(0.52);
        for (int i = 0; i < 10; i++) foe.ModResource(new(-1000, 0));
        AssertApart(Numbers());

        static void AssertApart(HitNum[] shown)
        {
            for (int i = 0; i < shown.Length; i++)
            {
                for (int j = 0; j < i; j++)
                {
                    Vector2 apart = Vector2.Abs(shown[i].Owner.Position - shown[j].Owner.Position);
                    Assert.True(apart.X > 1.2f || apart.Y > 0.41f, $"{apart}");
                }
            }
        }
    }

    [Theory]
    [InlineData(3007, 2101, -1.5f, 1.2f, 1)]
    [InlineData(2102, 2001, -1.2f, 1, 0.7f)]
    public void Numbers_of_small_foes_leave_bosses_and_elites_their_faces(int large, int small, float below, float halfWidth, float halfHeight)
    {
        using ShootingRange range = new();
        BattleWorld.Hero.GetSkillObj(100)!.NoOnTrigger = true;
        EnemyCharState giant = range.Place(large, 6), foe = range.Place(small, 6.3f);
        // A boss's entrance holds the battle.
        BattleWorld.Battle.Resume();
        range.Host.Run(0.1);
        Vector2 face = giant.PointAt(Constants.BATTLE_POINT_TOP_KEY) + new Vector2(0, below);
        for (int i = 0; i < 10; i++) foe.ModResource(new(-1000, 0));
        HitNum[] shown = Numbers();
        Assert.NotEmpty(shown);
        Assert.All(shown, one => Assert.True(Vector2.Abs(one.Owner.Position - face) is var apart && (apart.X > halfWidth || apart.Y > halfHeight)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Numbers_hide_neither_behind_the_hero_nor_below_his_bar_and_what_he_has_lost(bool drives)
    {
        using ShootingRange range = new();
        PlayerCharState hero = BattleWorld.Hero;
        hero.GetSkillObj(100)!.NoOnTrigger = true;
        if (drives) MapObj.AddVehicle(1, hero.GetPosition()).GetIn(hero);
        EnemyCharState small = range.Place(2001, -0.5f), elite = range.Place(2102, -2);
        hero.charObj!.hurtSign!.Show(3000, -1);
        range.Host.Run(0.1);
        for (int i = 0; i < 10; i++)
        {
            small.ModResource(new(-1000, 0));
            elite.ModResource(new(-1000, 0));
        }
        Vector4 bar = hero.hpBar!.goRoleBar.FindBelow("back")!.Get<SpriteRenderer>()!.WorldBounds;
        HitNum[] shown = Numbers();
        Assert.NotEmpty(shown);
        Assert.All(shown, one =>
        {
            Vector2 place = one.Owner.Position;
            Assert.False(place.X > bar.X - 1 && place.X < bar.Z && place.Y > bar.Y - 0.2f && place.Y < bar.W + 0.2f, $"{place} is below the bar");
            Assert.False(Area.Holds(hero.charObj.hurtSign.Bounds, place), $"{place} is below what he has lost");
            Assert.True(!drives || MathF.Abs(place.X - hero.GetPosition().X) > 2.1f, $"{place} is behind the vehicle");
        });
    }

    [Fact]
    public void A_drone_pales_behind_a_bar_and_before_the_player()
    {
        using ShootingRange range = new(isMatch: true);
        PlayerCharState hero = BattleWorld.Hero;
        hero.Learn(400, true);
        range.Host.RunUntil(() => hero.Helpers.OfType<DroneCharState>().Any(), 10);
        DroneCharState drone = hero.Helpers.OfType<DroneCharState>().First();
        CharState rival = range.Bring(2001, 6);
        Check(() => rival.hpBar!.goRoleBar.Position, 0.3f);
        Check(() => rival.hpBar!.goRoleBar.Position + Vector2.UnitY, 1);
        Check(() => hero.PointAt(Constants.BATTLE_POINT_TOP_KEY) - Vector2.UnitY, 0.3f);

        void Check(Func<Vector2> place, float alpha)
        {
            for (int frame = 0; frame < 30; frame++)
            {
                Vector2 middle = drone.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY) - drone.GetPosition();
                drone.SetPosition(place() - middle);
                range.Host.Frame();
            }
            Assert.Equal(alpha, drone.charObj!.fade!.Alpha, 0.01f);
        }
    }

    /// <summary>Its health is learned before the battle begins.</summary>
    [Fact]
    public void Whoever_wears_an_outfit_with_health_begins_with_a_full_bar()
    {
        using BattleWorld world = new();
        int plain = BattleWorld.Hero.chaProp.hp;
        AccountManager.Instance.SkillDressed = SkinSuit.Keys.First(static suit => SkinSuit.Get(suit)!.BattleLearnIds is [MoreHealth, ..]);
        BattleWorld.Battle.ExitBattle();
        world.Host.Run(1);
        world.StartBattle();
        world.Host.Run(0.5);
        PlayerCharState hero = BattleWorld.Hero;
        Assert.True(hero.chaProp.hp > plain);
        Assert.Equal(1, hero.HpRate);
        Assert.Equal(1, Shown(hero.hpBar!));
    }

    static HitNum[] Numbers() =>
        [.. BattleRoot.GetLayer(BattleRoot.BehindHero).Children.Where(static one => one.IsActive).Select(static one => one.Get<HitNum>()).OfType<HitNum>()];

    static float Shown(HpBar bar) => bar.spriteRoleHp.Material!.GetFloat("_FillAmount");
}
