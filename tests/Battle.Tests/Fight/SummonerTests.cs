using GamePlay.Battle;

namespace Game.Tests.Battle;

public sealed class SummonerTests : IDisposable
{
    readonly ShootingRange range = new();
    readonly SkillObj skill = new();
    readonly SummonerState summoner = new();

    public SummonerTests() => BattleWorld.Hero.GetSkillObj(100)!.NoOnTrigger = true;

    public void Dispose() => range.Dispose();

    /// <summary>A new one every half second, two at most.</summary>
    [Theory]
    [InlineData(ESummonType.KeepSummon, "1 2 2 2", "1 0 0 0")]
    [InlineData(ESummonType.ReleaseAll, "1 2 2 2", "1 1 1 1")]
    [InlineData(ESummonType.MaxLimit, "1 2 2 2", "1 1 1 1")]
    public void Calls_up_to_its_limit(ESummonType type, string alive, string firing)
    {
        Begin(type);
        List<int> units = [], fires = [];
        for (int i = 0; i < 4; i++)
        {
            Step(i == 0 ? 0.02f : 0.5f);
            units.Add(summoner.summonCharList.Count);
            fires.Add(skill.isFire ? 1 : 0);
        }
        Assert.Equal((alive, firing), (string.Join(' ', units), string.Join(' ', fires)));
        Assert.All(summoner.summonCharList, unit => Assert.Equal(summoner.owner.camp, unit.camp));
    }

    [Fact]
    public void Makes_up_for_those_who_go()
    {
        Begin(ESummonType.MaxLimit);
        Step(0.02f);
        Step(0.5f);
        summoner.OnRelease(summoner.summonCharList[0]);
        Step(0.48f);
        Assert.Single(summoner.summonCharList);
        Step(0.02f);
        Assert.Equal(2, summoner.summonCharList.Count);
    }

    [Fact]
    public void A_round_lasts_until_all_have_gone()
    {
        Begin(ESummonType.ReleaseAll);
        Step(0.02f);
        Step(0.5f);
        summoner.OnRelease(summoner.summonCharList[0]);
        Assert.True(skill.isFire);
        summoner.OnRelease(summoner.summonCharList[0]);
        Assert.False(skill.isFire);
    }

    /// <summary>Whoever is frozen loses the round in which he called them, but not them.</summary>
    [Theory]
    [InlineData(ESummonType.ReleaseAll)]
    [InlineData(ESummonType.MaxLimit)]
    public void Calls_nobody_beside_those_of_a_round_that_was_cut_short(ESummonType type)
    {
        Begin(type);
        Step(0.02f);
        Step(0.5f);
        skill.Pause();
        skill.Resume();
        skill.OnTrigger();
        Step(0.5f);
        Assert.Equal(2, summoner.summonCharList.Count);
    }

    /// <summary>Below bats they would wait for them, while others come. One who is gone stays where he was for those who still look at him.</summary>
    [Fact]
    public void Robots_go_for_whom_they_can_reach_and_look_at_him_also_when_he_is_gone()
    {
        const int Robots = 800, Flock = 7;
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        EnemyCharState[] bats = [.. Enumerable.Range(0, Flock).Select(_ => range.Place(2005, 1))];
        EnemyCharState enemy = range.Place(2004, 5);
        BattleWorld.Hero.Learn(Robots, true);
        foreach (EnemyCharState bat in bats) bat.immuneTime = 100;
        UnitWorld.Disarm(enemy);
        SummonerState caller = BattleWorld.Hero.GetSkillObj(Robots)!.summoner!;
        range.Host.RunUntil(() =>
        {
            foreach (EnemyCharState bat in bats) bat.SetPosition(BattleWorld.Hero.GetPosition() + new Vector2(1, 3));
            enemy.SetPosition(BattleWorld.Hero.GetPosition() + new Vector2(6, 0));
            return caller.summonCharList is [RobotCharState { mainSkill.isFire: true }, ..];
        }, 10);
        RobotCharState robot = (RobotCharState)caller.summonCharList[0];
        Assert.Same(enemy, robot.target);
        (Vector2 place, EFaceSide side) = (enemy.GetPosition(), robot.faceSide);
        enemy.Kill();
        range.Host.RunUntil(() => enemy.isReleased, 5);
        Assert.True(Vector2.Distance(place, enemy.PointAt(Constants.BATTLE_POINT_AIM_KEY)) < 1);
        robot.mainSkill.target = enemy;
        robot.FaceTarget();
        Assert.Equal(side, robot.faceSide);
    }

    [Fact]
    public void Robots_called_on_a_ladder_hold_on_to_it()
    {
        PlayerCharState hero = BattleWorld.Hero;
        hero.Learn(800, true);
        hero.SetPosition(new(30.72f, 2));
        range.Host.Frame();
        Assert.True(hero.IsOnLadder());
        SummonerState caller = hero.GetSkillObj(800)!.summoner!;
        caller.ForceSummon(new());
        Assert.Equal("climb", Assert.IsType<RobotCharState>(caller.summonCharList[0]).spineAnim!.Current(0)!.AnimationName);
    }

    [Fact]
    public void Robots_are_never_put_into_a_wall_or_behind_a_locked_door()
    {
        PlayerCharState hero = BattleWorld.Hero;
        hero.Learn(800, true);
        hero.Learn(802, true);
        float door = ((MapBlockDoor)MapObj.Instance.blockList.Single(static block => block.id == 1)).Owner.Position.X;
        hero.SetPosition(new(door - 0.8f, 0));
        range.Place(2004, -5);
        List<UnitState> robots = hero.GetSkillObj(800)!.summoner!.summonCharList;
        range.Host.RunUntil(() => robots.Count == 3, 5);
        Assert.All(robots, robot => Assert.True(robot.GetPosition().X < door - 0.5f, $"{robot.GetPosition()}"));
    }

    void Begin(ESummonType type)
    {
        EnemyCharState owner = range.Place(2001, 6);
        skill.OnInit(owner, new() { SkillId = 1, Round = 1, Cd = 100 });
        summoner.Init(new() { CharIds = [2002, 2003], RemoveIds = [2003], Num = 1, Max = 2, Interval = 0.5f, SummonType = type }, owner, skill);
        skill.summoner = summoner;
        skill.OnTrigger();
    }

    void Step(float seconds) => skill.OnFixedUpdate(seconds);
}
