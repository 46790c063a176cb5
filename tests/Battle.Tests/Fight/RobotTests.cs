/*
 * Plays short fights in which the hero owns the robot-calling skill, and checks how its robots
 * move, fight, age, die and take on his cards. The constructor builds the range first and gives
 * the hero the skill; a test then learns cards, brings an enemy at some distance and runs the
 * clock until robots stand there. Hero, skill and robots are read anew through the static
 * properties, from the one battle world that the range sets up. A robot that a test follows over
 * time is therefore kept in a local variable. Disposing ends a test by checking that the range
 * gathered no errors.
 */
using ConfigData;
using Engine.UI;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Robots, and the cards that change them.</summary>
public class RobotTests : IDisposable
{
    /// <summary>
    /// The first three are skills that own a summoner, the last is a card. The stokers' skill is
    /// looked up only after card 806 is learned.
    /// </summary>
    const int Weapon = 800, Stokers = 853, Rifle = 153, MoreHealth = 121;

    readonly ShootingRange range;

    public RobotTests() : this(false) { }

    /// <summary>
    /// A derived class can pass true and run the same tests in a match. The range has to come
    /// first, since the lines after it reach into the battle and the hero. Skill 100 is kept from
    /// triggering, so that it doesn't disturb what the robots do.
    /// </summary>
    protected RobotTests(bool isMatch)
    {
        range = new(isMatch: isMatch);
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        Hero.GetSkillObj(100)!.NoOnTrigger = true;
        Hero.Learn(Weapon, true);
    }

    static PlayerCharState Hero => BattleWorld.Hero;
    static SkillObj Caller => Hero.GetSkillObj(Weapon)!;
    /// <summary>
    /// A new list at each call, so a loop over it isn't disturbed by robots that come or go. A test
    /// that needs the same robot later must hold on to it, as the first place may pass to another.
    /// </summary>
    static List<RobotCharState> Robots => [.. Caller.summoner!.summonCharList.Cast<RobotCharState>()];

    public void Dispose()
    {
        // A test whose own checks held still fails here if something went wrong while the battle
        // ran.
        Assert.Empty(range.Errors);
        range.Dispose();
    }

    [Fact]
    public void They_go_to_an_enemy_hurt_him_and_come_back()
    {
        CharState enemy = range.Bring(2004, 5);
        range.Host.RunUntil(() => Robots.Count == 2, 5);
        // A robot's full health is the hero's, times the share in its property row, rounded to a
        // whole number.
        Assert.All(Robots, robot => Assert.Equal(MathF.Round(Hero.chaProp.hp * CharacterProperty.Get(1801)!.HpDelta), robot.chaProp.hp));
        range.RunUntilHits(Weapon, 6);
        Assert.True(Hero.data.GetDamageRecorded(Weapon) > 0);
        enemy.Kill();
        range.Host.RunUntil(() => Robots is [var first, ..] && first.curState == EUnitState.Idle && Distance(first, Hero) < 1.5f, 10);
    }

    [Fact]
    public void They_spread_in_a_fight_and_can_be_counted_beside_the_hero()
    {
        Hero.Learn(802, true);
        CharState enemy = range.Bring(2004, 5);
        UnitWorld.Disarm(enemy);
        range.Host.RunUntil(() => Robots.Count == 3, 5);
        range.Host.Run(4);
        float[] places = Places(Robots);
        // The places are sorted, so last minus first is the width of the whole group.
        Assert.True(places[^1] - places[0] > 0.7f, string.Join(" ", places));
        enemy.Kill();
        range.Host.Run(3);
        Assert.Equal(3, Robots.Count);
        places = Places([.. Robots, Hero]);
        // Four places in order, the hero's among them: if each neighbour is more than 0.5 away, no
        // two figures cover each other.
        for (int i = 1; i < places.Length; i++) Assert.True(places[i] - places[i - 1] > 0.5f, string.Join(" ", places));

        static float[] Places(IEnumerable<CharState> units) => [.. units.Select(static unit => unit.GetPosition().X).Order()];
    }

    /// <summary>A crowd looked like four of them.</summary>
    [Fact]
    public void In_a_fight_each_of_a_crowd_has_a_place_of_its_own()
    {
        CharState enemy = range.Bring(2004, 5);
        UnitWorld.Disarm(enemy);
        while (Robots.Count < 10) Caller.summoner!.ForceSummon(new());
        // The condition never holds, so this runs for the full five seconds. It is there for its
        // side effect: the enemy's health is filled up at every check, as ten robots could
        // otherwise end the fight before they have found their places.
        range.Host.TryRunUntil(() =>
        {
            enemy.resource = new(enemy.chaProp);
            return false;
        }, 5);
        // Keeping apart must not push anyone out of reach of the enemy.
        Assert.All(Robots, robot => Assert.True(Distance(robot, enemy) <= robot.mainSkill.Data.AtkRange));
        float[] places = [.. Robots.Select(static robot => robot.GetPosition().X).Order()];
        for (int i = 1; i < places.Length; i++) Assert.True(places[i] - places[i - 1] > 0.05f, string.Join(" ", places));
    }

    [Fact]
    public void Time_is_up_only_when_the_last_breath_is_over()
    {
        range.Bring(2004, 2);
        range.Host.RunUntil(() => Robots is [{ mainSkill.isFire: true }, ..], 10);
        RobotCharState robot = Robots[0];
        // Life time counts up, so 1000 lies far beyond any robot's span and its time is over at
        // once, in the middle of its fire.
        robot.LifeTime = 1000;
        range.Host.RunUntil(() => robot.dead, 5);
        // The run stopped as soon as the robot was dead, so its fire must have ended before that
        // and not merely soon after.
        Assert.False(robot.mainSkill.isFire);
        range.Host.RunUntil(() => robot.isReleased, 5);
        Assert.DoesNotContain(robot, Robots);
    }

    /// <summary>It fades beside him: on his body it would come again with the next robot.</summary>
    [Fact]
    public void A_jet_ends_with_its_robot()
    {
        range.Bring(2004, 2);
        range.Host.RunUntil(() => Robots is [{ mainSkill.fireBulletList.Count: > 0 }, ..], 10);
        RobotCharState robot = Robots[0];
        BulletState jet = robot.mainSkill.fireBulletList[0];
        // Kept apart from the bullet, which lets go of it when the robot dies.
        SceneObject steam = jet.prefab!;
        // A point three units along the jet, in the scene's measure. Compared again after the
        // death, it shows that the steam neither jumped nor turned when it left the robot.
        Vector2 end = steam.FromLocal(new(0, 3));
        robot.Kill();
        range.Host.Run(0.1f);
        Assert.Null(jet.prefab);
        // A tenth of a second after the death it is half faded: neither gone at once nor still at
        // full strength.
        Assert.InRange(steam.Get<CanvasGroup>()!.Alpha, 0.1f, 0.9f);
        Assert.False(steam.IsBelow(robot.prefab));
        Assert.True(Vector2.Distance(end, steam.FromLocal(new(0, 3))) < 0.5f);
        range.Host.Run(0.3f);
        Assert.False(steam.IsActive);
    }

    /// <summary>Whether they come before the card or after it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void They_explode_once_when_they_break_down(bool isFirst)
    {
        if (isFirst) Hero.Learn(805, true);
        range.Bring(2004, 1);
        range.Host.RunUntil(() => Robots.Count == 2, 5);
        if (!isFirst) Hero.Learn(805, true);
        RobotCharState robot = Robots[0];
        robot.Kill();
        // Waiting for the release, not just the death, leaves time for a second blast to show up
        // in the count.
        range.Host.RunUntil(() => robot.isReleased, 5);
        // The other robot may explode as well, so the attacker is compared too.
        Assert.Single(range.Hits, hit => hit.Type == DamageType.Bomb && hit.Attacker == robot);
    }

    /// <summary>What makes robots stronger reaches him as well, and his flame goes out with whom it burns.</summary>
    [Fact]
    public void After_three_robots_one_comes_with_a_flamethrower()
    {
        Hero.Learn(806, true);
        Hero.Learn(801, true);
        CharState enemy = range.Bring(2004, 3);
        SummonerState stokers = Hero.GetSkillObj(Stokers)!.summoner!;
        // The limit is long because three ordinary robots have to be called before he comes.
        range.Host.RunUntil(() => stokers.summonCharList.Count == 1, 40);
        UnitState stoker = stokers.summonCharList[0];
        // The 1.3 comes from card 801, which was learned for the robots.
        Assert.Equal(1.3f, stoker.skills[0].Data.Atk1);
        range.Host.RunUntil(() => range.Hits.Any(hit => hit.Attacker == stoker), 10);
        Assert.NotNull(stoker.GetBuff(851));
        // The enemy is put on his left, then on his right; one frame must be enough for him to
        // turn while he burns.
        foreach (int side in new[] { -1, 1 })
        {
            enemy.SetPosition(stoker.GetPosition() + new Vector2(side, 0));
            range.Host.Frame();
            Assert.Equal(side < 0 ? EFaceSide.Left : EFaceSide.Right, stoker.faceSide);
        }
        enemy.Kill();
        range.Host.Run(0.1);
        Assert.Null(stoker.GetBuff(851));
    }

    /// <summary>A skill that calls by its own card doesn't go on for ever.</summary>
    [Fact]
    public void The_one_who_was_called_calls_nobody()
    {
        // With a count of 1, every robot called brings another through the same skill: two become
        // four. If those two counted as well, they would bring more, and so on.
        Caller.AddEffectParam(new() { Id = 1, SkillId = Weapon, EffectLogic = "RobotSummonCountToSummon", Param = "{\"count\":1,\"skillId\":800}" });
        range.Bring(2004, 3);
        range.Host.RunUntil(() => Robots.Count == 4, 5);
    }

    [Fact]
    public void Twice_as_many_come_once_the_hero_was_hurt()
    {
        Hero.Learn(807, true);
        // Ten above half. Losing 1 leaves him 9 above, and a call still has one round. Losing 20
        // more puts him 11 below, which doubles it, and healing him afterwards must not take that
        // back.
        Hero.resource = new(Hero.chaProp.hp / 2 + 10, 0);
        Hero.ModResource(new(-1, 0));
        Assert.Equal(1, Caller.Data.Round);
        Hero.ModResource(new(-20, 0));
        Hero.ModResource(new(Hero.chaProp.hp, 0));
        Assert.Equal(2, Caller.Data.Round);
        range.Bring(2004, 3);
        range.Host.RunUntil(() => Robots.Count == 4, 6);
    }

    [Fact]
    public void Every_second_call_repairs_them()
    {
        Hero.Learn(808, true);
        range.Bring(2004, 3);
        // Waiting for the end of the fire as well makes sure that the first call is complete
        // before the second is prepared.
        range.Host.RunUntil(() => Robots.Count == 2 && !Caller.isFire, 5);
        RobotCharState robot = Robots[0];
        Assert.Null(robot.GetBuff(801));
        // Far below zero, so that the robot can't die of age before the second call reaches it.
        robot.LifeTime = -100;
        robot.resource = new(1, 0);
        Caller.FinishCD();
        range.Host.RunUntil(() => robot.GetBuff(801) != null, 10);
        Assert.Equal(robot.chaProp.hp, robot.resource.hp);
    }

    /// <summary>There was room for it only with the next thing that changed them, and then they looked hurt.</summary>
    [Fact]
    public void A_card_that_gives_the_hero_health_gives_them_their_share_at_once()
    {
        range.Bring(2004, 5);
        range.Host.RunUntil(() => Robots.Count == 2, 5);
        int before = Robots[0].chaProp.hp;
        Hero.Learn(MoreHealth, true);
        // No time passes between the card and this check, so the new health can't come from a
        // later update.
        Assert.All(Robots, robot =>
        {
            Assert.True(robot.chaProp.hp > before);
            Assert.Equal(MathF.Round(Hero.chaProp.hp * robot.Prop.HpDelta), robot.chaProp.hp);
            Assert.Equal(robot.chaProp.hp, robot.resource.hp);
        });
    }

    /// <summary>The rifle's cards call some, too: they are as good, whichever card came first.</summary>
    [Theory]
    [InlineData(117, 801, 804, 805)]
    [InlineData(801, 804, 805, 117)]
    public void Their_cards_are_for_all_whoever_calls_them(params int[] cards)
    {
        foreach (int card in cards) Hero.Learn(card, true);
        Hero.Learn(806, true);
        Hero.Learn(808, true);
        // One robot from each of the three skills, without waiting for their own triggers.
        foreach (int caller in new[] { Weapon, Stokers, Rifle }) Hero.GetSkillObj(caller)!.summoner!.ForceSummon(new());
        RobotCharState[] robots = [.. Hero.Helpers.Cast<RobotCharState>()];
        Assert.Equal(3, robots.Length);
        Assert.All(robots, static robot => Assert.Equal((1.3f, 14, true), (robot.mainSkill.Data.Atk1, robot.FullLifeTime, robot.IsDeadBomb)));
        range.Host.Run(0.1);
        // Two calls end, both of the first skill, yet the repair must reach the robots of the
        // other two as well.
        for (int i = 0; i < 2; i++) Caller.OnTriggerEnd();
        Assert.All(robots, static robot => Assert.NotNull(robot.GetBuff(801)));
    }

    static float Distance(UnitState one, UnitState other) => Vector2.Distance(one.GetPosition(), other.GetPosition());
}
