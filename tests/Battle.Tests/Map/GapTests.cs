/*
 * Checks how heroes, pets, robots and foes behave at the opening on the left of an upper floor, at
 * height 7.04, above the ground at 0. Open prepares each battle: doors unlocked, the hero unarmed,
 * hard to hurt and near the edge. The tests then move or push a unit, run frames and compare its
 * height with the two floors. Walking lets a hero drop, and his pet follows, while blows must not
 * push anybody over.
 */
using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Openings at the ends of floors, through which heroes drop.</summary>
public sealed class GapTests
{
    /// <summary>
    /// Asks for the hero of the current battle each time, so it has to be used after Open has built
    /// the world.
    /// </summary>
    static PlayerCharState Hero => BattleWorld.Hero;

    [Theory]
    [InlineData(2)]
    [InlineData(6)]
    public void A_hero_drops_to_the_floor_below_and_goes_on(int chapter)
    {
        using BattleWorld world = Open(chapter);
        // Walks left until he is below height 1, with 240 frames as the limit should he never
        // drop.
        for (int i = 0; i < 240 && Hero.GetPosition().Y > 1; i++)
        {
            Hero.OnMove(-1, 0);
            world.Host.Frame();
        }
        Hero.OnEndMove();
        world.Host.RunUntil(static () => Hero.curState == EUnitState.Idle, 3);
        Assert.Equal(0, Hero.GetPosition().Y, 0.02f);
        float x = Hero.GetPosition().X;
        Hero.OnMove(1, 0);
        world.Host.Run(0.5);
        // Landing isn't enough: in half a second he has to get more than one unit away, so he
        // isn't stuck where he fell.
        Assert.True(Hero.GetPosition().X > x + 1);
        Assert.Empty(world.Errors);
    }

    /// <summary>With his last step he is past the edge already.</summary>
    [Fact]
    public void A_hero_who_stops_there_doesnt_stand_in_the_air()
    {
        using BattleWorld world = Open(6);
        // Stops at the first frame without a tile under him, while he is still at the upper
        // height. The steps of 1/30 second carry him further past the edge with each frame.
        for (int i = 0; i < 60 && Hero.GetTileDir() != null; i++)
        {
            Hero.OnMove(-1, 0);
            world.Host.Frame(1 / 30f);
        }
        Hero.OnEndMove();
        world.Host.Run(2.5);
        Assert.Equal(0, Hero.GetPosition().Y, 0.02f);
    }

    [Fact]
    public void His_pets_come_with_him()
    {
        const int Hound = 2;
        using BattleWorld world = Open(6);
        PetState hound = (PetState)BattleWorld.Battle.units.AddChar(Character.Get(Pet.Get(Hound)!.CharId)!,
            new() { petId = Hound, petIndex = 1, bornId = Constants.PLAYER_BORN_ID, camp = Hero.camp, numerical = Hero.unitNumerical })!;
        hound.SetPosition(Hero.GetPosition());
        world.Host.Run(1);
        Hero.OnMove(-1, 0);
        world.Host.RunUntil(static () => Hero.IsFalling, 3);
        Hero.OnEndMove();
        world.Host.Run(2.5);
        Assert.Equal(0, hound.GetPosition().Y, 0.02f);
        // The pet must land near the hero but not on top of him.
        Assert.InRange(MathF.Abs(hound.GetPosition().X - Hero.GetPosition().X), 0.5f, 2.5f);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Robots_stay_on_his_floor()
    {
        const int Caller = 800, ThirdRobot = 802;
        using BattleWorld world = Open(6);
        Hero.SetPosition(new(2.6f, 7.04f));
        Hero.Learn(Caller, true);
        Hero.Learn(ThirdRobot, true);
        BattleWorld.Battle.units.AddChar(Character.Get(2004)!, new() { wave = new() { HpDelta = 1000, SpeedF = 1 }, bornId = 23, skipBorn = true, areaIndex = 9 });
        // The list is kept and filled by the summoning skill, so the wait below sees its count
        // grow to three.
        List<UnitState> robots = Hero.GetSkillObj(Caller)!.summoner!.summonCharList;
        world.Host.RunUntil(() => robots.Count == 3, 6);
        for (int i = 0; i < 240; i++)
        {
            world.Host.Frame();
            // Checked after each frame and not only at the end, so that a robot that drops and
            // comes back is noticed too.
            Assert.All(robots, static robot => Assert.Equal(7.04f, robot.GetPosition().Y, 0.05f));
        }
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void A_foe_is_not_pushed_over_the_edge_and_takes_the_ladder()
    {
        using BattleWorld world = Open(6);
        EnemyCharState enemy = (EnemyCharState)BattleWorld.Battle.units.AddChar(Character.Get(2001)!,
            new() { wave = new() { HpDelta = 100, SpeedF = 3 }, bornId = 23, skipBorn = true, areaIndex = 9 })!;
        world.Host.Frame();
        enemy.SetPosition(new(2.6f, 7.04f));
        // The blow comes from the right, at 5, and drives the foe at 2.6 towards the opening.
        enemy.OnRepel(new(5, 8), 12, Vector2.Zero);
        world.Host.Run(1);
        Assert.Equal(7.04f, enemy.GetPosition().Y, 0.02f);
        Assert.True(enemy.IsOnFloor());
        // With the hero on the ground the foe has to find the way down. Reaching Attack within 30
        // seconds shows that he arrived.
        Hero.SetPosition(new(4, 0));
        world.Host.RunUntil(() => enemy.curState == EUnitState.Attack, 30);
        Assert.Empty(world.Errors);
    }

    /// <summary>A fast battle on a slow machine: between two frames a blow drives him far.</summary>
    [Fact]
    public void A_hero_is_not_pushed_over_the_edge()
    {
        using BattleWorld world = Open(6);
        BattleWorld.Battle.data.Speed = 2;
        // Eight starting places from 2.5 to 3.9, because how far a long frame carries him past the
        // edge depends on where he stood.
        for (float x = 2.5f; x < 4; x += 0.2f)
        {
            Hero.SetPosition(new(x, 7.04f));
            Hero.OnRepel(new(5, 8), 7, Vector2.Zero);
            // Frames of 1/15 second at double battle speed make each step of the push long.
            world.Host.Run(1, 1 / 15f);
            Assert.True(Hero.IsOnFloor(), $"{x}: {Hero.GetPosition()}");
        }
    }

    /// <summary>The hero stands at the edge, nobody comes, and all doors are open.</summary>
    static BattleWorld Open(int chapter)
    {
        BattleWorld world = new(chapter: chapter);
        BattleWorld.Battle.units.SetActiveAreaIndex(9);
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        foreach (MapBlock block in MapObj.Instance.blockList) block.UnlockFinish();
        // Unlocking leaves a door that still has strength, so a second pass takes it all away. It
        // runs after all blocks are unlocked.
        foreach (MapBlock block in MapObj.Instance.blockList)
            if (block is MapBlockDoor door) door.DoorState.ModResource(new(-1_000_000, 0));
        Hero.SetPosition(new(4, 7.04f));
        // Lets the hero settle on the upper floor before a test moves him.
        world.Host.Run(0.3);
        return world;
    }
}
