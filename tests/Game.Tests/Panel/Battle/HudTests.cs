using ConfigData;
using Engine.Drawing;
using Engine.Input;
using Engine.Tests;
using Engine.UI;
using Engine.UI.Controls;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class HudTests : IDisposable
{
    readonly HudWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Loot_counts_when_it_has_arrived()
    {
        IBagState bag = BattleWorld.Hero.bagState;
        int before = bag.GetMoneyCount(EBattleMoneyId.Silver);
        HudWorld.Hud.OnFlyDrop((int)EBattleMoneyId.Silver, 30, BattleWorld.Hero.GetPosition());
        HudWorld.Hud.OnFlyDrop((int)EBattleMoneyId.Key2, 1, BattleWorld.Hero.GetPosition());
        world.Host.Frame();
        Assert.Equal(before, bag.GetMoneyCount(EBattleMoneyId.Silver));
        // A key needs room on the screen once it is in its row.
        Assert.DoesNotContain(HudWorld.Battle.data.signs.Shown, static sign => sign.Kind == ESign.Control);
        world.Host.Run(3);
        Assert.Contains(HudWorld.Battle.data.signs.Shown, static sign => sign.Kind == ESign.Control);
        Assert.Equal(before + 30, bag.GetMoneyCount(EBattleMoneyId.Silver));
        Assert.Equal(1, bag.GetMoneyCount(EBattleMoneyId.Key2));

        bool isOpen = false;
        HudWorld.Hud.GoKey.UseKey((int)EBattleMoneyId.Key2, BattleWorld.Hero.GetPosition(), () => isOpen = true);
        world.Host.Run(1);
        Assert.True(isOpen);
        Assert.Empty(world.Errors);
    }

    [Theory, InlineData(0), InlineData(1)]
    public void Loot_on_its_way_is_lost_with_the_battle(double seconds)
    {
        HudWorld.Hud.OnFlyDrop((int)EBattleMoneyId.Silver, 30, BattleWorld.Hero.GetPosition());
        HudWorld.Hud.OnFlyDrop((int)EBattleMoneyId.Key2, 1, BattleWorld.Hero.GetPosition());
        world.Host.Run(seconds);
        HudWorld.Battle.ExitBattle();
        world.Host.Run(3);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void The_note_of_what_was_picked_up_ends_within_the_screen()
    {
        HudWorld.Battle.Pause();
        MessageCenter.Broadcast(MessageConst.BattleBagAddItem, [BattleMoney.Get(1122)!]);
        world.Host.Run(1.5);
        SceneObject panel = HudWorld.Hud.PanelObj!, note = panel.FindBelow("goBagTip")!;
        List<Image> pictures = [];
        note.GetAllBelow(pictures);
        Assert.True(note.IsActive);
        Assert.All(pictures, picture => Assert.True(picture.Owner.Rect!.WorldBounds.Z <= panel.Rect!.WorldBounds.Z + 0.001f));
    }

    [Fact]
    public void The_numbers_above_tell_how_great_the_danger_is_and_when_the_ship_comes()
    {
        DangerManager danger = HudWorld.Battle.GetModule<DangerManager>()!;
        int before = danger.showEnemyLv;
        while (danger.showEnemyLv == before) danger.EnemyLvUp();
        Assert.Equal($"{danger.showEnemyLv}", Shown("txtDangerLv"));

        BattleWorld.Hero.immuneTime = 1000;
        HudWorld.Battle.GetModule<PVEManager>()!.StartExtraction();
        world.Host.Run(4.5);
        HudWorld.Tap<UIBattlePanel>("btnSpeed");
        world.Host.Run(4 / HudWorld.Battle.data.Speed);
        Assert.Equal($"{Constants.EXTRACTION_WAIT_TIME - 8}", Shown("txtExtraction"));

        static string? Shown(string text) => HudWorld.Hud.PanelObj!.FindBelow(text) is { IsActive: true } found ? found.Get<Text>()!.Content : null;
    }

    /// <summary>It comes with a stone.</summary>
    [Fact]
    public void A_free_choice_of_cards_opens_the_battle()
    {
        Stone.Data stone = Enumerable.Range(1, 6).SelectMany(static part => Enumerable.Range(1, 6).Select(kind => StoneManager.GetStoneConfig(1000 * part + 100 * kind + 5)!))
            .First(static row => row.ChooseId > 0 && BattleLearn.Get(row.ChooseId)!.GemEffectLogic == "AddInitRerollCountEffect");
        StoneManager.Instance.dressedStones[stone.Part][stone.Type - 1] = stone.Id;
        HudWorld.Battle.ExitBattle();
        world.Host.Run(1);
        world.StartBattle();
        world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UIBattleLearnPanel>(), 3);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void His_heart_stands_still_with_the_battle()
    {
        PlayerCharState hero = BattleWorld.Hero;
        hero.ModResource(new(1 - hero.resource.hp, 0));
        world.Host.RunUntil(static () => BattleWorld.IsHeard("heartbeat"), 2);
        world.Host.RunUntil(static () => !BattleWorld.IsHeard("heartbeat"), 2);
        UIManager.Instance.OpenPanelSync<UIBattlePausePanel>();
        Assert.False(world.Host.TryRunUntil(static () => BattleWorld.IsHeard("heartbeat"), 3));
        HudWorld.Tap<UIBattlePausePanel>("btnContinue");
        world.Host.RunUntil(static () => BattleWorld.IsHeard("heartbeat"), 2);
    }

    [Fact]
    public void Whoever_comes_back_to_life_in_a_match_counts_among_those_who_are_left()
    {
        world.StartMatch();
        world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UIBattlePanel>(), 10);
        int fighters = HudWorld.Battle.GetModule<PVPManager>()!.Fighters.Count();
        BattleWorld.Hero.data.ReviveList.Push(1);
        BattleWorld.Hero.ModResource(default, new() { isInstantKill = true });
        world.Host.Frame();
        Assert.Equal($"{fighters - 1}/{fighters}", Left());
        world.Host.RunUntil(static () => !BattleWorld.Hero.dead, 10);
        Assert.Equal($"{fighters}/{fighters}", Left());

        static string Left() => HudWorld.Hud.PanelObj!.FindBelow("txtPlayer")!.Get<Text>()!.Content;
    }

    [Fact]
    public void The_count_of_a_match_pales_while_somebody_stands_behind_it()
    {
        world.StartMatch();
        world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UIBattlePanel>(), 10);
        SceneObject plate = HudWorld.Hud.PanelObj!.FindBelow("goPVP")!;
        UnitState[] opponents = [.. HudWorld.Battle.GetModule<PVPManager>()!.Fighters.Where(static one => !one.isMainPlayer)];
        foreach ((float feet, float alpha) in (ReadOnlySpan<(float, float)>)[(1, 0.3f), (9, 1)])
        {
            for (int frame = 0; frame < 60; frame++)
            {
                Vector2 place = Camera.Main!.ScreenToWorld(UIRoot.Instance.uiCamera.WorldToScreen(plate.Position));
                foreach (UnitState opponent in opponents) opponent.SetPosition(place - new Vector2(0, feet));
                world.Host.Frame();
            }
            Assert.Equal(alpha, plate.Get<CanvasGroup>()!.Alpha, 0.01f);
        }
    }

    [Fact]
    public void Whoever_comes_back_to_life_shows_no_state_of_the_time_before()
    {
        const int fast = 222, strongByShield = 902;
        PlayerCharState hero = BattleWorld.Hero;
        hero.data.Revive();
        foreach (int buff in (int[])[fast, strongByShield]) hero.AddBuff(hero, null, BuffTemplate.Get(buff)!);
        world.Host.Run(0.2);
        Assert.Equal(2, HudWorld.Buttons<UIBattlePanel>("goBuffRoot").Count);
        hero.ModResource(new(-hero.resource.hp, 0));
        world.Host.RunUntil(() => !hero.dead, 10);
        world.Host.Run(0.2);
        Assert.Empty(HudWorld.Buttons<UIBattlePanel>("goBuffRoot"));
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void In_a_battle_nothing_leads_away_from_it()
    {
        UIMoneyInfo.Show((int)MoneyType.Gold);
        world.Host.Frame();
        Assert.False(UIManager.Instance.GetOpenPanel<UIMoneyInfo>()!.PanelObj!.FindBelow("trans_obtain")!.IsActive);
    }

    [Fact]
    public void The_missions_board_stands_above_the_hero_and_his_bar_even_at_the_landing_place()
    {
        HudWorld.Battle.GetModule<BattleModTaskManager>()!.ModTaskStart(ModTask.Keys.First(static id => ModTask.Get(id)!.TaskType == EModTaskType.Survive));
        MessageCenter.Broadcast(MessageConst.TriggerModTask, []);
        Vector2 landing = HudWorld.Battle.mapObj.transExtraction.Position;
        HudWorld.Battle.cameraFollow.SetPosition(landing);
        float barTop = HudWorld.Battle.sceneCamera.WorldToScreen(landing + new Vector2(0, 5)).Y;
        Assert.True(UIRoot.Instance.uiCamera.WorldToScreen(HudWorld.Hud.PanelObj!.FindBelow("goModTask")!.Position).Y - 44 > barTop);
    }

    [Fact]
    public void What_a_mission_asks_for_is_written_large_enough_for_a_fight_in_every_language()
    {
        Text task = HudWorld.Hud.PanelObj!.FindBelow("goModTask")!.FindBelow("txtDesc")!.Get<Text>()!;
        List<string> small = [];
        foreach (LanguageType language in Enum.GetValues<LanguageType>())
        {
            LocalizationManager.SwitchLanguage(language);
            foreach (int mission in ModTask.Keys)
            {
                task.Content = ExcelUtils.GetDesc(ModTask.Get(mission)!);
                if (task.ShownSize < task.Size) small.Add($"{language}: {task.Content}");
            }
        }
        LocalizationManager.SwitchLanguage(LanguageType.English);
        Assert.Empty(small);
    }

    [Fact]
    public void The_arrow_to_the_landing_place_first_shows_where_it_stays()
    {
        SceneObject arrow = HudWorld.Hud.PanelObj!.FindBelow("goArrowRoot")!.FindBelow("goExtraction")!;
        SceneObject onRim = arrow.FindBelow("goRoot")!;
        Vector2? first = arrow.IsActive ? onRim.Position : null;
        world.Host.Frame();
        Assert.True(onRim.IsActive);
        Assert.Equal(onRim.Position, first ?? onRim.Position);
    }

    [Fact]
    public void The_mark_over_the_landing_place_stays_there_while_the_camera_moves()
    {
        Vector2 landing = HudWorld.Battle.mapObj.transExtraction.Position;
        BattleWorld.Hero.SetPosition(landing - new Vector2(4, 0));
        world.Host.Run(2);
        BattleWorld.Hero.SetPosition(landing);
        SceneObject mark = HudWorld.Hud.PanelObj!.FindBelow("goRootInScreen")!;
        Vector2 camera = HudWorld.Battle.sceneCamera.Owner.Position;
        for (int frame = 1; frame < 10; frame++)
        {
            // Some take longer than others.
            world.Host.Frame(frame % 3 == 0 ? 0.1f : 1 / 60f);
            Assert.True(mark.IsActive);
            Assert.Equal(landing.X, HudWorld.Battle.sceneCamera.ScreenToWorld(UIRoot.Instance.uiCamera.WorldToScreen(mark.Position)).X, 0.01f);
        }
        Assert.NotEqual(camera, HudWorld.Battle.sceneCamera.Owner.Position);
    }

    /// <summary>Also when he comes from downstairs, where it hung before.</summary>
    [Theory, InlineData(12), InlineData(30)]
    public void The_arrow_to_the_landing_place_is_on_the_hero_s_floor_when_that_leads_there(float away)
    {
        const float Floor = 7.04f;
        Vector2 landing = HudWorld.Battle.mapObj.transExtraction.Position;
        BattleWorld.Hero.immuneTime = 100;
        BattleWorld.Hero.SetPosition(landing - new Vector2(away, Floor));
        world.Host.Run(2);
        BattleWorld.Hero.SetPosition(landing - new Vector2(away, 0));
        world.Host.Run(3);
        SceneObject arrow = HudWorld.Hud.PanelObj!.FindBelow("goArrowRoot")!.FindBelow("goExtraction")!.FindBelow("goRoot")!;
        Assert.True(arrow.IsActive);
        Assert.InRange(HudWorld.Battle.sceneCamera.ScreenToWorld(UIRoot.Instance.uiCamera.WorldToScreen(arrow.Position)).Y - landing.Y, 3, Floor);
    }

    [Fact]
    public void Nothing_points_to_the_landing_place_once_the_ship_has_come()
    {
        SceneObject arrow = HudWorld.Hud.PanelObj!.FindBelow("goArrowRoot")!.FindBelow("goExtraction")!;
        world.Host.Run(0.1);
        Assert.True(arrow.IsActive);
        HudWorld.Battle.GetModule<PVEManager>()!.StartExtraction();
        HudWorld.Battle.GetModule<PVEManager>()!.Win();
        world.Host.Run(1);
        Assert.False(arrow.IsActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_changes_only_with_the_fight_ends_with_it(bool isMatch)
    {
        if (isMatch)
        {
            world.StartMatch();
            world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UIBattlePanel>(), 10);
        }
        BattleWorld.Hero.AddBuff(BattleWorld.Hero, null, BuffTemplate.Get(222)!);
        world.Host.Run(0.2);
        Assert.Equal((1, !isMatch, true, true), Shown());
        if (HudWorld.Battle.GetModule<PVPManager>() is { } match)
            foreach (UnitState opponent in match.Fighters.Where(static one => one != BattleWorld.Hero).ToList()) opponent.Kill();
        else HudWorld.Battle.GetModule<PVEManager>()!.Win();
        Assert.Equal((0, false, false, false), Shown());

        static (int States, bool Danger, bool Weapons, bool Arrows) Shown() =>
            (HudWorld.Buttons<UIBattlePanel>("goBuffRoot").Count, IsShown("goDanger"), IsShown("goSkill"), IsShown("goArrowRoot"));
        static bool IsShown(string part) => HudWorld.Hud.PanelObj!.FindBelow(part)!.IsActive;
    }

    [Fact]
    public void No_missions_board_hides_the_ship_that_takes_the_hero_home()
    {
        HudWorld.Battle.GetModule<BattleModTaskManager>()!.ModTaskStart(ModTask.Keys.First(static id => ModTask.Get(id)!.TaskType == EModTaskType.Survive));
        SceneObject board = HudWorld.Hud.PanelObj!.FindBelow("goModTask")!;
        world.Host.RunUntil(() => board.IsActive && !HudWorld.Battle.IsPause, 10);
        HudWorld.Battle.GetModule<PVEManager>()!.Win();
        world.Host.RunUntil(static () => HudWorld.Battle.mapObj.goSpaceship.IsActive, 10);
        Assert.False(board.IsActive);
    }

    /// <summary>The missiles burst him, too.</summary>
    [Fact]
    public void A_boss_who_is_left_behind_has_no_bar_before_the_ship()
    {
        MessageCenter.Broadcast(MessageConst.BossBorned, [Boss()]);
        SceneObject bar = HudWorld.Hud.PanelObj!.FindBelow("goBossHp")!;
        Assert.True(bar.IsActive);
        HudWorld.Battle.GetModule<PVEManager>()!.Win();
        Assert.False(bar.IsActive);
    }

    /// <summary>His corner of a wide window is far from the fight.</summary>
    [Fact]
    public void In_a_wide_window_the_boss_has_his_bar_in_the_middle()
    {
        MessageCenter.Broadcast(MessageConst.BossBorned, [Boss()]);
        SceneObject panel = HudWorld.Hud.PanelObj!, bar = panel.FindBelow("goBossHp")!;
        foreach ((float shape, bool isInMiddle) in ((float, bool)[])[(9 / 16f, false), (4 / 3f, false), (16 / 10f, true), (1, false)])
        {
            world.Host.WindowShape = shape;
            world.Host.Run(0.1);
            Assert.Equal(isInMiddle, MathF.Abs(bar.Position.X - panel.Position.X) < 0.01f);
            Assert.True(bar.Rect!.WorldBounds.W < panel.FindBelow("goDanger")!.Rect!.WorldBounds.Y);
        }
    }

    /// <summary>Also where they come from beside the screen: lower, it lies on them and on loot.</summary>
    [Theory]
    [InlineData(6, true)]
    [InlineData(11, false)]
    public void A_mark_of_new_foes_is_as_high_as_their_heads_and_points_down_when_they_are_in_sight(float away, bool isInSight)
    {
        const int Born = 11;
        Vector2 place = HudWorld.Battle.mapObj.GetBorn(Born)!.GetTransStart().Position;
        BattleWorld.Hero.immuneTime = 100;
        BattleWorld.Hero.SetPosition(place + new Vector2(away, 0));
        world.Host.Run(2);
        MessageCenter.Broadcast(MessageConst.WaveBorn, Born);
        world.Host.Run(0.5);
        SceneObject mark = HudWorld.Hud.PanelObj!.FindBelow("goWaveGroup")!.Children.Last(static mark => mark.IsActive).FindBelow("goArrow")!;
        Vector2 above = HudWorld.Battle.sceneCamera.ScreenToWorld(UIRoot.Instance.uiCamera.WorldToScreen(mark.Position)) - place;
        Assert.InRange(above.Y, 3.5f, 5.5f);
        Assert.Equal(isInSight, MathF.Abs(above.X) < 0.1f);
        Assert.Equal(isInSight, MathF.Abs(mark.LocalAngle) > 178);
    }

    /// <summary>Also while a boss hides the mark there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_bar_fills_at_the_landing_place_while_the_hero_calls_the_ship(bool hasBoss)
    {
        if (hasBoss)
        {
            Boss();
            world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UIBossComingPanel>(), 2);
            UIManager.Instance.ClosePanel<UIBossComingPanel>();
        }
        SceneObject arrows = HudWorld.Hud.PanelObj!.FindBelow("goArrowRoot")!, bar = arrows.FindBelow("goBar")!;
        Vector2 landing = HudWorld.Battle.mapObj.transExtraction.Position;
        BattleWorld.Hero.SetPosition(landing);
        world.Host.Run(1);
        Assert.True(bar.IsActive);
        Assert.InRange(arrows.FindBelow("imgBar")!.Get<Image>()!.FillAmount, 0.5f / Constants.EXTRACTION_BAR_TIME, 1 / Constants.EXTRACTION_BAR_TIME);
        // His health can be read meanwhile.
        UIRect track = bar.Children[0].Rect!;
        Vector4 health = BattleWorld.Hero.hpBar!.goRoleBar.GetBelow<SpriteRenderer>()!.WorldBounds;
        Assert.True(track.FromScreen(HudWorld.Battle.sceneCamera.WorldToScreen(new(health.X, health.W))).Y < track.Min.Y);
        Assert.False(arrows.FindBelow("goArrowRoot")!.IsActive);
        // He can still step off to fetch somebody.
        Assert.True(bar.FindBelow("goLadders")!.IsActive);
        // Close by, so that the place stays on the screen.
        BattleWorld.Hero.SetPosition(landing + new Vector2(6, 0));
        world.Host.Run(0.5);
        Assert.Equal((!hasBoss, false), (arrows.FindBelow("goArrowRoot")!.IsActive, bar.IsActive));
    }

    /// <summary>In a wide window a boss's bar may be right where they belong.</summary>
    [Fact]
    public void Words_about_the_ladders_stand_beside_a_bosss_bar()
    {
        const float OverLanding = 6.9f;
        world.Host.WindowShape = 16 / 9f;
        MessageCenter.Broadcast(MessageConst.BossBorned, [Boss()]);
        world.Host.Run(1);
        SceneObject hud = HudWorld.Hud.PanelObj!, ladders = hud.FindBelow("goLadders")!;
        UIRect life = hud.FindBelow("goBossHp")!.FindBelow("imgTrack")!.Rect!;
        HudWorld.Battle.mapObj.transExtraction.Position = ScreenSign.ToMap(life.Owner.Position) - new Vector2(0, OverLanding);
        HudWorld.Battle.data.extractionCall = 0.5f;
        world.Host.Run(0.5);
        Assert.Equal((true, 1), (ladders.IsActive, ladders.Get<CanvasGroup>()?.Alpha ?? 1));
        Assert.False(Area.Meet(ladders.Rect!.WorldBounds, life.WorldBounds));
    }

    /// <summary>The map ends there, and the hero sits higher in the walker than he stands.</summary>
    [Theory, InlineData(9 / 16f), InlineData(16 / 9f)]
    public void The_bars_of_a_hero_who_drives_on_the_roof_stand_below_a_bosss(float window)
    {
        const int Walker = 1;
        world.Host.WindowShape = window;
        MessageCenter.Broadcast(MessageConst.BossBorned, [Boss()]);
        PlayerCharState hero = BattleWorld.Hero;
        hero.immuneTime = 100;
        hero.SetPosition(HudWorld.Battle.mapObj.transExtraction.Position - new Vector2(8, 0));
        MapObj.AddVehicle(Walker, hero.GetPosition()).GetIn(hero);
        world.Host.Run(2);
        Vector4 life = new ScreenSign(ESign.Bar, HudWorld.Hud.PanelObj!.FindBelow("goBossHp")!.Rect!).Bounds;
        Assert.InRange(life.Y - hero.hpBar!.Bounds.W, 0.1f, 0.2f);
    }

    /// <summary>It comes to the finger, wherever that is.</summary>
    [Fact]
    public void The_stick_pales_over_the_hero()
    {
        UIRect stick = HudWorld.Hud.GetGuideTarget(GuideConst.BattleMove)!;
        CanvasGroup picture = stick.Owner.GetOrAdd<CanvasGroup>();
        Vector2 rest = stick.Owner.Position;
        world.Host.Run(1.5);
        Assert.Equal(1, picture.Alpha);
        stick.Owner.Position = ScreenSign.FromMap(BattleWorld.Hero.GetPosition() + Vector2.UnitY);
        world.Host.Run(0.3);
        Assert.InRange(picture.Alpha, 0.1f, 0.5f);
        stick.Owner.Position = rest;
        world.Host.Run(0.3);
        Assert.Equal(1, picture.Alpha);
    }

    [Fact]
    public void Ten_weapons_have_ten_places()
    {
        for (int weapon = 200; weapon <= 1100; weapon += 100) BattleWorld.Hero.Learn(weapon, true);
        world.Host.Run(0.1);
        SceneObject[] icons = [.. HudWorld.Hud.PanelObj!.FindBelow("goLearnGroup")!.Children.Where(static icon => icon.IsActive)];
        Assert.Equal(10, icons.Length);
        foreach (SceneObject icon in icons) Assert.DoesNotContain(icons, other => other != icon && Vector2.Distance(other.LocalPosition, icon.LocalPosition) < icon.Rect!.Size.X);
    }

    [Fact]
    public void A_bosss_life_shows_in_two_halves()
    {
        EnemyCharState boss = Boss();
        foreach (SkillObj skill in BattleWorld.Hero.skills) skill.NoOnTrigger = true;
        MessageCenter.Broadcast(MessageConst.BossBorned, [boss]);
        SceneObject hud = HudWorld.Hud.PanelObj!;
        // From 60 % over the middle to 40 %, and healed back over it.
        foreach ((float life, float lower, float upper) in ((float, float, float)[])[(1, 1, 1), (0.6f, 1, 0.2f), (0.4f, 0.8f, 0), (0.75f, 1, 0.5f)])
        {
            boss.resource = new((int)(boss.chaProp.hp * life), 0);
            MessageCenter.Broadcast(MessageConst.BossHpChanged, []);
            HudWorld.Battle.Pause();
            world.Host.Run(0.7);
            Assert.Equal((lower, upper), (Shown("sldUpHp"), Shown("sldDownHp")));
            Assert.Equal((lower, upper), (Shown("sldUpBack"), Shown("sldDownBack")));
        }

        // His portrait burns away with him.
        Engine.Drawing.Material face = hud.FindBelow("imgBoss")!.Get<Image>()!.Material!, frame = hud.FindBelow("imgBg")!.Get<Image>()!.Material!;
        MessageCenter.Broadcast(MessageConst.BossKilled, []);
        world.Host.Run(2);
        Assert.Equal((Engine.Drawing.Shader.Dissolve, face), (face.Shader, frame));
        Assert.Equal(0.5f, face.GetFloat("_Fade"), 0.02f);

        float Shown(string bar) => MathF.Round(hud.FindBelow(bar)!.Get<Slider>()!.Value, 2);
    }

    [Fact]
    public void A_weapons_icon_counts_the_shots_until_its_card_acts()
    {
        const int Ice = 300;
        BattleWorld.Hero.Learn(Ice, true);
        SkillObj ice = BattleWorld.Hero.GetSkillObj(Ice)!;
        ice.NoOnTrigger = true;
        world.Host.Run(0.1);
        SceneObject counter = HudWorld.Hud.PanelObj!.FindBelow("goLearnGroup")!.Children.First(static icon => icon.IsOn).FindBelow("UIBattleSkillEffectItem")!;
        Assert.False(counter.IsOn);
        ice.AddEffectParam(new() { SkillId = Ice, EffectLogic = "IceTriggerCountToFire", Icon = "Assets/Bundles/Texture/Icon/BattleLearn/300.png", Param = "{\"count\":10}" });
        for (int left = 10; left >= 8; left--)
        {
            world.Host.Run(0.1);
            Assert.Equal((true, $"{left}"), (counter.IsOn, counter.FindBelow("txtCount")!.Get<Engine.UI.Text>()!.Content));
            ice.OnTrigger();
        }
        Assert.Empty(world.Errors);
    }

    /// <summary>The ring round it empties, and fills up as kills let them stay longer.</summary>
    [Fact]
    public void An_icon_shows_how_long_lasers_will_stay()
    {
        const int Lasers = 700;
        BattleWorld.Hero.Learn(Lasers, true);
        SkillObj skill = BattleWorld.Hero.GetSkillObj(Lasers)!;
        world.Host.Run(0.1);
        Engine.UI.Image fire = HudWorld.Hud.PanelObj!.FindBelow("goLearnGroup")!.Children.First(static icon => icon.IsOn).FindBelow("imgFire")!.Get<Engine.UI.Image>()!;
        Assert.Equal(0, fire.FillAmount);
        skill.OnTrigger();
        world.Host.Run(0.1);
        LaserCharState laser = (LaserCharState)skill.summoner!.summonCharList[0];
        laser.LifeTime = laser.Prop.LifeTime * 0.75f;
        world.Host.Frame();
        Assert.Equal(0.25f, fire.FillAmount, 0.02f);
        laser.LifeTimeDelta = 1.5f;
        world.Host.Frame();
        Assert.Equal(0.5f, fire.FillAmount, 0.02f);
        laser.Kill();
        world.Host.Run(0.1);
        Assert.Equal(0, fire.FillAmount);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void The_edge_of_the_screen_warns_from_a_quarter_of_his_health_on()
    {
        PlayerCharState hero = BattleWorld.Hero;
        SceneObject edge = HudWorld.Hud.PanelObj!.FindBelow("goEdgeWarning")!;
        world.Host.Frame();
        Assert.False(edge.IsOn);
        hero.ModResource(new(-hero.chaProp.hp * 4 / 5, 0));
        world.Host.Frame();
        Assert.True(edge.IsOn);
        hero.ModResource(new(hero.chaProp.hp, 0));
        world.Host.Frame();
        Assert.False(edge.IsOn);
    }

    [Fact]
    public void Nothing_invites_any_more_once_the_ship_comes()
    {
        SceneObject wayOut = HudWorld.Hud.PanelObj!.FindBelow("btnVehicle")!;
        CanvasGroup landing = MapObj.Instance.transExtraction.GetBelow<MapExtractionArea>()!.invitation;
        MessageCenter.Broadcast(MessageConst.PlayerGetInVehicle, MessageCenter.NoArgs);
        Assert.Equal((true, 1), (wayOut.IsActive, landing.Alpha));
        HudWorld.Battle.GetModule<PVEManager>()!.Win();
        world.Host.Run(1);
        Assert.Equal((false, 0), (wayOut.IsActive, landing.Alpha));
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Full_batteries_ask_whether_to_fly_home()
    {
        for (int i = 0; i < Constants.BATTERY_MAX; i++) BattleWorld.Hero.bagState.AddMoney((int)EBattleMoneyId.Battery, 1, true);
        world.Host.Run(0.5);
        Assert.True(HudWorld.Battle.IsPause);
        HudWorld.Tap<UIBattleBatteryMessage>("btn_no");
        world.Host.Run(0.5);
        Assert.True(HudWorld.Battle.IsFinish);
        Assert.True(UIManager.Instance.IsPanelOpen<UIBattleResultPanel>());
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Full_batteries_tell_whom_one_would_leave_behind()
    {
        BattleWorld.Hero.data.AddSurvivor(11);
        for (int i = 0; i < Constants.BATTERY_MAX; i++) BattleWorld.Hero.bagState.AddMoney((int)EBattleMoneyId.Battery, 1, true);
        world.Host.Run(0.5);
        Text question = UIManager.Instance.GetOpenPanel<UIBattleBatteryMessage>()!.PanelObj!.FindBelow("txt_content")!.Get<Text>()!;
        Assert.Equal(Utils.FormatLanguage("UIBattleBattery7", 1), question.Content);
    }

    [Theory]
    [InlineData(0, true), InlineData(1, false)]
    public void Who_wants_to_leave_with_full_batteries_reads_that_his_loot_could_come_along(int missing, bool isTold)
    {
        // Without a word: their own question would open.
        for (int i = missing; i < Constants.BATTERY_MAX; i++) BattleWorld.Hero.bagState.AddMoney((int)EBattleMoneyId.Battery, 1, false);
        Assert.Equal(isTold, UIManager.Instance.OpenPanelSync<UIBattlePausePanel>()!.PanelObj!.FindBelow("goBatteries")!.IsOn);
    }

    [Fact]
    public void Escape_never_flies_home()
    {
        for (int i = 0; i < Constants.BATTERY_MAX; i++) BattleWorld.Hero.bagState.AddMoney((int)EBattleMoneyId.Battery, 1, true);
        world.Host.Run(1);
        world.Host.WaitFor(static () => HudWorld.IsInReach<UIBattleBatteryMessage>("btn_close"));
        Device.KeyDown(Key.Escape);
        world.Host.Run(0.5);
        Assert.Equal((false, false, false), (UIManager.Instance.IsPanelOpen<UIBattleBatteryMessage>(), HudWorld.Battle.IsPause, HudWorld.Battle.IsFinish));
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Escape_holds_the_battle_and_lets_it_go_on()
    {
        foreach (bool isHeld in (bool[])[true, false, true])
        {
            Device.KeyDown(Key.Escape);
            Device.KeyUp(Key.Escape);
            world.Host.Run(0.5);
            Assert.Equal((isHeld, isHeld), (UIManager.Instance.IsPanelOpen<UIBattlePausePanel>(), HudWorld.Battle.IsPause));
        }
    }

    /// <summary>What is shown ends by itself; the battle still waits for who has turned away.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_battle_waits_also_for_who_turns_away_while_something_is_shown(bool isPortal)
    {
        if (isPortal) BattleWorld.Hero.EnterPortal(BattleWorld.Hero.GetPosition());
        else UIManager.Instance.OpenPanelSync<UIBossComingPanel>(Character.Get(3001)!);
        world.Host.Run(0.3);
        world.Host.Focus(false);
        world.Host.Run(10);
        Assert.Equal((true, true), (HudWorld.Battle.IsPause, UIManager.Instance.IsPanelOpen<UIBattlePausePanel>()));
        world.Host.Focus(true);
        Device.KeyDown(Key.Escape);
        world.Host.Run(0.5);
        Assert.False(HudWorld.Battle.IsPause);
        Assert.Empty(world.Errors);
    }

    /// <summary>A slow frame is no sleep.</summary>
    [Theory, InlineData(0.5f, false), InlineData(2.5f, true)]
    public void The_battle_waits_for_who_wakes_his_machine(float frame, bool waits)
    {
        world.Host.Run(0.5);
        world.Host.Frame(frame);
        Assert.Equal((waits, waits), (UIManager.Instance.IsPanelOpen<UIBattlePausePanel>(), HudWorld.Battle.IsPause));
        Assert.Empty(world.Errors);
    }

    [Theory]
    [InlineData(0, 1, 2)]
    [InlineData(2, 1, 0)]
    [InlineData(1, 0, 2)]
    public void The_battle_goes_on_when_the_last_window_has_closed_in_whatever_order(params int[] order)
    {
        UIManager screens = UIManager.Instance;
        UIPanelBase[] windows = [screens.OpenPanelSync<UIBattleBagPanel>()!, screens.OpenPanelSync<UIPrivacy>()!, screens.OpenPanelSync<UINoAdCardPanel>()!];
        foreach (int window in order)
        {
            Assert.True(HudWorld.Battle.IsPause);
            windows[window].CloseSelfPanel();
        }
        Assert.False(HudWorld.Battle.IsPause);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Of_two_fingers_in_one_frame_the_first_opens_its_screen()
    {
        foreach ((int finger, string button) in ((int, string)[])[(1, "btnBag"), (2, "btnPause"), (1, "btnBag")])
        {
            Vector2 place = UIRoot.Instance.uiCamera.WorldToScreen(HudWorld.Hud.PanelObj!.FindBelow(button)!.Position);
            Device.PointerDown(finger, place);
            Device.PointerUp(finger, place);
        }
        world.Host.Run(0.1);
        Assert.Equal((true, false), (UIManager.Instance.IsPanelOpen<UIBattleBagPanel>(), UIManager.Instance.IsPanelOpen<UIBattlePausePanel>()));
        Assert.Empty(world.Errors);
    }

    /// <summary>F11, or a hand at the window's edge, in the middle of a fight.</summary>
    [Fact]
    public void The_controls_go_to_the_corners_of_a_window_that_changes_its_shape_and_loot_finds_them()
    {
        foreach (float shape in new[] { 16 / 9f, 9 / 20f, 21 / 9f, 3 / 4f })
        {
            world.Host.WindowShape = shape;
            world.Host.Frame();
            Vector2 beside = (Screen.Window - Screen.Size) / 2;
            Assert.InRange(Vector2.Distance(PlaceOf("btnPause"), new(-beside.X, Screen.Height + beside.Y)), 0, 200);
            Assert.InRange(Vector2.Distance(PlaceOf("btnBag"), new(Screen.Width + beside.X, -beside.Y)), 0, 200);
            Assert.True(HudWorld.IsInReach<UIBattlePanel>("btnPause") && HudWorld.IsInReach<UIBattlePanel>("btnBag"));

            HudWorld.Hud.OnFlyDrop((int)EBattleMoneyId.Silver, 1, BattleWorld.Hero.GetPosition());
            List<Image> icons = [];
            world.Host.RunUntil(IsCoinThere, 1);
            world.Host.Run(0.5);

            bool IsCoinThere()
            {
                icons.Clear();
                UIManager.Instance.GetOpenPanel<UIFlyRewardPanel>()!.PanelObj!.GetAllBelow(icons);
                return icons.Exists(static icon => icon.Owner.IsActive && Vector2.Distance(icon.Owner.Position, HudWorld.Hud.GoCoin.GetFlyToPosition()) < 0.5f);
            }
        }

        static Vector2 PlaceOf(string button) => UIRoot.Instance.uiCamera.WorldToScreen(HudWorld.Hud.PanelObj!.FindBelow(button)!.Position);
    }

    /// <summary>A wide window shows the street on both sides, and one steers there as well.</summary>
    [Fact]
    public void The_stick_comes_to_a_finger_beside_the_screen()
    {
        world.Host.WindowShape = 16 / 9f;
        world.Host.Frame();
        Vector2 place = new(-600, 900);
        Device.PointerDown(0, place);
        world.Host.Frame();
        Device.PointerMove(0, place + new Vector2(150, 0));
        float x = BattleWorld.Hero.GetPosition().X;
        world.Host.Run(0.5);
        Assert.True(BattleWorld.Hero.GetPosition().X > x + 1);
    }

    /// <summary>The shades along the upper and lower edge don't break off where a narrow window shows more.</summary>
    [Theory]
    [InlineData(1.05f)]
    [InlineData(-0.05f)]
    public void Above_and_below_the_screen_the_battle_is_as_dark_as_along_its_edges(float up)
    {
        world.Host.WindowShape = 1080 / 2400f;
        world.Host.Frame();
        DrawList list = new();
        Camera.DrawAll(list);
        float y = UIRoot.Instance.uiCamera.ViewportToWorld(new(0.5f, up)).Y;
        DrawPass last = list.Passes[^1];
        bool isShaded = false;
        foreach (DrawCommand command in list.Commands.Slice(last.FirstCommand, last.CommandCount))
        {
            for (int quad = command.FirstQuad; quad < command.FirstQuad + command.QuadCount; quad++)
                isShaded |= command.Clip.Y <= y && y <= command.Clip.W && list.Vertices[quad * 4].Position.Y <= y && y <= list.Vertices[quad * 4 + 2].Position.Y;
        }
        Assert.True(isShaded);
    }

    /// <summary>He sees who comes, and wants to be gone. A mere tap still ends the show, and lets nothing happen below.</summary>
    [Theory]
    [InlineData(false, 150, true)]
    [InlineData(false, 0, false)]
    [InlineData(true, 150, true)]
    public void Who_pulls_the_stick_while_something_is_shown_runs_as_soon_as_the_battle_goes_on(bool isMission, float way, bool runs)
    {
        if (isMission) HudWorld.Battle.GetModule<BattleModTaskManager>()!.ModTaskStart(ModTask.Keys.First(static id => ModTask.Get(id)!.TaskType == EModTaskType.Survive));
        else UIManager.Instance.OpenPanelSync<UIBossComingPanel>(Character.Get(3001)!);
        world.Host.Run(1);
        Assert.True(HudWorld.Battle.IsPause);
        Vector2 place = new(540, 110);
        Device.PointerDown(0, place);
        world.Host.Frame();
        if (way > 0) Device.PointerMove(0, place + new Vector2(way, 0));
        else Device.PointerUp(0, place);
        float x = BattleWorld.Hero.GetPosition().X;
        world.Host.RunUntil(static () => !HudWorld.Battle.IsPause, runs ? 5 : 0.5);
        world.Host.Run(1);
        Assert.Equal(runs, BattleWorld.Hero.GetPosition().X > x + 1);
        Device.PointerUp(0, place);
        world.Host.Run(0.5);
        Assert.Equal(EUnitState.Idle, BattleWorld.Hero.curState);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void The_controls_leave_no_garbage()
    {
        foreach (int weapon in (int[])[200, 300, 500]) BattleWorld.Hero.unitLearn.Learn(weapon, true);
        world.Host.Run(1);
        HudWorld.Battle.Pause();
        UIBattlePanel hud = HudWorld.Hud;
        hud.Update(0);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 100; i++) hud.Update(1 / 60f);
        }));
    }

    public static TheoryData<string> Screens => ["pause", "bag", "thing", "mod", "battery", "boss", "test map"];

    [Theory]
    [MemberData(nameof(Screens))]
    public void Every_screen_opens_and_closes(string screen)
    {
        HudWorld.Carry(1101, 1121);
        UIManager screens = UIManager.Instance;
        UIPanelBase panel = screen switch
        {
            "pause" => screens.OpenPanelSync<UIBattlePausePanel>()!,
            "bag" => screens.OpenPanelSync<UIBattleBagPanel>()!,
            "thing" => screens.OpenPanelSync<UIBattleBagMoneyInfo>(BattleMoney.Get(1101)!)!,
            "mod" => screens.OpenPanelSync<UIBattleBagMoneyInfo>(BattleMoney.Get(1121)!)!,
            "battery" => screens.OpenPanelSync<UIBattleBatteryMessage>(new UIMessageBoxItem.OpenData { title = "", content = "", btnNameList = ["btn_yes"] })!,
            "boss" => screens.OpenPanelSync<UIBossComingPanel>(Character.Get(3001)!)!,
            _ => screens.OpenPanelSync<UIBattleDebugResultPanel>()!,
        };
        world.Host.Run(1);
        panel.CloseSelfPanel();
        world.Host.Run(0.5);
        Assert.Empty(world.Errors);
    }

    internal static EnemyCharState Boss()
    {
        WaveTemplate.Data wave = new() { HpDelta = 1, SpeedF = 1, Wave = 1 };
        return (EnemyCharState)HudWorld.Battle.units.AddChar(Character.Get(3001)!, new() { wave = wave, bornId = Constants.PLAYER_BORN_ID, skipBorn = true })!;
    }
}
