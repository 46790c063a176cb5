using ConfigData;
using Engine.UI;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>A pair of gates between two areas of a map.</summary>
public sealed class PortalTests : IDisposable
{
    const string Template = "Assets/Bundles/Prefabs/Map/Portal.prefab";

    readonly MapWorld world = new();

    /// <summary>His hands are free for the gates.</summary>
    public PortalTests() => MapWorld.Map.searchPointList.ForEach(static point => point.Owner.SetActive(false));

    public void Dispose() => world.Dispose();

    [Fact]
    public void Who_rests_in_a_portal_comes_out_of_the_other_and_stays_there()
    {
        Vector2 near = BattleWorld.Hero.GetPosition() + new Vector2(3, 0), far = near - new Vector2(10, 0);
        MapBlockPortal here = Add(near, 0), there = Add(far, 1);
        (here.link, there.link) = (there, here);
        world.Host.Run(0.1);
        world.Stand(near, 2 * Constants.PORTAL_BAR_TIME);
        Assert.Equal(near.X, BattleWorld.Hero.GetPosition().X, 0.1f);

        here.UnlockFinish();
        there.UnlockFinish();
        world.Stand(near, Constants.PORTAL_BAR_TIME + 0.1);
        Assert.True(BattleWorld.Battle.IsPause);
        world.Host.Run(1.7);
        Assert.False(BattleWorld.Battle.IsPause);
        Assert.Equal((far.X, 1), (BattleWorld.Hero.GetPosition().X, BattleWorld.Battle.units.ActiveAreaIndex));

        world.Host.Run(3 * Constants.PORTAL_BAR_TIME);
        Assert.Equal(far.X, BattleWorld.Hero.GetPosition().X, 0.1f);
        world.Stand(far + new Vector2(3, 0), 0.3);
        world.Stand(far, Constants.PORTAL_BAR_TIME + 2);
        Assert.Equal((near.X, 0), (BattleWorld.Hero.GetPosition().X, BattleWorld.Battle.units.ActiveAreaIndex));
    }

    [Fact]
    public void What_he_sits_in_fades_with_him_and_comes_out_too()
    {
        Vector2 near = BattleWorld.Hero.GetPosition() + new Vector2(3, 0), far = near - new Vector2(10, 0);
        MapBlockPortal here = Add(near, 0), there = Add(far, 0);
        (here.link, there.link) = (there, here);
        world.Host.Run(0.1);
        here.UnlockFinish();
        there.UnlockFinish();
        VehicleObj vehicle = MapObj.AddVehicle(1, near);
        vehicle.GetIn(BattleWorld.Hero);
        world.Host.RunUntil(() => vehicle.GetPosition().X < near.X - 1, Constants.PORTAL_BAR_TIME + 2);
        Assert.Equal(0, vehicle.fade.Alpha);
        world.Host.Run(2);
        Assert.Equal((true, 1), (BattleWorld.Hero.isInVehicle, vehicle.fade.Alpha));
    }

    /// <summary>His bubble stood there without him, and leapt to the other gate.</summary>
    [Fact]
    public void What_surrounds_him_fades_with_him()
    {
        const int Bubble = 900, Sabers = 600;
        PlayerCharState hero = BattleWorld.Hero;
        hero.Learn(Bubble, true);
        hero.Learn(Sabers, true);
        world.Host.RunUntil(() => hero.goShield!.IsActive, 10);
        hero.GetSkillObj(Sabers)!.TriggerRound();
        BulletState saber = hero.GetSkillObj(Sabers)!.fireBulletList[0];
        CanvasGroup blade = saber.prefab!.Get<CanvasGroup>()!;
        hero.EnterPortal(hero.GetPosition() - new Vector2(10, 0));
        world.Host.Run(0.6);
        Assert.Equal((true, 0, 0), (hero.goShield!.IsActive, hero.prefab.Get<CanvasGroup>()!.Alpha, blade.Alpha));
        world.Host.RunUntil(() => blade.Alpha > 0.5f, 2);
        Assert.InRange(saber.GetPosition().X, hero.GetPosition().X - 1, hero.GetPosition().X + 1);
        world.Host.Run(2);
        Assert.Equal(1, hero.prefab.Get<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void Who_comes_out_of_a_closed_portal_pays_for_the_way_back_only_when_he_returns_to_it()
    {
        Vector2 near = BattleWorld.Hero.GetPosition() + new Vector2(3, 0), far = near - new Vector2(10, 0);
        MapBlockPortal here = Add(near, 0), there = Add(far, 0);
        (here.link, there.link) = (there, here);
        world.Host.Run(0.1);
        here.UnlockFinish();
        MapWorld.SetSilver(100);
        world.Stand(near, Constants.PORTAL_BAR_TIME + 2);
        Assert.Equal(far.X, BattleWorld.Hero.GetPosition().X, 0.1f);
        world.Host.Run(4);
        Assert.Equal(100, BattleWorld.Hero.bagState.GetMoneyCount(EBattleMoneyId.Silver));

        world.Stand(far + new Vector2(4, 0), 0.3);
        world.Stand(far, 4);
        Assert.True(there.IsUnlock);
        Assert.True(BattleWorld.Hero.bagState.GetMoneyCount(EBattleMoneyId.Silver) < 100);
    }

    /// <summary>Who stands still can't defend himself: nobody kills a boss from behind a gate.</summary>
    [Fact]
    public void Foes_whom_he_has_left_behind_are_safe_from_him_and_his_robots()
    {
        const int Robots = 800;
        PlayerCharState hero = BattleWorld.Hero;
        BattleWorld.ShutLoot();
        BattleWorld.Battle.data.killDropCount = KillDrop.Keys.Max();
        hero.immuneTime = 1000;
        hero.Learn(Robots, true);
        EnemyCharState foe = (EnemyCharState)BattleWorld.Battle.units.AddChar(Character.Get(2004)!,
            new() { wave = new() { HpDelta = 1000, SpeedF = 1 }, bornId = 11, skipBorn = true })!;
        foe.SetPosition(hero.GetPosition() + new Vector2(2, 0.02f));
        foreach (int area in new[] { 0, 1, 0 })
        {
            BattleWorld.Battle.units.SetActiveAreaIndex(area);
            world.Host.Run(1);
            int before = foe.resource.hp;
            world.Host.Run(4);
            Assert.Equal(area == 0, foe.resource.hp < before);
        }
        Assert.Empty(world.Errors);
    }

    /// <summary>He gains time by it, but isn't safe for good. Whoever came out in him couldn't be seen.</summary>
    [Theory, InlineData(3, 3), InlineData(0.3f, 2.5f), InlineData(-0.3f, -2.5f)]
    public void Whom_he_has_left_beyond_a_gate_comes_out_of_it_after_him(float gate, float place)
    {
        PlayerCharState hero = BattleWorld.Hero;
        hero.immuneTime = 1000;
        Vector2 near = hero.GetPosition() + new Vector2(gate, 0), far = near - new Vector2(10, 0);
        MapBlockPortal here = Add(near, 0), there = Add(far, 1);
        (here.link, there.link) = (there, here);
        world.Host.Run(0.1);
        here.UnlockFinish();
        there.UnlockFinish();
        here.NoTrigger = true;
        CharState.InitArg arg = new() { wave = new() { HpDelta = 1000, SpeedF = 1 }, bornId = 11, skipBorn = true, areaIndex = 1 };
        EnemyCharState foe = (EnemyCharState)BattleWorld.Battle.units.AddChar(Character.Get(2004)!, arg)!;
        foe.SetPosition(far + new Vector2(2, 0.02f));
        BattleWorld.Battle.units.SetActiveAreaIndex(0);
        world.Host.Run(4);
        Assert.Equal((far.X + 2, true), (foe.GetPosition().X, foe.IsAtkIgnore()));
        world.Host.RunUntil(() => foe.areaIndex == 0, 8);
        Assert.Equal(place, foe.GetPosition().X - hero.GetPosition().X, 0.1f);
        world.Host.Run(2);
        Assert.False(foe.IsAtkIgnore());
        Assert.Empty(world.Errors);
    }

    /// <summary>Any row of the map does: the test opens them itself.</summary>
    public static MapBlockPortal Add(Vector2 place, int area)
    {
        SceneObject thing = PoolManager.Get(Template, EPoolType.Battle)!;
        thing.Position = place;
        MapBlockPortal portal = thing.Get<MapBlockPortal>()!;
        (portal.id, portal.areaIndex) = (1, area);
        return portal;
    }
}
