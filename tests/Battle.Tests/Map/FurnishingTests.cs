/*
 * Builds battles of several chapters and checks the furnishing of their maps: hints and signs,
 * walls, linked doors, light that keeps foes out, the dark over closed rooms, and chests. Each
 * test makes its own BattleWorld, reaches the map through MapObj.Instance and the units through
 * BattleWorld.Battle, and disposes of the world at its end. Most change a room, door or position,
 * let the host run for a while and then look at the result. The two tests of the dark instead
 * examine the draw order, and one of them also reads texture pixels.
 */
using ConfigData;
using Engine.Drawing;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>What the buildings of later chapters have beside rooms, doors and chests.</summary>
public sealed class FurnishingTests
{
    [Fact]
    public void A_hint_shows_once_its_room_is_entered_and_goes_with_its_reason()
    {
        using BattleWorld world = new(chapter: 2);
        MapRoom clinic = MapObj.Instance.GetRoom(2)!;
        Assert.False(clinic.goTips!.IsActive);
        clinic.Unlock(false);
        Assert.True(clinic.goTips.IsActive);
        // Opening this block takes away the hint's reason, although the room itself stays
        // unlocked.
        MapObj.Instance.GetMapBlock(4)!.UnlockFinish();
        Assert.False(clinic.goTips.IsActive);
        Assert.Empty(world.Errors);
    }

    /// <summary>The first boss is next to where the hero lands: no room has to open before he reads of him.</summary>
    [Fact]
    public void The_door_of_the_first_boss_says_what_he_closes_until_it_is_open()
    {
        using BattleWorld world = new();
        MapBlock door = MapObj.Instance.GetMapBlock(4)!;
        SceneObject hint = door.goKey.FindBelow("bossHint")!;
        Assert.True(hint.IsActive);
        door.UnlockFinish();
        Assert.False(hint.IsActive);
        Assert.Empty(world.Errors);
    }

    /// <summary>
    /// The hero stands two units beside the sign in both cases, so only his height decides: on
    /// floor 0 the plate shows, one floor up at 7.04 it doesn't.
    /// </summary>
    [Theory, InlineData(0, true), InlineData(7.04f, false)]
    public void Words_of_signs_are_for_those_who_stand_below_them(float floor, bool areShown)
    {
        using BattleWorld world = new();
        SceneObject hint = MapObj.Instance.GetMapBlock(4)!.goKey.FindBelow("bossHint")!;
        BattleWorld.Hero.SetPosition(new(hint.Position.X + 2, floor));
        world.Host.Run(1);
        Assert.Equal(areShown, hint.FindBelow("plate")!.IsActive);
    }

    /// <summary>
    /// Showing and hiding have different limits. With a reach of 4 the plate is off at 4.1, on at
    /// 3.9, still on at 4.1 and off again at 6. The order of the calls is the test: the same 4.1
    /// gives both answers, depending on what was shown before.
    /// </summary>
    [Fact]
    public void Words_of_signs_stay_while_the_hero_steps_to_and_fro_where_he_first_sees_them()
    {
        const float Reach = 4;
        using BattleWorld world = new();
        SceneObject hint = MapObj.Instance.GetMapBlock(4)!.goKey.FindBelow("bossHint")!;
        hint.GetBelow<SignWords>()!.reach = Reach;
        Assert.False(ShowAt(Reach + 0.1f, 1));
        Assert.True(ShowAt(Reach - 0.1f));
        Assert.True(ShowAt(Reach + 0.1f));
        Assert.False(ShowAt(Reach + 2));

        // Puts the hero on the ground to the left of the sign, lets the battle run and reports
        // whether the plate is on. The first call runs a whole second, the later ones a tenth.
        bool ShowAt(float distance, double seconds = 0.1)
        {
            BattleWorld.Hero.SetPosition(new(hint.Position.X - distance, 0));
            world.Host.Run(seconds);
            return hint.FindBelow("plate")!.IsActive;
        }
    }

    [Fact]
    public void A_terrace_has_no_wall()
    {
        using BattleWorld world = new();
        // X and Z are the limits to the left and right. A right limit beyond 100 means that no
        // wall ends the terrace there.
        Vector4 upstairs = MapObj.Instance.BetweenWalls(15);
        Assert.Equal(0, upstairs.X);
        Assert.True(upstairs.Z > 100);
    }

    /// <summary>They would lie on the feet of whoever stands upstairs.</summary>
    [Theory, InlineData(0), InlineData(1), InlineData(2), InlineData(4), InlineData(7)]
    public void Words_of_signs_hang_on_the_wall_of_their_own_room(int chapter)
    {
        const float Wall = 6.4f, HalfPlate = 0.5f;
        using BattleWorld world = new(chapter: chapter);
        List<SignWords> signs = [];
        // Hints that wait for their room are switched off at the start, so inactive objects have
        // to be searched too.
        foreach (SceneObject root in MapObj.Instance.Owner.Scene!.Roots) root.GetAllBelow(signs, alsoInactive: true);
        Assert.NotEmpty(signs);
        float roof = MapObj.Instance.transExtraction.Position.Y;
        // The remainder turns a height in the house into a height above the sign's own floor, as
        // floors are 7.04 apart. A sign at 11.04 hangs 4 above its floor, within 3 to 5.9. The
        // upper limit leaves half a plate below the top of the wall. Signs at or above the
        // extraction point are left out.
        Assert.All(signs.Select(static sign => sign.Owner.Position.Y).Where(height => height < roof), static height => Assert.InRange(height % 7.04f, 3, Wall - HalfPlate));
    }

    /// <summary>The words show as long as the place of their sign is in sight, so that has to be the light's.</summary>
    [Fact]
    public void A_hint_of_a_light_shows_only_where_the_light_can_be_seen()
    {
        using BattleWorld world = new(chapter: 4);
        List<MapBlockAreaBlockEnemy> lamps = [];
        foreach (SceneObject root in MapObj.Instance.Owner.Scene!.Roots) root.GetAllBelow(lamps);
        SceneObject hint = MapObj.Instance.GetRoom(7)!.goTips!;
        // Single also demands that the chapter has exactly one such lamp; with none or several it
        // throws.
        Assert.Equal(lamps.Single().Owner.Position.X, hint.Position.X);
    }

    [Fact]
    public void A_room_that_opens_lets_enemies_in_and_whoever_waits_there_is_as_strong_as_they()
    {
        const int Strongest = 4;
        using BattleWorld world = new();
        EnemyCharState elite = BattleWorld.Battle.units.units.Values.OfType<EnemyCharState>().Single(static enemy => enemy.isElite);
        MapRoom room = MapObj.GetRoom(elite.GetPosition())!;
        MapBorn entrance = MapObj.Instance.GetBorn(room.bornLinks.Single())!;
        // The stage rises while the elite's room is still closed. The three seconds that follow
        // give the change time to reach him, and he must still be ignored by attacks and his
        // entrance locked.
        BattleWorld.Battle.GetModule<PVEManager>()!.danger.SetCurStage(Strongest);
        world.Host.Run(3);
        // Read before the room opens, so it still holds the health of stage 1.
        int before = elite.chaProp.hp;
        Assert.Equal((false, true), (entrance.IsUnlock, elite.IsAtkIgnore()));

        room.Unlock(false);
        world.Host.Run(0.1);
        Assert.Equal((true, false), (entrance.IsUnlock, elite.IsAtkIgnore()));
        // The factor of stage 1 is divided out before that of the new stage is applied. If the
        // stages added 0.25 and 0.5, a health of 1000 would become 1000 * 1.5 / 1.25 = 1200. The
        // tolerance of 1 allows for rounding to whole points.
        Assert.Equal(before * (1 + DangerStage.Get(Strongest)!.Hp[(int)EEnemyType.Elite]) / (1 + DangerStage.Get(1)!.Hp[(int)EEnemyType.Elite]), elite.resource.hp, 1f);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Linked_doors_open_together()
    {
        using BattleWorld world = new(chapter: 7);
        MapBlock other = MapObj.Instance.GetMapBlock(2)!;
        Assert.False(other.IsUnlock);
        // Only block 1 is opened by hand; block 2 has to follow within the same call, as no frame
        // runs in between.
        MapObj.Instance.GetMapBlock(1)!.UnlockFinish();
        Assert.True(other.IsUnlock);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Foes_keep_out_of_the_light_but_still_reach_the_hero_in_it()
    {
        using BattleWorld world = new(chapter: 4);
        // The foe below is added with the same area index as the one made active here.
        BattleWorld.Battle.units.SetActiveAreaIndex(1);
        Vector2 corner = new(16.2f, 7.1f);
        PlayerCharState hero = BattleWorld.Hero;
        hero.SetPosition(corner);
        WaveTemplate.Data wave = new() { HpDelta = 1000, SpeedF = 1, AtkF = 0.1f, Wave = 1 };
        UnitState foe = BattleWorld.Battle.units.AddChar(Character.Get(2001)!, new() { wave = wave, bornId = Constants.PLAYER_BORN_ID, areaIndex = 1, skipBorn = true })!;
        // The foe starts half a unit from the hero, inside the light. A tenth of a second later he
        // must be between 17.8 and 18.8, about 1.6 to 2.6 from the corner, while the hero hasn't
        // moved.
        foe.SetPosition(corner + new Vector2(0.5f, 0));
        world.Host.Run(0.1);
        Assert.InRange(foe.GetPosition().X, 17.8f, 18.8f);
        Assert.Equal(corner.X, hero.GetPosition().X, 0.05f);
        int health = hero.resource.healthPool;
        // Being kept out must not make the foe harmless: within ten seconds a blow has to lower
        // the hero's health pool.
        world.Host.RunUntil(() => hero.resource.healthPool < health, 10);
    }

    /// <summary>The hero is far away and a floor below: she flew against the light for ever.</summary>
    [Fact]
    public void A_bat_flies_on_through_the_light()
    {
        using BattleWorld world = new(chapter: 4);
        BattleWorld.Hero.SetPosition(new(52, 0.05f));
        // A hero who can neither be hurt nor strike leaves the bat's flight as the only thing that
        // happens.
        BattleWorld.Hero.immuneTime = 100;
        UnitWorld.Disarm(BattleWorld.Hero);
        UnitState bat = BattleWorld.Battle.units.AddChar(Character.Get(2005)!, new() { wave = new() { HpDelta = 1000, SpeedF = 1 }, bornId = 11 })!;
        // The bat is moved only after her Born state has ended.
        world.Host.RunUntil(() => bat.curState != EUnitState.Born, 5);
        bat.SetPosition(new(13, 9.5f));
        // She starts at 13 and has three seconds to get beyond 19, which takes her through the
        // stretch around 16 to 18 where walking foes are held up.
        world.Host.RunUntil(() => bat.GetPosition().X > 19, 3);
    }

    /// <summary>Between two bites those with the shortest arms ran against it.</summary>
    [Fact]
    public void Whoever_comes_no_further_for_the_light_stands_at_its_edge()
    {
        const int Seconds = 6;
        using BattleWorld world = new(chapter: 4);
        BattleWorld.Battle.units.SetActiveAreaIndex(1);
        Vector2 corner = new(16.2f, 7.1f);
        BattleWorld.Hero.SetPosition(corner);
        BattleWorld.Hero.immuneTime = 100;
        UnitWorld.Disarm(BattleWorld.Hero);
        WaveTemplate.Data wave = new() { HpDelta = 1000, SpeedF = 1, Wave = 1 };
        EnemyCharState[] foes = [.. Enumerable.Range(0, 3).Select(_ => (EnemyCharState)BattleWorld.Battle.units.AddChar(Character.Get(2001)!,
            new() { wave = wave, bornId = Constants.PLAYER_BORN_ID, areaIndex = 1, skipBorn = true })!)];
        foreach (EnemyCharState foe in foes) foe.SetPosition(corner + new Vector2(3, 0));
        // Two seconds for the three to walk up to the light before counting starts.
        world.Host.Run(2);
        int running = 0;
        for (int frame = 0; frame < Seconds * 60; frame++)
        {
            world.Host.Frame();
            // Counts one for each foe whose current animation is a run. Six seconds of 60 frames
            // with three foes make 1080 samples, of which at most 30 may be running: room for a
            // short step, but not for running on the spot.
            running += foes.Count(static foe => foe.spineAnim!.Current(0)!.AnimationName.StartsWith("run", StringComparison.Ordinal));
        }
        Assert.InRange(running, 0, 30);
        Assert.Empty(world.Errors);
    }

    /// <summary>A house's edge would jut in and out from floor to floor.</summary>
    [Fact]
    public void The_dark_of_a_closed_room_covers_no_wall()
    {
        const float Thin = 1;
        using BattleWorld world = new(chapter: 2);
        // The pattern drops rooms without a dark as well as those whose dark is switched off.
        MapRoom[] closed = [.. MapObj.Instance.Owner.Scene!.Roots.SelectMany(RoomsBelow).Where(static room => room.goDark is { Owner.IsActive: true })];
        // The array keeps the order of drawing, so a higher index means drawn later and therefore
        // in front.
        SpriteRenderer[] drawn = [.. DrawOrder.Walk().ToArray().Select(static item => item.Renderer).OfType<SpriteRenderer>()];
        int walls = 0;
        foreach (MapRoom room in closed)
        {
            Vector4 sides = room.goLight.WorldBounds;
            // The last sprite of the room's dark that is at least as wide as the room. Narrower
            // pieces don't count, and -1 would mean that no such cover was drawn.
            int dark = Array.FindLastIndex(drawn, one => one.Owner.IsBelow(room.goDark!.Owner) && one.WorldBounds.Z - one.WorldBounds.X >= sides.Z - sides.X);
            Assert.True(dark >= 0);
            for (int i = 0; i < drawn.Length; i++)
            {
                Vector4 wall = drawn[i].WorldBounds;
                // A wall is recognised by its shape: narrower than one unit, as tall as the room
                // give or take 0.1, and standing across its left or right side.
                bool isThere = wall.Z - wall.X < Thin && wall.Y <= sides.Y + 0.1f && wall.W >= sides.W - 0.1f && (Parts(wall, sides.X) || Parts(wall, sides.Z));
                if (!isThere) continue;
                walls++;
                Assert.True(i > dark, $"room {room.roomId}");
            }
        }
        // Guards against passing for want of walls: if the shape test matched nothing, the loop
        // above would have checked nothing.
        Assert.True(walls >= closed.Length);

        // The wall has to reach more than 0.2 beyond the side both ways. For a side at 10, one
        // from 9.7 to 10.3 counts, one from 9.9 to 10.5 doesn't.
        static bool Parts(Vector4 wall, float side) => wall.X < side - 0.2f && wall.Z > side + 0.2f;
    }

    /// <summary>At a room's ends it lies behind them, for the sake of its walls and doors. Were there an edge, it would cut them in two.</summary>
    [Fact]
    public void Foes_step_softly_out_of_the_dark_and_behind_them_it_is_even()
    {
        const float Step = 0.04f, High = 6, MostChange = 0.1f, Even = 0.02f;
        // Keeps the pixels of each texture once read, because Density is asked for every cover at
        // every step across a room.
        Dictionary<Texture, byte[]> pages = [];
        using BattleWorld world = new();
        EnemyCharState waiting = BattleWorld.Battle.units.units.Values.OfType<EnemyCharState>().Single(static enemy => enemy.isElite);
        Renderer[] drawn = [.. DrawOrder.Walk().ToArray().Select(static item => item.Renderer)];
        // The elite's last drawn part divides the covers: those with a higher index darken him,
        // those with a lower one lie behind him.
        int foe = Array.FindLastIndex(drawn, one => one.Owner.IsBelow(waiting.prefab));
        // For each dark room, covers holds the sprites of its dark that are taller than High, each
        // with whether it is drawn over the foe. The walk from left to right then measures two
        // things: the light that falls on a foe, and the light left when all covers are counted.
        foreach (MapRoom room in MapObj.Instance.Owner.Scene!.Roots.SelectMany(RoomsBelow).Where(static room => room.goDark is { Owner.IsActive: true }))
        {
            (SpriteRenderer Cover, bool IsOver)[] covers = [.. drawn.Index()
                .Where(one => one.Item is SpriteRenderer && one.Item.Owner.IsBelow(room.goDark!.Owner))
                .Select(one => ((SpriteRenderer)one.Item, one.Index > foe)).Where(static one => one.Item1.WorldBounds is var bounds && bounds.W - bounds.Y > High)];
            Vector4 sides = room.goLight.WorldBounds;
            // behind is taken once near the left side and serves as the measure for the whole
            // width. before starts at full light, so the first sample may already be at most 0.1
            // darker; a hard edge fails there.
            float behind = Light(covers, sides.X + Step), before = 1;
            for (float x = sides.X + Step / 2; x < sides.Z; x += Step)
            {
                float now = Light(covers.Where(static one => one.IsOver), x);
                Assert.True(MathF.Abs(now - before) < MostChange, $"room {room.roomId} at {x - sides.X}: {before} beside {now}");
                // Front and back covers together must give the same darkness everywhere: where the
                // front ones fade out, those behind have to make up for it.
                Assert.Equal(behind, Light(covers, x), Even);
                before = now;
            }
            // The light on a foe must be nearly full again at the right side, as it was on the
            // left.
            Assert.True(before > 1 - MostChange);
        }

        // Each cover lets through what its density leaves, and the shares multiply: two covers of
        // 0.5 leave 0.25. No cover leaves 1.
        float Light(IEnumerable<(SpriteRenderer Cover, bool IsOver)> covers, float x) => covers.Aggregate(1f, (light, one) => light * (1 - Density(one.Cover, x)));

        // Returns how opaque a cover is at a place, from 0 to 1, by finding the texture pixel that
        // is drawn there halfway up the sprite. Outside its bounds the answer is 0.
        float Density(SpriteRenderer cover, float x)
        {
            Sprite sprite = cover.Sprite!;
            Vector4 bounds = cover.WorldBounds;
            if (x < bounds.X || x >= bounds.Z) return 0;
            float fromLeft = (x - bounds.X) * Sprite.PixelsPerUnit, fromRight = (bounds.Z - x) * Sprite.PixelsPerUnit;
            // A stretched sprite keeps its borders at their own size. With a width of 100 and
            // borders of 20, a place 10 pixels from the left reads column 10, one 5 from the right
            // reads 95, and all between read the middle at 50.
            float at = fromLeft < sprite.Border.X ? fromLeft : fromRight < sprite.Border.Z ? sprite.Size.X - fromRight : sprite.Size.X / 2;
            // The column within the sprite becomes one within the whole texture, since the sprite
            // may fill only part of it.
            int column = (int)(float.Lerp(sprite.UV.X, sprite.UV.Z, at / sprite.Size.X) * sprite.Texture.Width);
            int row = (int)((sprite.UV.Y + sprite.UV.W) / 2 * sprite.Texture.Height);
            if (!pages.TryGetValue(sprite.Texture, out byte[]? pixels)) pages[sprite.Texture] = pixels = sprite.Texture.ReadPixels();
            // Four bytes make a pixel and the fourth is its alpha, which the cover's own alpha
            // scales.
            return cover.Color.A * pixels[(row * sprite.Texture.Width + column) * 4 + 3] / 255;
        }
    }

    [Theory]
    [InlineData(6, 3)]
    [InlineData(7, 2)]
    public void What_lies_on_a_chest_is_gone_once_it_has_been_taken(int chapter, int count)
    {
        using BattleWorld world = new(chapter: chapter);
        List<MapSearchPoint> points = [];
        foreach (SceneObject root in MapObj.Instance.Owner.Scene!.Roots) root.GetAllBelow(points);
        // Chests on which nothing lies have no pair to check; the expected count is of the others.
        points.RemoveAll(static point => point.hidePairList.Count == 0);
        Assert.Equal(count, points.Count);
        foreach (MapSearchPoint point in points)
        {
            SceneObject thing = point.hidePairList[0].hideObj;
            // Taking is the loop's step, so the thing is checked before each item is taken and
            // must stay until the last. Only the call that finishes the chest may remove it.
            for (; !point.IsFinish; point.GetItem(BattleWorld.Hero)) Assert.True(thing.IsOn);
            Assert.False(thing.IsOn);
        }
        Assert.Empty(world.Errors);
    }

    static List<MapRoom> RoomsBelow(SceneObject root)
    {
        List<MapRoom> rooms = [];
        root.GetAllBelow(rooms);
        return rooms;
    }
}
