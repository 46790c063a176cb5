/*
 * Checks what rescued survivors do: throw things while they wait for the ship, follow and shoot,
 * rise in its beam, or stand still when they can't reach the hero. Each test runs in its own
 * ShootingRange with two people. Rescue finds one of them in the scene and hands him to the hero;
 * the test then moves the hero or starts the extraction and waits for sounds, hits or states. Some
 * tests change shared configuration or shelter data, which has to happen before the rescue.
 */
using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Those who have been rescued in the first chapter, one of them with a rifle.</summary>
public sealed class RescuedTests : IDisposable
{
    internal const int Igor = 11, Walter = 12;
    const int Foe = 2001;

    readonly ShootingRange world = new(people: 2);

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(0, 0.2f), InlineData(5, 1f)]
    public void Whoever_waits_for_the_ship_throws_what_he_finds_as_well_as_the_shelter_has_taught_him(int roomLevel, float factor)
    {
        // The level must be set before the values are calculated anew, and both before he is
        // rescued, as his damage depends on them.
        ShelterManager.Instance.ShelterLevel[4] = roomLevel;
        NumericalManager.Instance.ReCalcSilently();
        MapSurvivor igor = Rescue(Igor);
        world.Host.RunUntil(() => igor.IsRescued, 60);
        world.Host.Run(3);
        // Until the extraction begins he hasn't hurt anybody.
        Assert.DoesNotContain(world.Hits, IsHis);

        BattleWorld.Hero.SetPosition(igor.Owner.Position);
        EnemyCharState foe = world.Place(Foe, -3);
        MessageCenter.Broadcast(MessageConst.StartExtraction, MessageCenter.NoArgs);
        // The sound tells that he has begun to throw; only then are his hits counted.
        world.Host.RunUntil(static () => BattleWorld.IsHeard("atk_12010"), 10);
        world.Host.RunUntil(() => world.Hits.Count(IsHis) >= 3, 20);
        Assert.True(ShootingRange.Lost(foe) > 0);
        // The factor is what the shelter teaches. If the rest came to 100, level 0 would give 20
        // and allow hits from 18 to 23, level 5 would give 100.
        float expected = BattleWorld.Hero.unitNumerical.Atk * Weapon.Get(100)!.AtkDelta * 1.5f * factor;
        Assert.All(world.Hits.Where(hit => IsHis(hit) && !hit.IsCrit), hit => Assert.InRange(hit.Damage, expected * 0.9f, expected * 1.1f + 1));
        Assert.Empty(world.Errors);

        // Compares the attacker itself, so that hits by the hero or the other survivor don't
        // count.
        bool IsHis(ShootingRange.Hit hit) => hit.Attacker == igor.survivorState;
    }

    [Fact]
    public void The_one_with_the_rifle_goes_along_and_shoots_before_he_runs_to_the_ship()
    {
        // Set before the rescue. It names skill 12020, for whose sound the test waits below.
        Character.Get(1202)!.Param = """{"skillId":12020,"count":3}""";
        // Whom the hero kills may leave a card, and the battle would wait for his choice.
        BattleWorld.Hero.GetSkillObj(100)!.NoOnTrigger = true;
        MapSurvivor walter = Rescue(Walter);
        Vector2 beside = walter.Owner.Position + new Vector2(4, 0);
        BattleWorld.Hero.SetPosition(beside);
        // He starts 4 away and has to come within 1.2 by himself, which shows that he goes along.
        world.Host.RunUntil(() => Vector2.Distance(walter.Owner.Position, BattleWorld.Hero.GetPosition()) < 1.2f, 15);
        Assert.True(walter.goOpenDoor.IsOn);
        world.Place(Foe, 3);
        world.Host.RunUntil(static () => BattleWorld.IsHeard("atk_12020"), 10);
        // His shot must be heard before the blast: the two waits follow each other.
        world.Host.RunUntil(static () => BattleWorld.IsHeard("bomb_150"), 5);
        // The sign that was on while he followed goes off when he leaves, and only afterwards is
        // he rescued.
        world.Host.RunUntil(() => !walter.goOpenDoor.IsOn, 30);
        Assert.Contains(world.Hits, hit => hit.Attacker == walter.survivorState && hit.Damage > 0);
        world.Host.RunUntil(() => walter.IsRescued, 60);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Whoever_still_follows_the_hero_flies_home_with_him()
    {
        Vector2 landing = MapObj.Instance.transExtraction.Position;
        MapSurvivor walter = Rescue(Walter);
        walter.Owner.Position = landing + new Vector2(2, 0);
        BattleWorld.Hero.SetPosition(landing);
        world.Host.Run(3);
        // Standing near the landing place for three seconds isn't enough. So it is the win that
        // takes him away.
        Assert.False(walter.IsRescued);
        BattleWorld.Battle.GetModule<PVEManager>()!.Win();
        world.Host.RunUntil(() => !walter.Owner.IsActive, 20);
    }

    /// <summary>Also whoever is still on his way, and wherever on the roof the hero stands.</summary>
    [Fact]
    public void All_rise_in_the_ships_beam_and_without_bars()
    {
        const float BeamReach = 2;
        world.Arrive();
        Vector2 landing = MapObj.Instance.transExtraction.Position;
        MapSurvivor[] people = [Rescue(Igor), Rescue(Walter)];
        // One is 5 to the left of the landing place, the other is left where he was found, and the
        // hero stands 3 to the right of it.
        people[1].Owner.Position = landing - new Vector2(5, 0);
        BattleWorld.Hero.SetPosition(landing + new Vector2(3, 0));
        world.Host.Run(0.5);
        PVEManager mode = BattleWorld.Battle.GetModule<PVEManager>()!;
        mode.StartExtraction();
        mode.Win();
        world.Host.RunUntil(static () => MapObj.Instance.goSpaceship.IsActive, 20);
        List<UnitState> risen = [];
        for (int i = 0; i < 120; i++)
        {
            world.Host.Frame();
            // Whoever is more than 2 above the landing place and still visible counts as risen.
            foreach (UnitState unit in BattleWorld.Battle.units.units.Values.Where(static unit => unit.prefab.IsActive
                && unit.prefab.Position.Y > MapObj.Instance.transExtraction.Position.Y + 2))
            {
                // The beam is expected around the hero and not around the landing place: from 1 to
                // 5 to the right of it.
                Assert.InRange(unit.prefab.Position.X, landing.X + 3 - BeamReach, landing.X + 3 + BeamReach);
                // A unit is seen in many frames but must be counted once.
                if (!risen.Contains(unit)) risen.Add(unit);
            }
            Assert.DoesNotContain(BattleWorld.Battle.units.units.Values, static unit => unit.hpBar is { Owner.IsActive: true });
        }
        // The hero and both survivors.
        Assert.Equal(3, risen.Count);
        Assert.DoesNotContain(risen, static unit => unit.prefab.IsActive);
        Assert.Equal(0, BattleRoot.GetLayer(EBattleLayer.HitNum).GetBelow<Engine.UI.CanvasGroup>()!.Alpha);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Whoever_cant_follow_the_hero_stands_where_he_saw_him_last()
    {
        MapSurvivor walter = Rescue(Walter);
        Vector2 beside = walter.Owner.Position + new Vector2(8, 0);
        BattleWorld.Hero.SetPosition(beside);
        // He starts 8 away and is on his way when the hero vanishes, but hasn't arrived.
        world.Host.RunUntil(() => walter.Owner.Position.X > beside.X - 5, 15);
        // As through a gate, behind which no way leads.
        MapObj.Instance.roadDirTileMap.Enabled = false;
        BattleWorld.Hero.SetPosition(beside + new Vector2(16, 0));
        world.Host.Run(3);
        // Measured from where the hero stood before he jumped 16 further: he walks on to that spot
        // and stops shortly before it.
        Assert.InRange(beside.X - walter.Owner.Position.X, 1.3f, 1.9f);
        Assert.Equal("idle3", walter.skeleton.Current(0)!.AnimationName);
    }

    /// <summary>The hero's feet are in the floor to which the ladder leads: a step further off than from beside him, and nowhere to go.</summary>
    [Fact]
    public void Whoever_waits_beside_a_ladder_on_which_the_hero_rests_doesnt_run_on_the_spot()
    {
        const float floor = 7.04f, ladder = 30.72f;
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        MapSurvivor walter = Rescue(Walter);
        walter.Owner.Position = new(ladder + 1, floor);
        BattleWorld.Hero.SetPosition(new(ladder - 0.2f, floor));
        world.Host.Run(3);
        // The condition also does the moving: each time it is asked, the hero takes another step
        // down, until his feet are more than 0.55 below the floor.
        world.Host.RunUntil(static () =>
        {
            BattleWorld.Hero.OnMove(0, -1);
            return BattleWorld.Hero.GetPosition().Y < floor - 0.55f;
        }, 1);
        // Ends the climb, so that he rests on the ladder while the survivor decides whether to
        // run.
        BattleWorld.Hero.OnEndMove();
        world.Host.Run(2);
        Assert.Equal("idle3", walter.skeleton.Current(0)!.AnimationName);
    }

    internal static MapSurvivor Rescue(int id)
    {
        List<MapSurvivor> all = [];
        foreach (SceneObject root in MapObj.Instance.Owner.Scene!.Roots) root.GetAllBelow(all);
        // An id that isn't in the scene gives null, and the next line then throws.
        MapSurvivor survivor = all.Find(one => one.SurvivorId == id)!;
        survivor.OnRescued(BattleWorld.Hero);
        return survivor;
    }
}
