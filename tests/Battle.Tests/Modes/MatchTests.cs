using ConfigData;
using Engine.Behaviours;
using Engine.Drawing;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Battle;

/// <summary>A match against three generated opponents.</summary>
public sealed class MatchTests : IDisposable
{
    /// <summary>The line-up with the best opponents.</summary>
    const int Strongest = 7;

    /// <summary>Stones of the player's: 25% more damage of his rifle, and 3% of his health for each card.</summary>
    const int RifleStone = 4205, HealingStone = 2505, Card = 102;

    /// <summary>How near opponents go to whom they attack: as far away as they can stop, or until all their weapons reach him.</summary>
    const int Careful = 1, Bold = 3;

    readonly BattleWorld world = new();

    public MatchTests()
    {
        StoneManager.Instance.dressedStones[EEquipPart.Armor][1] = RifleStone;
        StoneManager.Instance.dressedStones[EEquipPart.Belt][4] = HealingStone;
        foreach (int suit in SkinSuit.Keys) AccountManager.Instance.UnlockSkinStar[suit] = 5;
        foreach (int lineUp in PvpDiffGroup.Keys) PvpDiffGroup.Get(lineUp)!.DiffId = PvpDiffGroup.Get(Strongest)!.DiffId;
        world.StartMatch();
        // Nobody dies of the others while the tests look.
        foreach (PlayerCharState player in Players) player.immuneTime = 1000;
        world.Host.Run(0.2);
    }

    public void Dispose() => world.Dispose();

    static List<PlayerCharState> Players => [.. BattleWorld.Battle.units.units.Values.OfType<PlayerCharState>()];

    /// <summary>Nothing else is near it.</summary>
    static SearchPointBase FarChest => MapObj.Instance.searchPointList.First(static point => point.Index == 1);

    static PlayerCharState[] Opponents => [.. Players.Where(static player => !player.isMainPlayer)];

    [Fact]
    public void Opponents_stand_at_the_free_places_and_leave_a_box_when_they_die_and_the_last_one_ends_it_once()
    {
        Assert.Equal([1, 3, 4], Opponents.Select(static one => (int)one.StateMachine!.GetBlackboardValue(CharState.SM_KEY_BORN_ID)!));
        Assert.All(Opponents, static one => Assert.NotNull(one.treeOwner));
        PlayerCharState first = Opponents[0];
        first.bagState.MoneyPlaceFlyToBag(ConfigData.BattleMoney.Get(1101)!);
        first.bagState.AddMoney(1101, 1, false);
        int score = AccountManager.Instance.Score;
        foreach (PlayerCharState one in Opponents) one.ModResource(new(-one.resource.hp, 0));
        BattleWorld.Battle.GetModule<PVPManager>()!.Fail();
        world.Host.Run(2);
        Assert.True(UIManager.Instance.IsPanelOpen<UIBattleResultPanel>());
        Assert.Equal(score + Constants.PVP_WIN_SCORE, AccountManager.Instance.Score);
        Assert.Equal(3, MapObj.Instance.searchPointList.Count(static point => point.Type == SearchPointType.Box));
        Assert.Equal(0, first.bagState.GetMoneyCount(1101) - ((PlayerBagState)first.bagState).placedList.Count);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void A_match_begins_although_an_update_has_taken_the_first_opponents_kind_out_of_the_ranking()
    {
        RobotDataManager.Instance.Robots.Remove(1);
        world.StartMatch();
        Assert.Equal(3, Opponents.Length);
        Assert.Empty(world.Errors);
    }

    /// <summary>Neither what he leaves, nor a bar, nor a mark on what lies around.</summary>
    [Fact]
    public void Nothing_hides_how_the_last_opponent_falls()
    {
        // Some of it is safe.
        foreach (PlayerCharState one in Opponents.SelectMany(static one => Enumerable.Repeat(one, 5)))
        {
            one.bagState.MoneyPlaceFlyToBag(ConfigData.BattleMoney.Get(1101)!);
            one.bagState.AddMoney(1101, 1, false);
        }
        Opponents[0].ModResource(new(-Opponents[0].resource.hp, 0));
        world.Host.Run(2);
        Assert.True(Boxes().Single().goAnim.IsOn);
        foreach (PlayerCharState one in Opponents[1..]) one.ModResource(new(-one.resource.hp, 0));
        world.Host.Run(1);
        Assert.Single(Boxes());
        Assert.DoesNotContain(Players, static one => one.hpBar!.Owner.IsActive);
        world.Host.Run(1);
        Assert.Equal(3, Boxes().Length);
        Assert.All(MapObj.Instance.searchPointList, static point => Assert.False(point.goAnim.IsOn));
        Assert.Empty(world.Errors);

        static MapBox[] Boxes() => [.. MapObj.Instance.searchPointList.OfType<MapBox>()];
    }

    /// <summary>As with "Leave": else he would do it each time before he dies.</summary>
    [Fact]
    public void Who_closes_the_window_in_a_match_is_told_and_loses_his_trophies()
    {
        AccountManager.Instance.Score = 100;
        world.Host.AskToClose();
        Assert.Contains($"trophies: {-Constants.PVP_FAIL_SCORE}",
            UIManager.Instance.GetOpenPanel<UIBattleCloseMessage>()!.PanelObj!.FindBelow("txt_content")!.Get<Engine.UI.Text>()!.Content);
        Assert.Equal(100, AccountManager.Instance.Score);
        world.Host.AskToClose();
        Assert.Equal(100 + Constants.PVP_FAIL_SCORE, AccountManager.Instance.Score);
        world.Host.RunUntil(() => world.Host.IsOver, 5);
    }

    [Fact]
    public void Who_closes_the_window_while_the_last_opponent_falls_has_his_loot()
    {
        const int gold = 2;
        BattleWorld.Hero.bagState.MoneyPlaceFlyToBag(ConfigData.BattleMoney.Get(1101)!);
        BattleWorld.Hero.bagState.AddMoney(1101, 1, false);
        int before = MoneyManager.Instance.GetMoneyNum(gold);
        foreach (PlayerCharState one in Opponents) one.ModResource(new(-one.resource.hp, 0));
        world.Host.Run(0.5);
        world.Host.AskToClose();
        Assert.True(MoneyManager.Instance.GetMoneyNum(gold) > before);
        world.Host.RunUntil(() => world.Host.IsOver, 5);
        Assert.Empty(world.Errors);
    }

    /// <summary>They would flash up before the result.</summary>
    [Fact]
    public void No_cards_come_up_once_the_match_is_over()
    {
        foreach (PlayerCharState one in Opponents) one.ModResource(new(-one.resource.hp, 0));
        BattleWorld.Hero.bagState.AddMoney((int)EBattleMoneyId.SkillUpgrade2, 1, false);
        Assert.False(UIManager.Instance.IsPanelOpen<UIBattleLearnPanel>());
        Assert.Empty(world.Errors);
    }

    /// <summary>The fight is over at once, but one sees how it ended.</summary>
    [Fact]
    public void The_last_opponent_falls_before_the_result_comes()
    {
        foreach (PlayerCharState one in Opponents) one.ModResource(new(-one.resource.hp, 0));
        world.Host.Run(0.5);
        Assert.Equal("cheer", BattleWorld.Hero.spineAnim!.Current(0)!.AnimationName);
        // Those who died just before him as well: nobody fades on his feet.
        Assert.All(Opponents, static one => Assert.Equal(("die", true), (one.spineAnim!.Current(0)!.AnimationName, one.spineAnim.Speed > 0)));
        // Who turns away now has nothing left to lose.
        GameManager.PauseBattle();
        Assert.Equal((true, false, false),
            (BattleWorld.Battle.IsPause, UIManager.Instance.IsPanelOpen<UIBattlePausePanel>(), UIManager.Instance.IsPanelOpen<UIBattleResultPanel>()));
        world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UIBattleResultPanel>(), 2);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Who_falls_learns_his_place_and_what_it_costs()
    {
        AccountManager.Instance.Score = 100;
        Opponents[0].ModResource(new(-Opponents[0].resource.hp, 0));
        BattleWorld.Hero.ModResource(new(-BattleWorld.Hero.resource.hp, 0));
        world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UIBattleResultPanel>(), 10);
        Assert.Equal(("Place 3 of 4", "-3"), (Text("txtPlace"), Text("txtTrophies")));
        // Nobody comes back into a match.
        Assert.False(UIManager.Instance.GetOpenPanel<UIBattleResultPanel>()!.PanelObj!.FindBelow("btnRevive")!.IsActive);
        Assert.Empty(world.Errors);

        static string Text(string part) => UIManager.Instance.GetOpenPanel<UIBattleResultPanel>()!.PanelObj!.FindBelow(part)!.Get<Engine.UI.Text>()!.Content;
    }

    [Fact]
    public void Who_falls_learns_who_felled_him_and_with_what()
    {
        const int blast = 150;
        PlayerCharState hero = BattleWorld.Hero, cleo = Opponents[2];
        cleo.LearnSkill(blast);
        BattleWorld.Battle.bombs.AddBomb(cleo.GetSkillObj(blast)!, null, blast, hero.GetPosition(), hero);
        world.Host.Run(0.1);
        hero.ModResource(new(-hero.resource.hp, 0));
        world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UIBattleResultPanel>(), 10);
        string text = UIManager.Instance.GetOpenPanel<UIBattleResultPanel>()!.PanelObj!.FindBelow("txtFelled")!.Get<Engine.UI.Text>()!.Content;
        Assert.Equal($"Last hit: Cleo · {Utils.GetLanguage(Weapon.Get(100)!.Name!)}", text);
        Assert.Empty(world.Errors);
    }

    /// <summary>The fight stands still while he falls, and the lightning that has felled him would stand there until the result.</summary>
    [Fact]
    public void A_blast_burns_out_over_a_hero_who_has_lost()
    {
        PlayerCharState hero = BattleWorld.Hero;
        List<ParticleSystem> blast = [];
        PoolManager.Get(CharacterDie.Get(1)!.Prefab!, EPoolType.Battle)!.GetAllBelow(blast);
        world.Host.Run(0.1);
        hero.ModResource(new(-hero.resource.hp, 0));
        Assert.True(blast[0].Count > 0);
        world.Host.RunUntil(() => blast[0].Count == 0, 1);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void The_last_opponent_comes_to_the_hero_and_has_an_arrow()
    {
        const float near = 12;
        world.Host.RunUntil(UIManager.Instance.IsPanelOpen<UIBattlePanel>, 5);
        PlayerCharState last = Opponents[0];
        BattleWorld.Hero.SetPosition(new(36, 0));
        last.SetPosition(new(2, 0));
        Assert.False(IsShown());
        foreach (PlayerCharState one in Opponents.Where(one => one != last)) one.ModResource(new(-one.resource.hp, 0));
        // However weak he is.
        last.ModResource(new(1 - last.resource.hp, 0));
        world.Host.Run(0.1);
        Assert.True(IsShown());
        world.Host.RunUntil(() => Vector2.Distance(last.GetPosition(), BattleWorld.Hero.GetPosition()) < near, 15);
        Assert.Empty(world.Errors);

        static bool IsShown() => UIManager.Instance.GetOpenPanel<UIBattlePanel>()!.PanelObj!.FindBelow("goBoss")!.IsActive;
    }

    /// <summary>He would stand in whoever is there, and go to him again in each frame.</summary>
    [Fact]
    public void Nobody_waits_for_what_somebody_else_searches()
    {
        PlayerCharState first = Opponents[0], second = Opponents[1];
        SearchPointBase chest = FarChest;
        GamePlay.AI.Condition.IsSearchPointInSight sees = second.treeOwner!.Owner.Children
            .Select(static child => child.Get<GamePlay.AI.Condition.IsSearchPointInSight>()).First(static task => task != null)!;
        second.SetPosition(chest.Owner.Position + new Vector2(5, 0));
        world.Host.Run(0.1);
        Assert.Equal((true, chest.Index), (sees.Check(), second.blackboard!.GetInt("curSearchPointId")));
        first.SetPosition(chest.Owner.Position);
        world.Host.Run(0.1);
        Assert.NotNull(first.CheckTriggerType(MapTriggerType.SearchPoint));
        Assert.True(!sees.Check() || second.blackboard.GetInt("curSearchPointId") != chest.Index);
    }

    /// <summary>At first nobody goes for anybody. They come to see each other, and neither has anything to search.</summary>
    [Fact]
    public void Who_has_met_somebody_stands_before_him()
    {
        PlayerCharState[] two = Opponents[..2];
        foreach (PlayerCharState one in two) LetRest(one, one == two[0] ? 18 : 21);
        BattleWorld.Hero.SetPosition(new(36, 21.12f));
        world.Host.Run(1);
        AssertIsCalm(two[0]);
        Assert.True(MathF.Abs(two[0].GetPosition().X - two[1].GetPosition().X) > 0.5f);
    }

    /// <summary>Without that one can't tell who is who.</summary>
    [Theory]
    [InlineData(18, 0)]
    [InlineData(18, 0.5f)]
    [InlineData(1.5f, 0)]
    public void Who_rests_in_another_hero_steps_aside_once(float x, float distance)
    {
        PlayerCharState hero = BattleWorld.Hero, opponent = Opponents[0];
        foreach (PlayerCharState one in Players) UnitWorld.Disarm(one);
        hero.SetPosition(new(x, 0));
        LetRest(opponent, x + distance);
        // There may be something to search, and he is on his way to it.
        opponent.blackboard!.Set("PerceptionRange", Vector2.One);
        opponent.treeOwner!.Stop();
        world.Host.Run(0.9);
        float place = opponent.GetPosition().X;
        Assert.True(MathF.Abs(place - x) > 1.85f);
        AssertIsCalm(opponent);
        Assert.Equal((x, place), (hero.GetPosition().X, opponent.GetPosition().X));
    }

    /// <summary>They would shoot out of each other.</summary>
    [Fact]
    public void Who_comes_down_a_ladder_to_somebody_goes_on_until_one_sees_both()
    {
        const float ladder = 10, floor = 14.08f;
        PlayerCharState hero = BattleWorld.Hero, opponent = Opponents[0];
        world.Arrive();
        UnitWorld.Disarm(hero);
        hero.immuneTime = 100;
        hero.SetPosition(new(ladder, floor));
        opponent.SetPosition(new(ladder, floor + 3));
        opponent.AttackIntent = 3;
        opponent.treeOwner!.Stop();
        world.Host.RunUntil(() => opponent.GetPosition().Y < floor + 0.1f, 15);
        world.Host.Run(0.6);
        Assert.True(MathF.Abs(opponent.GetPosition().X - hero.GetPosition().X) > 1.85f);
    }

    /// <summary>One would see a single hero for as long as they run.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.8f)]
    [InlineData(-0.8f)]
    public void Who_runs_in_another_hero_falls_back_or_gets_ahead(float distance)
    {
        PlayerCharState hero = BattleWorld.Hero, opponent = ShootingRange.Pose(Opponents[0], distance);
        foreach (PlayerCharState one in Players) UnitWorld.Disarm(one);
        hero.OnMove(1, 0);
        opponent.OnMove(1, 0);
        world.Host.Run(0.8);
        Assert.True((opponent.GetPosition().X - hero.GetPosition().X) * MathF.Sign(distance) > 1.4f);
    }

    /// <summary>One would see a single hero for as long as they run the same way, or as one needs to get through the other.</summary>
    [Theory]
    [InlineData("beside somebody just as fast", 1, -0.02f)]
    [InlineData("through somebody who stands", 0, -1.5f)]
    public void Opponents_who_run_in_each_other_draw_apart(string where, int way, float distance)
    {
        PlayerCharState first = ShootingRange.Pose(Opponents[0], 0), second = ShootingRange.Pose(Opponents[1], distance);
        foreach (PlayerCharState one in Players) UnitWorld.Disarm(one);
        BattleWorld.Hero.SetPosition(new(36, 21.12f));
        second.Prop.Speed *= first.RealSpeed / second.RealSpeed;
        if (way != 0) first.OnMove(way, 0);
        second.OnMove(1, 0);
        int hidden = 0;
        for (int frame = 0; frame < 60; frame++)
        {
            world.Host.Frame();
            if (Vector2.Distance(first.GetPosition(), second.GetPosition()) < 0.7f) hidden++;
        }
        Assert.True(hidden < 18, $"He is hidden for {hidden} frames {where}.");
    }

    /// <summary>The muzzle is behind his middle then.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    [InlineData(4)]
    public void A_shot_knocks_a_hero_away_from_who_fires_however_near_they_are(float distance)
    {
        PlayerCharState hero = BattleWorld.Hero, opponent = ShootingRange.Pose(Opponents[0], distance);
        UnitWorld.Disarm(opponent);
        hero.GetSkillObj(100)!.Data.RepelRatio = 1;
        world.Host.RunUntil(() => opponent.CharRigidbody2D.Velocity.X != 0, 5);
        Assert.Equal(MathF.Sign(distance), MathF.Sign(opponent.CharRigidbody2D.Velocity.X));
    }

    /// <summary>Below it he would arrive, and set out again, in each frame.</summary>
    [Fact]
    public void Nobody_goes_to_a_robot_of_somebody()
    {
        const int Robots = 800;
        PlayerCharState hero = BattleWorld.Hero, opponent = Opponents[0];
        hero.SetPosition(new(36, 21.12f));
        hero.Learn(Robots, true);
        SummonerState caller = hero.GetSkillObj(Robots)!.summoner!;
        world.Host.RunUntil(() => caller.summonCharList.Count > 0, 10);
        RobotCharState robot = (RobotCharState)caller.summonCharList[0];
        UnitWorld.Disarm(robot);
        UnitWorld.Disarm(opponent);
        LetRest(opponent, 18);
        float way = 0;
        AssertIsCalm(opponent, () => robot.SetPosition(new(19 + (way += 0.02f), 1.7f)));
    }

    /// <summary>Shots in his back push him past the next point of his way, and in a fast battle his own steps do.</summary>
    [Fact]
    public void Who_is_knocked_on_does_not_turn_back_for_that()
    {
        const float knock = 0.6f;
        PlayerCharState one = Opponents[0];
        Vector2 chest = FarChest.Owner.Position;
        LetRest(one, 0);
        one.blackboard!.Set("PerceptionRange", new Vector2(20, 4));
        one.SetPosition(chest + new Vector2(8, 0));
        // He would go on to where he was going.
        one.treeOwner!.Stop();
        one.OnEndMove();
        world.Host.RunUntil(() => one.MoveCommand.X < 0, 3);
        for (int frame = 1; one.GetPosition().X > chest.X + 4; frame++)
        {
            world.Host.Frame();
            Assert.True(one.MoveCommand.X < 0, $"He turns back at {one.GetPosition().X - chest.X}.");
            if (frame % 4 == 0) one.SetPosition(one.GetPosition() - new Vector2(knock, 0));
        }
    }

    /// <summary>As soon as his prey was out of reach he ran again, and a step later he stopped: he turned to and fro.</summary>
    [Fact]
    public void Who_hunts_somebody_on_the_run_stops_for_longer_than_a_moment()
    {
        PlayerCharState hunter = Opponents[0], prey = BattleWorld.Hero;
        hunter.AttackIntent = Bold;
        hunter.SetPosition(new(1, 0));
        prey.SetPosition(new(6, 0));
        prey.resource = new(prey.chaProp.hp * 100, 0);
        prey.OnMove(1, 0);
        world.Host.RunUntil(() => hunter.skills.Exists(static skill => skill.isFire), 3);
        world.Host.RunUntil(() => hunter.MoveCommand != Vector2.Zero, 1);
        List<int> stops = [0];
        for (int i = 0; i < 260; i++)
        {
            world.Host.Frame();
            if (hunter.MoveCommand == Vector2.Zero) stops[^1]++;
            else if (stops[^1] > 0) stops.Add(0);
        }
        Assert.True(stops.Count > 2 && stops[..^1].Min() > 20, string.Join(" ", stops));
    }

    /// <summary>He sees who is near, and goes for nobody.</summary>
    static void LetRest(PlayerCharState opponent, float x)
    {
        opponent.AttackIntent = 0;
        opponent.blackboard!.Set("PerceptionRange", new Vector2(7, 4));
        opponent.SetPosition(new(x, 0));
    }

    void AssertIsCalm(PlayerCharState opponent, Action? before = null)
    {
        int turns = 0, last = 0;
        for (int i = 0; i < 120; i++)
        {
            before?.Invoke();
            world.Host.Frame();
            int way = MathF.Sign(opponent.MoveCommand.X);
            if (way != last) turns++;
            last = way;
        }
        Assert.True(turns < 10, $"He was steered anew {turns} times in 2 s.");
    }

    [Fact]
    public void Nobody_meets_his_double() => Assert.All(Opponents, static one => Assert.NotEqual(AccountManager.Instance.SkinDressed, one.skinSuit));

    [Fact]
    public void Who_leaves_has_lost_and_knows_what_it_costs()
    {
        AccountManager.Instance.Score = 100;
        UIBattlePausePanel pause = UIManager.Instance.OpenPanelSync<UIBattlePausePanel>()!;
        Assert.Equal($"{Constants.PVP_FAIL_SCORE}", pause.PanelObj!.FindBelow("txtTrophies")!.Get<Engine.UI.Text>()!.Content);
        pause.PanelObj.FindBelow("btnExit")!.Get<Engine.UI.Controls.Button>()!.Click();
        Assert.Equal(100 + Constants.PVP_FAIL_SCORE, AccountManager.Instance.Score);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void His_stones_work_for_him_alone()
    {
        PlayerCharState hero = BattleWorld.Hero;
        Assert.Equal(1.25f, hero.GetSkillObj(100)!.Data.Atk1, 0.001f);
        Assert.All(Opponents, static one => Assert.Equal(1, one.GetSkillObj(100)!.Data.Atk1));
        hero.resource = new(hero.chaProp.hp / 2, 0);
        int before = hero.resource.hp;
        Opponents[0].unitLearn.Learn(Card, false);
        Assert.Equal(before, hero.resource.hp);
        hero.unitLearn.Learn(Card, false);
        Assert.True(hero.resource.hp > before);
        Assert.All(Opponents, static one => Assert.Equal(one.chaProp.hp, one.resource.hp));
    }

    /// <summary>A suit brings its first card; the others come with stars, which are the player's. The strongest reload less often.</summary>
    [Fact]
    public void Opponents_have_cards_of_their_own()
    {
        Assert.All(Opponents, static one => Assert.Equal([100, .. SkinSuit.Get(one.skillSuit)!.BattleLearnIds.Take(1)], one.unitLearn.learnedIdList));
        Assert.Equal([24, 24, 32], Opponents.Select(static one => one.GetSkillObj(100)!.Data.Round).Order());
        Assert.All(Opponents, static one => Assert.True(one.Prop.SpeedDelta >= 0.1f));
    }

    [Fact]
    public void What_an_opponent_learns_about_blasts_helps_him_alone()
    {
        const int card = 133, blast = 150;
        PlayerCharState opponent = Opponents[0];
        float hero = Blast(BattleWorld.Hero, opponent), before = Blast(opponent, BattleWorld.Hero);
        opponent.unitLearn.Learn(card, false);
        Assert.Equal(1, Blast(BattleWorld.Hero, opponent) / hero, 0.05f);
        Assert.Equal(1.25f, Blast(opponent, BattleWorld.Hero) / before, 0.05f);

        float Blast(PlayerCharState owner, PlayerCharState victim)
        {
            List<int> damage = [];
            MessageCenter.Register(MessageConst.BattleLaterCalc, Listen);
            owner.LearnSkill(blast);
            for (int i = 0; i < 300; i++) BattleWorld.Battle.bombs.AddBomb(owner.GetSkillObj(blast)!, null, blast, victim.GetPosition(), victim);
            world.Host.Run(0.1);
            MessageCenter.UnRegister(MessageConst.BattleLaterCalc, Listen);
            return (float)damage.Average();

            void Listen(object[] args)
            {
                if (args[0] is DamageInfo { damageType: DamageType.Bomb, isCrit: false } info && info.attacker == owner && info.defender == victim) damage.Add(info.FinalAtk);
            }
        }
    }

    /// <summary>Waves, bosses, doors, prices in silver and crowds of enemies.</summary>
    [Fact]
    public void Nobody_is_offered_a_card_for_what_a_match_does_not_have()
    {
        int[] useless = [107, 117, 125, 126, 129, 130, 210, 306, 307, 507, 510, 607, 708, 1108];
        foreach (int card in useless) BattleWorld.Hero.unitLearn.Learn(card, false);
        Assert.Empty(BattleWorld.Hero.unitLearn.learnedIdList.Intersect(useless));
    }

    [Fact]
    public void A_match_goes_on_behind_the_cards_also_after_a_pause()
    {
        world.Host.RunUntil(UIManager.Instance.IsPanelOpen<UIBattlePanel>, 5);
        UIManager.Instance.OpenPanelSync<UIBattleLearnPanel>(new UIBattleLearnPanel.Data(isNewSkill: true, (int)EBattleMoneyId.SkillLearn, fromDebug: false));
        Assert.False(BattleWorld.Battle.IsPause);
        GameManager.PauseBattle();
        Assert.True(BattleWorld.Battle.IsPause);
        UIManager.Instance.GetOpenPanel<UIBattlePausePanel>()!.PanelObj!.FindBelow("btnContinue")!.Get<MButton>()!.Click();
        Assert.Equal((false, true), (BattleWorld.Battle.IsPause, UIManager.Instance.IsPanelOpen<UIBattleLearnPanel>()));
    }

    [Fact]
    public void An_opponent_flees_when_weak_and_goes_for_whoever_is_weaker()
    {
        PlayerCharState one = Opponents[0], other = Opponents[1];
        Blackboard board = one.blackboard!;
        GamePlay.AI.Condition.IsAttack isAttack = one.treeOwner!.Owner.Children.Select(static child => child.Get<GamePlay.AI.Condition.IsAttack>())
            .First(static task => task != null)!;
        other.SetPosition(one.GetPosition() + new Vector2(2, 0));
        world.Host.Run(0.1);
        other.resource = new(other.resource.hp / 4, 0);
        board.Set("AttackIntent", 1);
        Assert.True(isAttack.Check());
        Assert.Equal(other.Id, board.GetInt("attackTargetId"));
        other.resource = one.resource;
        Assert.False(isAttack.Check());
        board.Set("AttackIntent", 0);
        Assert.False(isAttack.Check());

        one.immuneTime = 0;
        one.ModResource(new(-(int)(0.9f * one.resource.hp), 0));
        Assert.Equal(0, one.AttackIntent);
        float distance = MathF.Abs(one.GetPosition().X - other.GetPosition().X);
        world.Host.Run(1.5);
        Assert.True(Vector2.Distance(one.GetPosition(), other.GetPosition()) > distance + 1);
    }

    /// <summary>It may have come out of somebody else's search.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_picks_a_thing_up_has_it(bool isHeroFirst)
    {
        const int thing = 1101;
        PlayerCharState opponent = Opponents[0], taker = isHeroFirst ? BattleWorld.Hero : opponent, owner = isHeroFirst ? opponent : BattleWorld.Hero;
        Vector2 place = BattleWorld.Hero.GetPosition();
        MapSearchDrop drop = MapObj.CreateDrop(thing, 1, place + new Vector2(0, 1.5f), owner, MapSearchDrop.EAnimType.Fly)[0];
        owner.SetPosition(place + new Vector2(8, 0));
        taker.SetPosition(place + new Vector2(6, 0));
        world.Host.Run(1.2);
        Assert.Equal((0, 0), (Held(taker), Held(owner)));
        taker.SetPosition(drop.Owner.Position);
        world.Host.Run(1.5);
        Assert.Equal((1, 0), (Held(taker), Held(owner)));

        static int Held(PlayerCharState one)
        {
            int placed = ((PlayerBagState)one.bagState).placedList.Values.Count(static id => id == thing);
            Assert.Equal(one.bagState.GetMoneyCount(thing), placed);
            return placed;
        }
    }

    /// <summary>He stands in the box already, and takes no step.</summary>
    [Fact]
    public void Who_gets_up_again_takes_back_what_he_has_lost()
    {
        const int sack = 1103, count = 3;
        PlayerCharState hero = BattleWorld.Hero;
        HudWorld.Carry([.. Enumerable.Repeat(sack, count)]);
        // No chest is nearer.
        BattleWorld.ShutLoot();
        hero.data.ReviveList.Push(1);
        hero.ModResource(new(-hero.resource.hp, 0));
        Assert.True(hero.dead);
        world.Host.RunUntil(() => !hero.dead, 5);
        // One fits into the safe corner.
        Assert.Single(((PlayerBagState)hero.bagState).placedList);
        MapBox box = Assert.Single(MapObj.Instance.searchPointList.OfType<MapBox>());
        world.Host.RunUntil(() => box.IsFinish, 20);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Whoever_waits_at_a_chest_has_his_turn_when_the_other_one_has_gone()
    {
        Vector2 chest = FarChest.Owner.Position;
        PlayerCharState first = Opponents[0], second = BattleWorld.Hero;
        foreach (PlayerCharState one in (PlayerCharState[])[first, second])
        {
            one.SetPosition(chest);
            world.Host.Run(0.1);
            Assert.Equal((true, false), (IsThere(first), IsThere(second)));
        }
        first.SetPosition(chest + new Vector2(6, 0));
        world.Host.Run(0.1);
        Assert.Equal((false, true), (IsThere(first), IsThere(second)));

        static bool IsThere(PlayerCharState one) => one.CheckTriggerType(MapTriggerType.SearchPoint) != null;
    }

    /// <summary>A chest may stand where a ladder ends: within reach of whoever still climbs.</summary>
    [Fact]
    public void Opponents_search_on_their_feet()
    {
        HashSet<SearchPointBase> searched = [];
        for (int i = 0; i < 700; i++)
        {
            world.Host.Run(0.1);
            foreach (PlayerCharState one in Opponents)
            {
                if (one.MoveDir != Vector2.Zero || one.AtHand is not MapSearchArea area) continue;
                searched.Add(area.Point);
                Assert.False(one.IsClimbing, $"Somebody hangs below what he searches after {i / 10f} s.");
            }
        }
        Assert.True(searched.Count > 5);
        Assert.Empty(world.Errors);
    }

    /// <summary>They waited there for their guns, or for somebody to come into reach.</summary>
    [Theory]
    [InlineData("in his prey", Bold, 10.24f, 17.5f, 10.24f, 17.5f)]
    [InlineData("where his longest weapon reaches his prey, and his gun doesn't", Careful, 34.56f, 7.2f, 36.5f, 14.08f)]
    public void Opponents_stop_on_a_ladder_only_to_shoot(string where, int intent, float x, float y, float preyX, float preyY)
    {
        const int longest = 800;
        PlayerCharState one = Opponents[0];
        if (intent == Careful) one.LearnSkill(longest);
        // The careful go for the weak alone.
        BattleWorld.Hero.resource = new(1, 0);
        one.AttackIntent = intent;
        one.blackboard!.Set("ViewRange", new Vector2(20));
        Climb(BattleWorld.Hero, new(preyX, preyY));
        Climb(one, new(x, y));
        int idle = 0;
        for (int i = 0; i < 100; i++)
        {
            Vector2 before = one.GetPosition();
            world.Host.Run(0.1);
            bool rests = one.IsClimbing && Vector2.Distance(before, one.GetPosition()) < 0.05f && !one.skills.Exists(static skill => skill.isFire);
            idle = rests ? idle + 1 : 0;
            Assert.True(idle < 10, $"He hangs {where} after {i / 10f} s.");
        }

        void Climb(PlayerCharState climber, Vector2 place)
        {
            (BehaviourTree? tree, climber.treeOwner) = (climber.treeOwner, null);
            climber.SetPosition(place);
            climber.OnMove(0, 1);
            world.Host.Frame();
            climber.OnEndMove();
            climber.treeOwner = tree;
        }
    }

    [Fact]
    public void Opponents_search_what_they_reach_also_when_they_turn_round_to_shoot()
    {
        Vector2 chest = FarChest.Owner.Position;
        PlayerCharState one = ShootingRange.Pose(Opponents[0], 5);
        foreach ((float distance, bool stays) in (ReadOnlySpan<(float, bool)>)[(3, false), (2, true)])
        {
            one.SetPosition(chest + new Vector2(distance, 0));
            one.SetFaceSide(EFaceSide.Left);
            // Whoever stands begins at once, and then reaches further.
            one.OnMove(-1e-6f, 0);
            world.Host.Run(0.1);
            Assert.NotNull(one.CheckTriggerType(MapTriggerType.SearchPoint));
            Assert.Equal(stays, one.CheckTriggerType(MapTriggerType.SearchPoint, turns: true) != null);
        }
    }

    [Fact]
    public void Searches_of_others_leave_his_magnifier_alone()
    {
        PlayerCharState hero = BattleWorld.Hero, opponent = ShootingRange.Pose(Opponents[0], 0);
        hero.unitLearn.Learn(BattleMoney.Get(1051)!.LearnId, false);
        BuffObj searches = hero.GetBuff(BuffTemplate.Get(211)!.BId)!;
        int found = searches.stack;
        MapSearchPoint[] chests = [.. MapObj.Instance.searchPointList.OfType<MapSearchPoint>().Where(static chest => !chest.IsFinish)];
        Search(opponent, chests[0]);
        Assert.Equal((found, false), (searches.stack, chests[0].IsSpeedUpFromDrop));
        Search(hero, chests[1]);
        Assert.Equal((found - 1, true), (searches.stack, chests[1].IsSpeedUpFromDrop));

        void Search(PlayerCharState one, MapSearchPoint chest)
        {
            one.SetPosition(chest.Owner.Position);
            world.Host.RunUntil(() => chest.IsProgressSearched, 1);
        }
    }
}
