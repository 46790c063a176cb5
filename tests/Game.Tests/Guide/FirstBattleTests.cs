using Engine.Drawing;
using Engine.Input;
using Engine.UI;
using GamePlay.Battle;
using GamePlay.Guide.Base;
using GamePlay.Panel;
using MapGuidePoint = GuideConst.MapGuidePoint;

namespace Game.Tests.Guide;

public sealed class FirstBattleTests : IDisposable
{
    readonly BattleWorld world = new(chapter: 0);

    static BattleManager Battle => BattleManager.Instance;
    static GuideMgr Guides => GuideMgr.Instance;
    static PlayerCharState Hero => Battle.units.GetPlayerChar()!;
    static bool IsStickShown => UIManager.Instance.GetOpenPanel<UIGuidePanel>()?.PanelObj!.FindBelow("goLine")!.IsActive == true;

    public FirstBattleTests() => LearnTheStick();

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_arrows_lead_from_one_thing_to_the_next()
    {
        Assert.Equal(MathF.Round(Hero.chaProp.hp * 0.8f), Hero.resource.hp);
        Enter(3);
        Points(MapGuidePoint.SearchPoint1);
        MessageCenter.Broadcast(MessageConst.BattleSearchPointFinish, 1);
        Points(MapGuidePoint.UnlockDoor);
        Battle.mapObj.GetMapBlock(2)!.UnlockFinish();
        Points();
        Enter(4);
        Points(MapGuidePoint.SearchPoint2);
        MessageCenter.Broadcast(MessageConst.BattleSearchPointFinish, 2);
        Points(MapGuidePoint.UnlockStairs);
        Hero.immuneTime = 1000;
        int crowd = 0;
        MessageCenter.Register(MessageConst.BattleGenEnemy, _ => crowd++);
        Enter(5);
        world.Host.Run(30);
        Assert.Equal(10, crowd);
        Enter(7);
        world.Host.Run(1);
        Assert.True(Battle.mapObj.GetGuidePoint(MapGuidePoint.Survivor1)!.IsActive);
        Assert.Same(Hero.prefab, Battle.cameraFollow.target);
        Enter(8);
        world.Host.Run(4);
        Battle.GetModule<PVEManager>()!.Win();
        world.Host.RunUntil(() => Guides.IsFinish(GuideConst.GuideId.RefreshEnemy), 30);
        Assert.Equal((1, false), (ChapterManager.Instance.ChapterId, UIManager.Instance.IsPanelOpen<UIGuidePanel>()));
        Assert.Empty(world.Errors);
    }

    /// <summary>Else they flash up for one frame.</summary>
    [Fact]
    public void The_words_of_a_sign_wait_until_it_is_in_sight()
    {
        Enter(3);
        MessageCenter.Broadcast(MessageConst.BattleSearchPointFinish, 1);
        Battle.mapObj.GetMapBlock(2)!.UnlockFinish();
        Enter(4);
        MessageCenter.Broadcast(MessageConst.BattleSearchPointFinish, 2);
        SceneObject sign = Battle.mapObj.GetGuidePoint(MapGuidePoint.UnlockStairs)!, plate = sign.FindBelow("plate")!;
        Assert.Equal((true, false), (sign.IsActive, plate.IsActive));
        Hero.SetPosition(sign.Position with { Y = 0 });
        world.Host.RunUntil(() => plate.IsActive, 5);
    }

    [Fact]
    public void After_five_of_the_crowd_the_camera_shows_what_holds_up_the_others()
    {
        Hero.immuneTime = 1000;
        foreach (int room in (int[])[3, 4, 5]) Enter(room);
        MessageCenter.Broadcast(MessageConst.BattleSearchPointFinish, 1);
        Battle.mapObj.GetMapBlock(2)!.UnlockFinish();
        MessageCenter.Broadcast(MessageConst.BattleSearchPointFinish, 2);
        world.Host.Run(9);
        for (int i = 0; i < 5; i++) MessageCenter.Broadcast(MessageConst.BattleUnitDead, [Hero]);
        world.Host.Run(1.5);
        SceneObject tips = UIManager.Instance.GetOpenPanel<UIGuidePanel>()!.PanelObj!.FindBelow("txtTips")!;
        Assert.Equal((Battle.mapObj.GetGuidePoint(MapGuidePoint.CameraLock2), Utils.GetLanguage("Guide12")), (Battle.cameraFollow.target, tips.Get<Text>()!.Content));
        world.Host.Run(3);
        Assert.Equal((Hero.prefab, false), (Battle.cameraFollow.target, tips.IsActive));
    }

    [Fact]
    public void One_sees_whom_the_hero_rescues()
    {
        SurvivorState first = Battle.units.units.Values.OfType<SurvivorState>().Single();
        Hero.immuneTime = 1000;
        Hero.SetPosition(first.GetPosition() + new Vector2(0.3f, 0));
        world.Host.Run(1);
        Assert.Empty(Hero.data.SurvivorRescuedList);
        Assert.Equal(PlayerCharState.ArmLength + PlayerCharState.Bow, MathF.Abs(Hero.GetPosition().X - first.GetPosition().X), 0.1f);
    }

    /// <summary>
    /// Hints, prices, bars and calls, wherever he stands and the picture ends. They may come as near as he gets on in a frame, and need a moment
    /// to glide aside.
    /// </summary>
    [Fact]
    public void Nothing_lies_on_what_the_player_is_told()
    {
        const float Step = 0.12f;
        const int Moment = 9;
        Hero.immuneTime = 1000;
        HashSet<ESign> seen = [];
        Vector4 margin = new(Step, Step, -Step, -Step);
        int frames = 0;
        foreach (SceneObject thing in Battle.mapObj.GuidePoints.Select(static point => point.goGuide!).Where(static thing => thing.GetBelow<SignWords>(alsoInactive: true) != null))
        {
            thing.SetActive(true);
            Vector2 place = thing.Position;
            float floor = MapObj.FindGround(place, out Vector2 ground) ? ground.Y : 0;
            Hero.SetPosition(new(place.X - 9, floor));
            world.Host.Run(2);
            for (float x = place.X - 9; x < place.X + 9; x += Step)
            {
                Hero.SetPosition(new(x, floor));
                Hero.ShowSearchBar(ConfigData.EQuality.Quality1, 0.5f);
                world.Host.Frame();
                List<(ESign Kind, ISign? Sign, Vector4 Area)> signs = Battle.data.signs.Shown.FindAll(static sign => sign.Kind is > ESign.Hero and <= ESign.Speech);
                seen.UnionWith(signs.Select(static sign => sign.Kind));
                int covered = signs.FindIndex(sign => signs.Exists(other => other.Kind < sign.Kind && Area.Meet(sign.Area + margin, other.Area)));
                frames = covered < 0 ? 0 : frames + 1;
                Assert.True(frames < Moment, $"At {x} {floor}, {(covered < 0 ? null : signs[covered])}");
            }
            thing.SetActive(false);
        }
        Assert.Superset(new HashSet<ESign> { ESign.Bar, ESign.Price, ESign.Hint, ESign.Mark, ESign.Notice }, seen);
    }

    /// <summary>Where the map ends he stands high on the screen.</summary>
    [Fact]
    public void The_radio_never_hides_how_he_is()
    {
        foreach (int room in (int[])[3, 4, 5, 7, 8]) Enter(room);
        Hero.SetPosition(new(8, 14.08f));
        Hero.immuneTime = 1000;
        UIGuidePanel panel = UIManager.Instance.GetOpenPanel<UIGuidePanel>()!;
        panel.SetTips("Guide15", -150);
        world.Host.Run(2);
        Assert.True(panel.PanelObj!.FindBelow("goTips")!.IsActive);
        Vector4 radio = Assert.Single(Battle.data.signs.Shown, static sign => sign.Kind == ESign.Radio).Area;
        Assert.False(Area.Meet(radio, Hero.hpBar!.Bounds));
    }

    /// <summary>Nobody has to search the chest, and who goes upstairs without it isn't sent back.</summary>
    [Fact]
    public void Whoever_runs_ahead_is_shown_the_next_thing()
    {
        Enter(3);
        Battle.mapObj.GetMapBlock(2)!.UnlockFinish();
        Enter(4);
        MessageCenter.Broadcast(MessageConst.BattleSearchPointFinish, 1);
        Points(MapGuidePoint.SearchPoint2);
        Enter(5);
        world.Host.Run(3);
        Assert.False(Battle.mapObj.GetGuidePoint(MapGuidePoint.SearchPoint2)!.IsActive);
        Assert.True(Battle.mapObj.GetGuidePoint(MapGuidePoint.DefenseDoor)!.IsOn);
    }

    [Fact]
    public void A_lost_battle_begins_the_lesson_anew()
    {
        Enter(3);
        Battle.ExitBattle();
        world.Host.Run(1);
        Assert.Equal((false, false), (Guides.IsInGuide, Guides.IsFinish(GuideConst.GuideId.RefreshEnemy)));
        Assert.True(UIManager.Instance.IsPanelOpen<UIMain>());
        UIManager.Instance.GetOpenPanel<UIMain>()!.OnClickPlay(EDiff.Normal);
        LearnTheStick();
        Enter(3);
        Points(MapGuidePoint.SearchPoint1);
        Assert.Empty(world.Errors);
    }

    /// <summary>The stick stands at the window's lower edge, and the lesson darkens all else.</summary>
    [Fact]
    public void The_lesson_of_the_stick_follows_the_window()
    {
        Replay();
        world.Host.RunUntil(static () => IsStickShown, 20);
        world.Host.WindowShape = 9 / 20f;
        world.Host.Run(0.1);
        SceneObject frame = UIManager.Instance.GetOpenPanel<UIGuidePanel>()!.PanelObj!.FindBelow("frame")!, stick = HudWorld.Hud.PanelObj!.FindBelow("stick")!;
        Assert.True(Vector2.Distance(frame.Position, stick.Position) < 0.01f);
    }

    /// <summary>The question lies over the lesson, where a finger reaches it.</summary>
    [Fact]
    public void Whoever_closes_the_window_in_the_lesson_of_the_stick_is_asked_first()
    {
        Replay();
        world.Host.AskToClose();
        world.Host.Run(1);
        Assert.False(world.Host.IsOver);
        Assert.True(HudWorld.IsInReach<UIBattleCloseMessage>("btn_no"));
        HudWorld.Tap<UIBattleCloseMessage>("btn_no");
        world.Host.RunUntil(() => world.Host.IsOver, 5);
    }

    [Fact]
    public async Task What_the_player_has_learned_on_another_device_is_left_out()
    {
        Guides.ClearCurGuide();
        Assert.True(Guides.CheckGuideStart());
        Guides.ClearCurGuide();
        (await GameSaveManager.Instance.GetData<GuideData>())!.finishGuideList.Add(GuideConst.GuideId.RefreshEnemy);
        Assert.False(Guides.CheckGuideStart());
    }

    [Fact]
    public void A_tutorial_waits_until_the_last_of_some_waves_is_dead()
    {
        Guides.ClearCurGuide();
        Guides.Start(new Guide_Attack());
        ConfigData.WaveTemplate.Data row = ConfigData.WaveTemplate.Get("WaveTemplate0", 1)!;
        MessageCenter.Broadcast(MessageConst.BattleGenEnemy, [row]);
        List<EnemyCharState> crowd = [];
        world.Host.RunUntil(() => (crowd = [.. Battle.units.units.Values.OfType<EnemyCharState>().Where(enemy => enemy.wave?.ID == row.ID)]).Count == 2, 5);
        foreach (EnemyCharState enemy in crowd)
        {
            Assert.Equal(GuideConst.GuideId.Attack, Guides.CurGuideId);
            enemy.Kill();
        }
        Assert.True(Guides.IsFinish(GuideConst.GuideId.Attack));
    }

    /// <summary>The same battle again, up to its first lesson.</summary>
    void Replay()
    {
        Battle.ExitBattle();
        world.Host.Run(1);
        UIManager.Instance.GetOpenPanel<UIMain>()!.OnClickPlay(EDiff.Normal);
        world.Host.RunUntil(static () => UIManager.Instance.GetOpenPanel<UIGuidePanel>() is { HoldsTouches: true }, 20);
    }

    /// <summary>The battle stands still until the stick moves, whatever else the player tries.</summary>
    void LearnTheStick()
    {
        world.Host.RunUntil(static () => IsStickShown, 20);
        Device.KeyDown(Key.Escape);
        Device.KeyUp(Key.Escape);
        world.Host.Run(1);
        Assert.Equal((true, false), (Battle.IsPause, UIManager.Instance.IsPanelOpen<UIBattlePausePanel>()));
        Device.KeyDown(Key.Right);
        world.Host.Run(0.1);
        Device.KeyUp(Key.Right);
        world.Host.Run(0.1);
        Assert.False(Battle.IsPause);
    }

    static void Enter(int room) => Battle.mapObj.GetRoom(room)!.Unlock(false);

    /// <summary>These arrows show, and no others.</summary>
    static void Points(params MapGuidePoint[] points) =>
        Assert.Equal(points, Battle.mapObj.GuidePoints.Where(static point => point.goGuide!.Components.Count > 0 && point.goGuide.IsActive)
            .Select(static point => point.guideType));
}
