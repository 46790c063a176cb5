/*
 * Checks whom UnitManager finds for each way of looking for a target, and how damage is split
 * between shield and health. The first test sets four enemies around a paused hero and asks with
 * one skill, whose FindType and AtkRange it changes between the questions.
 */
using GamePlay.Battle;

namespace Game.Tests.Battle;

public class TargetTests
{
    [Fact]
    public void Skills_find_whom_they_look_for()
    {
        using UnitWorld world = new();
        PlayerCharState hero = BattleWorld.Hero;
        hero.SetPosition(new(34, 0));
        SkillObj gun = hero.skills[0];
        gun.NoOnTrigger = true;
        UnitState near = world.Spawn(2101, new(36, 0)), behind = world.Spawn(2101, new(30, 0));
        UnitState above = world.Spawn(2101, new(34, 7.04f)), far = world.Spawn(2101, new(52, 0));
        // Nobody decides anything while the battle stands still.
        BattleWorld.Battle.Pause();
        (near.prefab.Position, behind.prefab.Position, above.prefab.Position, far.prefab.Position) = (new(36, 0), new(30, 0), new(34, 7.04f), new(52, 0));
        // Facing left, he has only the enemy at 30 before him.
        hero.SetFaceSide(EFaceSide.Left);
        // Reaches the enemies at distances 2, 4 and 7.04, but not the one at 18.
        gun.Data.AtkRange = 9;

        Assert.Equal([near, behind, above], Find(EFindTarget.Nearly));
        Assert.Equal([near, behind], Find(EFindTarget.NearlyOnFloor));
        Assert.Equal([behind], Find(EFindTarget.FaceTo));
        Assert.Equal(3, Find(EFindTarget.Random)!.Count);
        Assert.Null(Find(EFindTarget.None));
        Assert.Null(Find(EFindTarget.OnlyPlayer));
        // Whoever is named by id is passed over.
        Assert.Equal([behind, above], BattleWorld.Battle.units.FindTarget(With(EFindTarget.Nearly), [near.Id]));

        // The first way finds nobody, so the second is tried.
        gun.Data.FindType = [EFindTarget.None, EFindTarget.NearlyOnFloor];
        gun.round = 5;
        Assert.Equal([near, behind], BattleWorld.Battle.units.FindTarget(gun));
        // With a range of exactly his distance the nearest is out of reach: the limit itself
        // doesn't count.
        gun.Data.AtkRange = UnitManager.GetDistance(hero.GetFixedPosition(), near, 0);
        Assert.Null(BattleWorld.Battle.units.FindTarget(gun));
        Assert.Empty(world.Errors);

        SkillObj With(EFindTarget way)
        {
            gun.Data.FindType = [way];
            return gun;
        }

        List<UnitState>? Find(EFindTarget way) => BattleWorld.Battle.units.FindTarget(With(way));
    }

    /// <summary>
    /// Of 30 damage the shield of 20 takes its part and health loses 10. Health stops at 0, but
    /// healing may raise it above 100.
    /// </summary>
    [Theory]
    [InlineData(-30, 0, 90, 0)]
    [InlineData(-10, 0, 100, 10)]
    [InlineData(-20, 0, 100, 0)]
    [InlineData(-500, 0, 0, 0)]
    [InlineData(15, 5, 115, 25)]
    public void A_shield_takes_damage_first(int hp, int shield, int hpLeft, int shieldLeft) =>
        Assert.Equal(new ChaResource(hpLeft, shieldLeft), new ChaResource(100, 20) + new ChaResource(hp, shield));
}
