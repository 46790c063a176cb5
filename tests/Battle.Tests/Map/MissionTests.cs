using ConfigData;
using Engine.Drawing;
using Engine.Physics;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Battle;

/// <summary>Missions for weapon mods, in the laboratory.</summary>
public sealed class MissionTests : IDisposable
{
    readonly BattleWorld world = new(chapter: 2);
    readonly BattleModTaskManager missions = BattleWorld.Battle.GetModule<BattleModTaskManager>()!;
    int completed;

    public MissionTests()
    {
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        MessageCenter.Register(MessageConst.ModTaskComplete, _ => completed++);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void One_comes_up_when_the_danger_is_highest_and_only_for_a_mod_that_is_missing()
    {
        foreach (int id in ModTask.Keys)
        {
            ModTaskManager.Instance.ModTaskRemainDic[id] = int.MaxValue / 2;
            Array.Fill(ModTask.Get(id)!.Triggers, 1);
        }
        Assert.Equal(0, Next());
        BattleWorld.Battle.GetModule<DangerManager>()!.SetCurStage(DangerStage.Count);
        Assert.NotEqual(0, Next());
        foreach (int mod in WeaponMod.Keys) WeaponManager.Instance.ModDic[mod] = true;
        Assert.Equal(0, Next());

        static int Next()
        {
            BattleModTaskManager fresh = new();
            fresh.Init(BattleWorld.Battle.data.args);
            fresh.CheckTrigger();
            fresh.ExitBattle();
            return fresh.TriggerModTaskId;
        }
    }

    [Fact]
    public void Transmitters_are_switched_off_one_by_one_and_the_mod_falls_to_the_hero()
    {
        Start(Row(EModTaskType.CloseSignalTransmitter));
        for (int i = 0; i < missions.CurTask!.GetProgress().Total; i++)
        {
            Assert.Equal(i, missions.CurTask.GetProgress().Current);
            UseNext<MapSignalTransmitter>(Constants.SIGNAL_TRANSMITTER_BAR_TIME);
        }
        Assert.Equal(1, completed);
        int mod = WeaponMod.Get(ModTask.Get(missions.TriggerModTaskId)!.ModId)!.MoneyId;
        world.Host.RunUntil(() => BattleWorld.Hero.bagState.GetMoneyCount(mod) == 1, 10);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void The_hero_turns_to_the_transmitter_that_he_switches_off()
    {
        BattleWorld.ShutLoot();
        UnitWorld.Disarm(BattleWorld.Hero);
        Start(Row(EModTaskType.CloseSignalTransmitter));
        BattleWorld.Hero.SetPosition(FindNext<MapSignalTransmitter>().Owner.Position + new Vector2(1, 0));
        BattleWorld.Hero.SetFaceSide(EFaceSide.Right);
        world.Host.Run(0.5);
        Assert.Equal(EFaceSide.Left, BattleWorld.Hero.faceSide);
    }

    [Theory]
    [InlineData(0.1, false)]
    [InlineData(1.5, false)]
    [InlineData(6, false)]
    [InlineData(1.5, true)]
    public void A_mod_that_still_falls_when_the_hero_leaves_is_brought_home(double secondsBefore, bool isBattery)
    {
        ModTask.Data row = Row(EModTaskType.Survive);
        Start(row);
        missions.ModTaskFinish();
        world.Host.Run(secondsBefore);
        PVEManager run = BattleWorld.Battle.GetModule<PVEManager>()!;
        if (isBattery) run.Fail(isBattery: true);
        else run.Win();
        int mod = WeaponMod.Get(row.ModId)!.MoneyId;
        Assert.Single(((PlayerBagState)BattleWorld.Hero.bagState).placedList.Values, mod);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void A_device_counts_when_its_beams_are_gone()
    {
        BattleWorld.ShutLoot();
        Start(Row(EModTaskType.ActiveScientificDevice));
        BattleWorld.Hero.immuneTime = 1000;
        UseNext<MapScientificDevice>(Constants.SCIENTIFIC_DEVICE_BAR_TIME);
        Assert.Equal(0, missions.CurTask!.GetProgress().Current);
        world.Host.Frame();
        Assert.Contains(BattleWorld.Battle.units.units.Values, unit => unit is ModTaskLaserCharState { dead: false });
        world.Host.RunUntil(() => missions.CurTask.GetProgress().Current == 1, 8);
        world.Host.Run(3);
        Assert.Equal(1, missions.CurTask.GetProgress().Current);
        Assert.Empty(world.Errors);
    }

    /// <summary>Half of each beam hit without being seen.</summary>
    [Fact]
    public void A_devices_beams_show_all_that_they_hit()
    {
        SceneObject beam = PoolManager.Get(Bullet.Get(19010)!.Prefab!, EPoolType.Battle)!;
        Bounds hit = beam.FindBelow("collider")!.Get<BoxCollider>()!.Bounds;
        foreach (string part in new[] { "thread", "beam" })
        {
            Vector4 seen = beam.FindBelow(part)!.Get<SpriteRenderer>()!.WorldBounds;
            Assert.True(seen.Y <= hit.Min.Y && seen.W >= hit.Max.Y, $"{part} shows {seen}, and {hit} hits");
        }
    }

    [Fact]
    public void Devices_stand_in_open_rooms_first()
    {
        MapObj map = MapObj.Instance;
        List<MapModTaskPlacePoint> places = [];
        foreach (SceneObject root in map.Owner.Scene!.Roots) root.GetAllBelow(places);
        foreach (MapModTaskPlacePoint place in places.TakeLast(2)) RoomOf(place).Unlock(false);
        int open = places.Count(place => RoomOf(place).IsUnlock);
        map.CreateModTaskPoint(open, EModTaskType.CloseSignalTransmitter);
        Assert.All(places, place => Assert.Equal(RoomOf(place).IsUnlock, place.Owner.Children.Count > 0));
        map.CreateModTaskPoint(places.Count - open, EModTaskType.CloseSignalTransmitter);
        Assert.All(places, static place => Assert.Single(place.Owner.Children));
        Assert.Empty(world.Errors);

        static MapRoom RoomOf(MapModTaskPlacePoint place) => MapObj.GetRoom(place.Owner.Position)!;
    }

    [Theory]
    [InlineData(EModTaskType.FireMachineBullet, MessageConst.PlayerFireMachineBullet)]
    [InlineData(EModTaskType.TakeDamage, MessageConst.PlayerTakeDamage)]
    public void Amounts_add_up_and_may_pass_the_goal(EModTaskType type, int message)
    {
        int goal = Row(type).TaskArgs[0];
        Start(Row(type));
        MessageCenter.Broadcast(message, goal - 3);
        Assert.Equal(0, completed);
        MessageCenter.Broadcast(message, 5);
        Assert.Equal((1, (goal + 2, goal)), (completed, missions.CurTask!.GetProgress()));
        MessageCenter.Broadcast(message, 5);
        Assert.Equal(1, completed);
    }

    [Fact]
    public void Surviving_counts_whole_seconds()
    {
        ModTask.Data row = Row(EModTaskType.Survive);
        Start(row);
        int steps = 0;
        MessageCenter.Register(MessageConst.ModTaskProgressChanged, _ => steps++);
        world.Host.Run(10);
        Assert.InRange(steps, 9, 11);
        Assert.InRange(missions.CurTask!.GetProgress().Current, 9, 13);
        world.Host.RunUntil(() => completed == 1, row.TaskArgs[0]);
    }

    [Theory]
    [InlineData(0.5)]
    [InlineData(8)]
    public void The_battle_waits_while_a_mission_or_a_boss_is_still_being_shown(double bossSeconds)
    {
        UIManager panels = UIManager.Instance;
        missions.ModTaskStart(Row(EModTaskType.Survive).ID);
        panels.OpenPanelSync<UIBossComingPanel>(Character.Get(3002)!);
        world.Host.RunUntil(panels.IsPanelOpen<UITriggerModTask>, 2);
        for (double time = 0; panels.IsPanelOpen<UITriggerModTask>() || panels.IsPanelOpen<UIBossComingPanel>(); time += 0.1)
        {
            Assert.True(BattleWorld.Battle.IsPause);
            world.Host.Run(0.1);
            if (time > bossSeconds) panels.ClosePanel<UIBossComingPanel>();
        }
        Assert.False(BattleWorld.Battle.IsPause);
    }

    static ModTask.Data Row(EModTaskType type) => ModTask.Keys.Select(id => ModTask.Get(id)!).First(row => row.TaskType == type);

    /// <summary>Starts a mission, and lets its mod fly to its place.</summary>
    void Start(ModTask.Data row)
    {
        missions.ModTaskStart(row.ID);
        world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UITriggerModTask>(), 2);
        Assert.True(BattleWorld.Battle.IsPause);
        world.Host.RunUntil(static () => !UIManager.Instance.IsPanelOpen<UITriggerModTask>(), 6);
        Assert.False(BattleWorld.Battle.IsPause);
    }

    static TDevice FindNext<TDevice>() where TDevice : MapModTaskSearchPoint
    {
        List<TDevice> devices = [];
        foreach (SceneObject root in MapObj.Instance.Owner.Scene!.Roots) root.GetAllBelow(devices);
        return devices.Find(static one => one.mCollider.Enabled)!;
    }

    void UseNext<TDevice>(float seconds) where TDevice : MapModTaskSearchPoint
    {
        TDevice device = FindNext<TDevice>();
        BattleWorld.Hero.SetPosition(device.Owner.Position);
        // What lies beside it may hold a card.
        world.Host.RunUntil(() =>
        {
            UIManager.Instance.ClosePanel<UIBattleLearnPanel>();
            return !device.mCollider.Enabled;
        }, seconds + 2);
    }
}
