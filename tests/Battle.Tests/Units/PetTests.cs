/*
 * Runs battles with real pets and checks how they follow the hero, choose their places beside him,
 * use ladders and doors, fight, and leave with the ship. A test first sets world, since the shared
 * Hero belongs to the running battle and Dispose reads world at the end. It then adds pets through
 * Bring, moves the hero by SetPosition, OnMove or Push, and lets the host run for a while. What is
 * compared afterwards are positions, sides, animations or the hits that a ShootingRange has
 * recorded.
 */
using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Pets in battle: where they are, and whom they hurt.</summary>
public sealed class PetTests : IDisposable
{
    const int Moth = 1, Hound = 2, Toad = 3, Drones = 400;

    /// <summary>
    /// The same object as world, kept under its own type for Place, Hits and RunUntilHits. It stays
    /// null in tests that build another kind of world.
    /// </summary>
    ShootingRange? range;
    /// <summary>
    /// Set by the test itself, as each needs another chapter or kind of world. xUnit makes a new
    /// instance for every case, so nothing is carried over from the one before.
    /// </summary>
    BattleWorld world = null!;

    /// <summary>
    /// Looked up anew at each use, so it may only be read once a world exists.
    /// </summary>
    static PlayerCharState Hero => BattleWorld.Hero;

    public void Dispose()
    {
        // Errors gathered during the battle fail the test even if its own assertions have passed.
        Assert.Empty(world.Errors);
        world.Dispose();
    }

    /// <summary>Whoever walks there shares the ladder with nobody, and needs no door.</summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(4), InlineData(5), InlineData(6), InlineData(7)]
    public void They_follow_into_every_room_of_a_building(int chapter)
    {
        world = new BattleWorld(chapter: chapter);
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        // He is set down where enemies can stand, and may have to wait there for up to 40 seconds
        // per room.
        Hero.immuneTime = 10000;
        // He only gets to where the doors are open.
        foreach (MapBlock block in MapObj.Instance.blockList.Where(static block => !block.IsUnlock).ToArray()) block.UnlockFinish();
        // Both kinds are needed: one flies, the other has to find its way by ladders and doors.
        PetState moth = Bring(Moth), hound = Bring(Hound);
        foreach (MapBorn place in Places())
        {
            Hero.SetPosition(place.GetPosition());
            // The pets get a moment to react to his new place before anybody asks whether they
            // have come.
            world.Host.Run(0.3);
            // This wait is the test's real assertion: both must be there within 40 seconds, in
            // every room.
            world.Host.RunUntil(() => HaveCome(moth, hound), 40);
        }
    }

    [Theory, InlineData(Hound), InlineData(Toad)]
    public void The_first_goes_behind_the_hero_the_second_before_him(int other)
    {
        world = new UnitWorld();
        // Facing left puts his back towards larger X, so "behind" is +2 and "before" is -2 below.
        Hero.SetFaceSide(EFaceSide.Left);
        PetState moth = Bring(Moth), second = Bring(other, 2);
        world.Host.Run(4);
        Vector2 hero = Hero.GetPosition();
        // The flying pet hovers at its follow height; the walking one below is expected on the
        // hero's own height. Both may stop up to 0.21 short of the exact spot.
        Assert.InRange(Vector2.Distance(moth.GetPosition(), hero + new Vector2(2, Constants.PET_FLY_FOLLOW_HEIGHT)), 0, 0.21f);
        Assert.InRange(Vector2.Distance(second.GetPosition(), hero - new Vector2(2, 0)), 0, 0.21f);
        // Without any target FindTarget gives null, which counts here as not containing the pet. A
        // pet must not be something that can be aimed at.
        Assert.All([moth, second], pet => Assert.False(BattleWorld.Battle.units.FindTarget(null)?.Contains(pet) ?? false));
    }

    [Theory, InlineData(Moth), InlineData(Hound)]
    public void Before_the_ship_they_look_at_the_hero(int kind)
    {
        world = new UnitWorld();
        PetState pet = Bring(kind);
        world.Host.Run(4);
        // The difference points from the hero to the pet, so this turns its back on him. Looking
        // at him afterwards can then only come from the win.
        pet.TurnTo(pet.GetPosition().X - Hero.GetPosition().X);
        BattleWorld.Battle.GetModule<PVEManager>()!.Win();
        world.Host.Run(1);
        // Compares two truths: a pet to his left has to face right, and one to his right must not.
        Assert.Equal(pet.GetPosition().X < Hero.GetPosition().X, pet.faceSide == EFaceSide.Right);
    }

    [Fact]
    public void It_leaps_after_a_hero_who_drops_and_doesnt_sink_down_standing()
    {
        UnitWorld units = new();
        world = units;
        // Both start 5 above the ground at which the loop below ends.
        Hero.SetPosition(new(34, 5));
        PetState hound = Bring(Hound);
        hound.SetPosition(new(35, 5));
        units.Push(1, 0, 0.1f);
        Hero.OnEndMove();
        // Ends as soon as the hound is within 0.1 of the ground, and after 120 frames at the
        // latest. Until then each frame must show it running, so one frame of standing in the air
        // is enough to fail.
        for (int frame = 0; frame < 120 && hound.GetPosition().Y > 0.1f; frame++)
        {
            Assert.Equal("run", hound.spineAnim!.Current(0)!.AnimationName);
            world.Host.Frame();
        }
        // It has only a tenth of a second to change from running to resting after it has landed.
        world.Host.Run(0.1);
        Assert.Equal("idle", hound.spineAnim!.Current(0)!.AnimationName);
    }

    /// <summary>A step aside is all that it needs, and then it would run on the spot.</summary>
    [Fact]
    public void It_holds_on_to_the_rungs_below_a_hero_who_rests_on_a_ladder()
    {
        // The X of a ladder that leads from the ground to the floor at 7.04; other tests here use
        // the same one.
        const float Ladder = 30.72f;
        UnitWorld units = new();
        world = units;
        Hero.SetPosition(new(Ladder, 0));
        // He climbs for 1.5 seconds and stops between the floors, so the hound can't stand beside
        // him.
        units.Push(0, 1, 1.5f);
        Hero.OnEndMove();
        PetState first = Bring(Hound);
        world.Host.Run(5);
        // The first hound finds out where one comes to rest below him. That spot is the measure
        // for the second, so no height has to be written down here.
        Vector2 rung = first.GetPosition();
        Assert.True(first.IsOnLadder());
        first.OnRelease();
        PetState second = Bring(Hound);
        // Put 0.2 beside the rung, near enough to be tempted to stay. It must still take hold of
        // the ladder.
        second.SetPosition(rung + new Vector2(0.2f, 0));
        world.Host.Run(1);
        // Compared without tolerance: it has to hang exactly where the first one hung.
        Assert.Equal(rung, second.GetPosition());
        Assert.Equal("climb", second.spineAnim!.Current(0)!.AnimationName);
    }

    /// <summary>He is drawn over them, and they were near enough to stay there, or both on one side.</summary>
    [Fact]
    public void One_stands_on_each_side_of_a_hero_wherever_he_stops()
    {
        UnitWorld units = new();
        world = units;
        Hero.SetPosition(new(28, 0));
        PetState moth = Bring(Moth), hound = Bring(Hound, 2);
        world.Host.Run(4);
        // Long and short ways in both directions. From 28 he comes to about 30, 28, 28.7, 33.7,
        // 32.3 and 26.3, so sometimes he walks past a pet and sometimes he hardly moves.
        foreach (float way in new[] { 2, -2, 0.7f, 5, -1.4f, -6 })
        {
            // Distance divided by speed gives the time to push, the sign gives the direction: -1.4
            // means 1.4 / RealSpeed seconds to the left.
            units.Push(MathF.Sign(way), 0, MathF.Abs(way) / Hero.RealSpeed);
            Hero.OnEndMove();
            // To shoot.
            Hero.SetFaceSide(way > 0 ? EFaceSide.Left : EFaceSide.Right);
            world.Host.Run(2);
            float one = AsideOf(moth), other = AsideOf(hound);
            // The product is negative only with one pet on each side. Both on one side, or one
            // exactly in him, fails.
            Assert.True(one * other < 0, $"after {way} they stand at {one} and {other}");
            // At least 1.3 away, so that he doesn't cover them, and no further than 5.
            Assert.All([one, other], static aside => Assert.InRange(MathF.Abs(aside), 1.3f, 5));
        }

        // Signed: negative is left of him, positive right.
        static float AsideOf(PetState pet) => pet.GetPosition().X - Hero.GetPosition().X;
    }

    /// <summary>They would stop in the floor, or in him, as soon as they were near enough.</summary>
    [Fact]
    public void They_stand_beside_a_hero_who_waits_at_the_end_of_a_ladder()
    {
        UnitWorld units = new();
        world = units;
        UnitWorld.Disarm(Hero);
        const float Ladder = 30.72f, Upstairs = 7.04f;
        Hero.SetPosition(new(Ladder, 0));
        PetState hound = Bring(Hound), toad = Bring(Toad, 2);
        world.Host.Run(3);
        // Up first and then down again, each time with the height at which all should stand
        // afterwards. The second round needs the first, as it starts upstairs.
        foreach ((int way, float floor) in new[] { (1, Upstairs), (-1, 0) })
        {
            // To cover 7.04 in 3.2 seconds he must climb at least 2.2 per second. The check of his
            // own height below makes sure that he has arrived before the pets are judged.
            units.Push(0, way, 3.2f);
            Hero.OnEndMove();
            world.Host.Run(3);
            Assert.Equal(floor, Hero.GetPosition().Y, 0.01f);
            foreach (PetState pet in (PetState[])[hound, toad])
            {
                Assert.Equal(floor, pet.GetPosition().Y, 0.01f);
                // Either side of the ladder will do, but it must be his full distance of 2, not
                // the nearest spot that was good enough.
                Assert.Equal(2, MathF.Abs(pet.GetPosition().X - Ladder), 0.21f);
            }
        }
    }

    /// <summary>It hung there until he was far away.</summary>
    [Fact]
    public void It_leaves_a_ladder_with_its_hero()
    {
        UnitWorld units = new();
        world = units;
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(30.72f, 0));
        PetState hound = Bring(Hound);
        units.Push(0, 1, 1.5f);
        Hero.OnEndMove();
        world.Host.Run(3);
        // Makes sure that the hound did follow him onto the ladder; otherwise the last check would
        // prove nothing.
        Assert.True(hound.IsClimbing);
        while (Hero.IsClimbing) units.Push(0, 1, 0.1f);
        // The hound gets no time beyond these 0.8 seconds: it has to let go while he is still
        // walking away.
        units.Push(1, 0, 0.8f);
        Assert.False(hound.IsClimbing, $"it hangs at {hound.GetPosition()}, he is at {Hero.GetPosition()}");
    }

    /// <summary>Who had his place further off stayed a floor below: that was near enough.</summary>
    [Fact]
    public void All_come_to_the_floor_where_their_hero_is()
    {
        UnitWorld units = new();
        world = units;
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(30.72f, 0));
        // Three different indexes give three places at different distances from him.
        PetState[] pets = [Bring(Hound), Bring(Toad, 2), Bring(Hound, 3)];
        world.Host.Run(4);
        // The first push has to come before the question, because he isn't climbing yet and a
        // plain while loop would end at once.
        do units.Push(0, 1, 0.1f); while (Hero.IsClimbing);
        Hero.OnEndMove();
        world.Host.Run(4);
        Assert.All(pets, static pet => Assert.Equal(Hero.GetPosition().Y, pet.GetPosition().Y, 0.1f));
    }

    /// <summary>As when he has gone through a gate. Where it appears it stays while he stands: that mustn't be in him, or in the floor.</summary>
    [Fact]
    public void A_pet_left_far_behind_appears_in_its_place()
    {
        world = new UnitWorld();
        Hero.SetFaceSide(EFaceSide.Left);
        // Both have index 1 and still get different places, as the last two lines show: the flying
        // one behind him, the walking one before him.
        PetState moth = Bring(Moth), hound = Bring(Hound);
        world.Host.Run(4);
        Vector2 hero = Hero.GetPosition();
        foreach (PetState pet in (PetState[])[moth, hound])
        {
            // To be within 5 again after one second it would have to cover more than 25, so it has
            // to appear there instead of walking.
            pet.SetPosition(hero + new Vector2(30, 0));
            world.Host.RunUntil(() => Vector2.Distance(pet.GetPosition(), hero) < 5, 1);
            // At the moment of its return it is at most half visible, as it is still fading in.
            Assert.InRange(pet.charObj!.fade!.Alpha, 0, 0.5f);
        }
        world.Host.Run(1);
        Assert.All([moth, hound], static pet => Assert.Equal(1, pet.charObj!.fade!.Alpha));
        // Exact places this time, without the 0.21 that a pet coming on foot or wing is allowed:
        // it appears right where it belongs.
        Assert.Equal(hero + new Vector2(2, Constants.PET_FLY_FOLLOW_HEIGHT), moth.GetPosition());
        Assert.Equal(hero - new Vector2(2, 0), hound.GetPosition());
    }

    /// <summary>Its place would be behind the door, and the way there leads round the house.</summary>
    [Fact]
    public void Beside_a_locked_door_a_pet_stays_on_its_heros_side()
    {
        world = new BattleWorld();
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        PetState hound = Bring(Hound);
        float door = MapObj.Instance.blockList.Single(static block => block.id == 1).Owner.Position.X;
        // Looking left at 0.8 before the door, he has his place behind at door + 1.2, on the other
        // side of it.
        Hero.SetPosition(new(door - 0.8f, 0));
        hound.SetPosition(new(door - 6, 0));
        Hero.SetFaceSide(EFaceSide.Left);
        world.Host.Run(3);
        // That is 1.2 to 2.2 from the hero, on the side from which the hound has come.
        Assert.InRange(hound.GetPosition().X, door - 3, door - 2);
    }

    /// <summary>It stood there as long as he went to and fro nearby.</summary>
    [Fact]
    public void A_pet_comes_out_of_a_door_that_has_shut_behind_its_hero()
    {
        world = new BattleWorld();
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        MapBlock door = MapObj.Instance.GetMapBlock(1)!;
        door.UnlockFinish();
        PetState hound = Bring(Hound);
        Vector2 place = door.Owner.Position;
        Hero.SetPosition(place - new Vector2(2, 0));
        hound.SetPosition(place);
        world.Host.Run(1);
        // Put back once more, since it may have walked out of the open door during that second.
        hound.SetPosition(place);
        for (int i = 0; i < 10; i++)
        {
            Hero.OnMove(i % 2 == 0 ? -1 : 1, 0);
            // After the first step he is moved from 2 to 3 before the door. From there he goes to
            // and fro in steps of 0.1 seconds, so he never gets far.
            if (i == 0) Hero.SetPosition(place - new Vector2(3, 0));
            world.Host.Run(0.1);
        }
        Assert.False(hound.IsInDoor());
    }

    /// <summary>In the door or beyond it, it would be in the way, or cut off, when that shuts.</summary>
    [Theory, InlineData(Moth), InlineData(Hound)]
    public void Beside_an_open_door_a_pet_stays_on_its_heros_side(int kind)
    {
        world = new UnitWorld();
        MapBlock block = MapObj.Instance.GetMapBlock(1)!;
        block.UnlockFinish();
        Vector2 door = block.Owner.Position;
        PetState pet = Bring(kind);
        // At all four distances the usual 2 behind or before him could lie in the door or close to
        // it: from 1 before it, a place 2 further on is 1 beyond.
        foreach (float way in new[] { 1, 1.7f, 2, 2.5f })
        {
            Hero.SetPosition(door - new Vector2(way, 0));
            // Starts half a unit beyond the door, so it has to come back through it and can't pass
            // by merely staying.
            pet.SetPosition(door + new Vector2(0.5f, 0));
            world.Host.Run(3);
            Assert.True(pet.GetPosition().X < door.X - 0.5f, $"he is {way} before the door, the pet {door.X - pet.GetPosition().X}");
        }
    }

    /// <summary>For each of his last steps another place was the nearest.</summary>
    [Theory, InlineData(Moth), InlineData(Hound)]
    public void A_pet_doesnt_turn_while_its_hero_steps_up_to_what_he_searches(int kind)
    {
        world = new BattleWorld();
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        MapBlock door = MapObj.Instance.GetMapBlock(1)!;
        door.UnlockFinish();
        Vector2 start = door.Owner.Position - new Vector2(1.8f, 0);
        Hero.SetPosition(start - new Vector2(18, 0));
        PetState pet = Bring(kind);
        world.Host.Run(0.5);
        // Hero and pet are set down together after half a second further off, so both begin this
        // approach close to each other and facing left.
        Hero.SetPosition(start);
        Hero.SetFaceSide(EFaceSide.Left);
        pet.SetPosition(start + new Vector2(1, 0));
        pet.SetFaceSide(EFaceSide.Left);
        for (int frame = 0; frame < 90; frame++)
        {
            world.Host.Frame();
            // Checked in each of the 90 frames, because a pet that turns and turns back would look
            // right at the end.
            Assert.Equal(EFaceSide.Left, pet.faceSide);
        }
        // Nobody pushes him here: he walks by himself. Had he stood still, the frames above would
        // say nothing about a pet beside a walking hero.
        Assert.True(Hero.GetPosition().X < start.X - 1);
    }

    /// <summary>There is little room for two, and none for one where a survivor stands. They ran on the spot for as long as he stayed.</summary>
    [Theory]
    [InlineData(true, 60), InlineData(true, 20)]
    [InlineData(false, 60), InlineData(false, 20)]
    public void Wherever_the_hero_stops_they_fight_and_rest(bool isAtDoor, int rate)
    {
        world = range = new ShootingRange();
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        // Keeps the hero's own skill from firing, so that the foe is left to the pets.
        Hero.GetSkillObj(100)!.NoOnTrigger = true;
        Vector2 door = MapObj.Instance.GetMapBlock(1)!.Owner.Position, people = BattleWorld.Battle.units.units.Values.OfType<SurvivorState>().First().GetPosition();
        PetState[] pets = isAtDoor ? [Bring(Hound), Bring(Toad, 2)] : [Bring(Hound)];
        foreach (float way in isAtDoor ? new[] { -0.8f, -1, -1.2f } : [2, -2.2f, 2.4f])
        {
            Hero.SetPosition((isAtDoor ? door : people) + new Vector2(way, 0));
            // The rate sets the length of a frame: 60 gives about 0.017 seconds, 20 gives 0.05.
            // With longer frames a pet moves further at once and can miss its spot more easily, so
            // both are tried.
            world.Host.Run(1, 1f / rate);
            // Hits from the previous stop must not count for this one.
            range.Hits.Clear();
            // Follows the side on which he stands: -5 before the door, and for -2.2 beside the
            // survivor also -5.
            EnemyCharState foe = range.Place(2004, isAtDoor ? -5 : 5 * MathF.Sign(way));
            world.Host.Run(10, 1f / rate);
            Assert.All(pets, pet => Assert.Contains(range.Hits, hit => hit.Attacker == pet));
            foe.Kill();
            world.Host.Run(3, 1f / rate);
            // Only the beginning of the name is compared, as there are several idle animations.
            Assert.All(pets, static pet => Assert.StartsWith("idle", pet.spineAnim!.Current(0)!.AnimationName, StringComparison.Ordinal));
        }
    }

    [Fact]
    public void A_flying_pet_turns_round_when_its_hero_is_right_behind_it()
    {
        world = new UnitWorld();
        PetState moth = Bring(Moth);
        Vector2 middle = Hero.GetPosition();
        // It starts 8 to his left and so flies to the right at first. He then jumps to 8 on its
        // other side, and half a second must be enough to bring it back past where it was.
        moth.SetPosition(middle + new Vector2(-8, Constants.PET_FLY_FOLLOW_HEIGHT));
        world.Host.Run(0.3);
        float before = moth.GetPosition().X;
        Hero.SetPosition(middle + new Vector2(-16, 0));
        world.Host.Run(0.5);
        Assert.True(moth.GetPosition().X < before);
    }

    /// <summary>With all that surrounds them, such as the hero's shield, and with the drones that he has called.</summary>
    [Fact]
    public void The_ship_takes_them_along()
    {
        world = new UnitWorld();
        UnitState[] pets = [Bring(Moth), Bring(Hound)];
        Hero.Learn(Drones, true);
        world.Host.Run(1);
        UnitState[] crew = [Hero, .. pets, .. Hero.GetSkillObj(Drones)!.summoner!.summonCharList];
        // Hero, two pets and one drone. Without a drone the wait below would succeed and never
        // have looked at one.
        Assert.Equal(4, crew.Length);
        BattleWorld.Battle.GetModule<PVEManager>()!.Win();
        world.Host.RunUntil(() => crew.All(static unit => !unit.prefab.IsActive), 20);
    }

    /// <summary>Its own attack, and its share of the hero's; each level and step of quality counts.</summary>
    [Theory, InlineData(Moth), InlineData(Hound), InlineData(Toad)]
    public void A_pet_hits_as_hard_as_its_values_say(int id)
    {
        world = range = new ShootingRange();
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        Hero.GetSkillObj(100)!.NoOnTrigger = true;
        PetState pet = Bring(id);
        // Replaced after the pet has joined the battle, where Bring had entered level 1. The
        // damage must follow the new entry.
        PetManager.Instance.PetDataDict[id] = new() { id = id, lv = 5, quality = EQuality.Quality4, qualityLv = 1 };
        range.Place(2004, 3);
        int weapon = pet.skills[0].WeaponSkillId;
        range.RunUntilHits(weapon, 5);
        // The toad hurts by its bomb, the others by their skill. With a hero's attack of 100 the
        // bracket gives 31 + 45 + 40 = 116, which is then multiplied by the weapon's factor.
        float factor = id == Toad ? Bomb.Get(weapon)!.BombAtk1 : Skill.Get(weapon)!.Atk, expected = (Hero.unitNumerical.Atk * 0.31f + 45 + 40) * factor;
        // Critical hits are left out because they are stronger; the others may vary by 6 percent.
        Assert.All(range.Hits.Where(hit => !hit.IsCrit), hit => Assert.InRange(hit.Damage, expected * 0.94f, expected * 1.06f));
        Assert.All(range.Hits, hit => Assert.Same(pet, hit.Attacker));
    }

    /// <summary>A pet looks for somebody to hurt only now and then: what a card takes off its cooldown mustn't get lost between two looks.</summary>
    [Theory, InlineData(Moth, 1313), InlineData(Hound, 1321)]
    public void A_shorter_cooldown_brings_as_many_more_attacks(int id, int card)
    {
        world = range = new ShootingRange();
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        Hero.GetSkillObj(100)!.NoOnTrigger = true;
        PetState pet = Bring(id);
        // Health enough to outlast both counts of a minute, so that the target stays the same.
        range.Place(2004, 3, int.MaxValue / 4);
        float before = CountAttacks();
        pet.Learn(card, true);
        // With a CdDelta of -0.2 the share is 0.8: 100 hits before should become 125, and 125 *
        // 0.8 / 100 is 1 again.
        float share = 1 + Skill.Get(BattleLearn.Get(card)!.SkillKeyIds[0])!.CdDelta;
        Assert.InRange(CountAttacks() * share / before, 0.95f, 1.05f);

        // Counts the hits of the next 60 seconds. The list keeps growing, so what was there before
        // is subtracted.
        int CountAttacks()
        {
            int hits = range.Hits.Count;
            range.Host.Run(60);
            return range.Hits.Count - hits;
        }
    }

    internal static PetState Bring(int id, int index = 1)
    {
        // An entry that is already there stays as it is. A new one gets level 1 and the third
        // quality.
        PetManager.Instance.PetDataDict.TryAdd(id, new() { id = id, lv = 1, quality = EQuality.Quality3 });
        // The pet joins at the player's place of birth, in the hero's camp and with his numerical
        // values, so the hero must exist already. IsType also fails for a class derived from
        // PetState.
        return Assert.IsType<PetState>(BattleWorld.Battle.units.AddChar(Character.Get(Pet.Get(id)!.CharId)!, new()
        {
            bornId = Constants.PLAYER_BORN_ID, petId = id, petIndex = index, camp = Hero.camp, numerical = Hero.unitNumerical,
        }));
    }

    /// <summary>He may have walked into something that asks him a question.</summary>
    static bool HaveCome(PetState moth, PetState hound)
    {
        // A paused battle would stand still, and the pets would never arrive.
        if (BattleWorld.Battle.IsPause) BattleWorld.Battle.Resume();
        // On a ladder the hound may be near enough, but it hasn't reached the room yet.
        return IsBeside(moth) && IsBeside(hound) && !hound.IsOnLadder();
    }

    static bool IsBeside(PetState pet) => Vector2.Distance(pet.GetPosition(), Hero.GetPosition()) <= Constants.NEAR_PLAYER_DISTANCE_MAX;

    /// <summary>Where enemies can stand: in all rooms.</summary>
    static List<MapBorn> Places()
    {
        List<MapBorn> all = [];
        foreach (SceneObject root in MapObj.Instance.Owner.Scene!.Roots) root.GetAllBelow(all);
        // Keeps the first place of each room, so that every room is visited once.
        return [.. all.Where(static place => place.type == EBornType.Range).DistinctBy(static place => place.roomId)];
    }
}
