/*
 * Checks the signs that the battle HUD puts up for a while and takes away again, such as the wave
 * countdown, the boss's bar, found keys and arrows to new enemies. Each test causes an event, by
 * broadcasting a message or by acting on the hero and the battle directly, lets the host run for a
 * set time, and reads the HUD objects that Part finds by name. The lengths of the runs belong to
 * what is tested: a sign must still be there after one span and gone after another.
 */
using ConfigData;
using Engine.Drawing;
using Engine.UI;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>What comes up at the edge of a fight, and goes again by itself.</summary>
public sealed class SignTests : IDisposable
{
    /// <summary>A spawn point on another floor.</summary>
    const int FarBorn = 26;

    /// <summary>
    /// xunit builds a new instance for each test case, so each row of a theory also starts with a
    /// fresh world, and Dispose ends it before the next case of this class begins.
    /// </summary>
    readonly HudWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_countdown_to_a_wave_hides_while_the_hero_lies_there()
    {
        BattleWorld.Hero.immuneTime = 1000;
        world.Host.RunUntil(() => Part("goWave").IsOn, 60);
        // Only the message is sent and the hero does not die, so the test covers how the countdown
        // answers the two messages.
        MessageCenter.Broadcast(MessageConst.PlayerDead, MessageCenter.NoArgs);
        Assert.False(Part("goWave").IsOn);
        MessageCenter.Broadcast(MessageConst.PlayerAlive, MessageCenter.NoArgs);
        Assert.True(Part("goWave").IsOn);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void The_bag_is_full_as_long_as_anything_waits_for_room()
    {
        // The sign works like a count: two starts and two finishes give 1, 2, 1, 0, and it goes
        // only at 0. Unlocking the bag takes it away with one message.
        foreach ((int message, bool isFull) in ((int, bool)[])
            [(MessageConst.BagFullStart, true), (MessageConst.BagFullStart, true), (MessageConst.BagFullFinish, true), (MessageConst.BagFullFinish, false),
            (MessageConst.BagFullStart, true), (MessageConst.UnlockBag, false)])
        {
            MessageCenter.Broadcast(message, []);
            Assert.Equal(isFull, Part("goBagFull").IsOn);
        }
    }

    /// <summary>It stays for a moment, unless the next boss is there by then.</summary>
    [Fact]
    public void A_bosss_bar_goes_with_him()
    {
        MessageCenter.Broadcast(MessageConst.BossBorned, [HudTests.Boss()]);
        MessageCenter.Broadcast(MessageConst.BossKilled, []);
        world.Host.Run(2);
        MessageCenter.Broadcast(MessageConst.BossBorned, [HudTests.Boss()]);
        // This makes 6 seconds since the first kill, longer than the 5 in which the bar has to
        // vanish below. A hiding still pending from the first boss would therefore show up here.
        world.Host.Run(4);
        Assert.True(Part("goBossHp").IsOn);
        MessageCenter.Broadcast(MessageConst.BossKilled, []);
        world.Host.Run(5);
        Assert.False(Part("goBossHp").IsOn);
    }

    /// <summary>The last one may still rise then, glide into the row, or lie there.</summary>
    [Theory, InlineData(0.4), InlineData(1.6), InlineData(3)]
    public void Keys_close_up_when_one_is_used(double seconds)
    {
        UIBattleKeyRoot row = HudWorld.Hud.GoKey;
        row.AddKey(1031);
        row.AddKey(1032);
        world.Host.Run(3);
        // The places are taken after 3 seconds, when the two keys have come to rest, because the
        // comparison below is exact.
        Vector2[] places = Places();
        Assert.Equal(2, places.Length);
        row.AddKey(1033);
        world.Host.Run(seconds);
        row.UseKey(1031, BattleWorld.Hero.GetPosition(), static () => { });
        world.Host.Run(3);
        // Of three keys one is used, so the remaining two must stand exactly where the first two
        // stood, in the same order of children.
        Assert.Equal(places, Places());
        // One Key3 must be in the bag at the end, at whichever moment the other key was used.
        Assert.Equal(1, BattleWorld.Hero.bagState.GetMoneyCount(EBattleMoneyId.Key3));

        // Children that are off are left out, so a used key that stays in the group hidden does
        // not count.
        static Vector2[] Places() => [.. Part("goKeyGroup").Children.Where(static key => key.IsOn).Select(static key => key.Rect!.AnchoredPosition)];
    }

    [Fact]
    public void A_found_key_hangs_over_the_bar_of_a_hero_who_climbs()
    {
        HudWorld.Hud.GoKey.AddKey(1031);
        world.Host.Run(0.8);
        SceneObject key = Assert.Single(Part("goKeyGroup").Children, static one => one.IsOn);
        foreach (float climbed in (float[])[0, 3])
        {
            BattleWorld.Hero.SetPosition(BattleWorld.Hero.GetPosition() + new Vector2(0, climbed));
            // The hero is moved by 0 and then by 3, and a single frame has to be enough for the
            // key to follow him.
            world.Host.Frame();
            // The key is placed by the UI camera and the bar by the main one, so its position goes
            // through the screen into the world before the heights are compared.
            Assert.True(Camera.Main!.ScreenToWorld(UIRoot.Instance.uiCamera.WorldToScreen(key.Position)).Y > BattleWorld.Hero.hpBar!.Bounds.W);
        }
    }

    /// <summary>The next wave from there is announced again.</summary>
    [Fact]
    public void An_arrow_to_new_enemies_goes_after_a_moment()
    {
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        // An arrow lasts less than 3.5 seconds, as the loop shows, so after 4 none is left over to
        // spoil the counts.
        world.Host.Run(4);
        for (int wave = 0; wave < 2; wave++)
        {
            MessageCenter.Broadcast(MessageConst.WaveBorn, [FarBorn]);
            Assert.Equal(1, Arrows());
            world.Host.Run(3.5);
            Assert.Equal(0, Arrows());
        }

        static int Arrows() => Part("goWaveGroup").Children.Count(static arrow => arrow.IsOn);
    }

    /// <summary>The screen's edge is no place for it when the hero fights there.</summary>
    [Fact]
    public void An_arrow_to_new_enemies_goes_when_the_hero_comes_to_it()
    {
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        world.Host.Run(4);
        MessageCenter.Broadcast(MessageConst.WaveBorn, [FarBorn]);
        world.Host.Run(0.1);
        SceneObject arrow = Assert.Single(Part("goWaveGroup").Children, static one => one.IsOn);
        BattleWorld.Hero.SetPosition(Camera.Main!.ScreenToWorld(UIRoot.Instance.uiCamera.WorldToScreen(arrow.Position)));
        // Only about 0.15 seconds have passed since the wave, far less than an arrow's usual stay,
        // so it is the hero's coming that removes it.
        world.Host.Run(0.05);
        Assert.False(arrow.IsOn);
    }

    [Fact]
    public void The_way_out_of_a_vehicle_is_there_as_long_as_he_drives()
    {
        MapObj.AddVehicle(1, BattleWorld.Hero.GetPosition());
        // Nothing tells the hero to get in: he stands where the vehicle is and has up to 5 seconds
        // to enter it.
        world.Host.RunUntil(static () => BattleWorld.Hero.isInVehicle, 5);
        Assert.True(Part("btnVehicle").IsActive);
        HudWorld.Tap<UIBattlePanel>("btnVehicle");
        Assert.Equal((false, false), (BattleWorld.Hero.isInVehicle, Part("btnVehicle").IsActive));
    }

    [Fact]
    public void Full_batteries_ask_when_the_card_is_chosen()
    {
        UIManager.Instance.OpenPanelSync<UIBattleLearnPanel>(new UIBattleLearnPanel.Data(false, (int)EBattleMoneyId.SkillUpgrade2, false));
        for (int i = 0; i < Constants.BATTERY_MAX; i++) BattleWorld.Hero.bagState.AddMoney((int)EBattleMoneyId.Battery, 1, true);
        // The batteries are full by now, yet the question has to wait while the choice of cards is
        // open.
        world.Host.Run(2);
        Assert.False(UIManager.Instance.IsPanelOpen<UIBattleBatteryMessage>());
        HudWorld.Buttons<UIBattleLearnPanel>("goCardGroup1")[0].Click();
        world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UIBattleBatteryMessage>(), 3);
        Assert.True(BattleWorld.Battle.IsPause);
    }

    [Fact]
    public void A_missions_board_tells_how_far_it_is()
    {
        ModTask.Data mission = ModTask.Keys.Select(static id => ModTask.Get(id)!).First(static row => row.TaskType == EModTaskType.FireMachineBullet);
        // The progress below is compared exactly, so the hero's skills are kept from adding
        // bullets of their own.
        foreach (SkillObj skill in BattleWorld.Hero.skills) skill.NoOnTrigger = true;
        BattleWorld.Battle.GetModule<BattleModTaskManager>()!.ModTaskStart(mission.ID);
        world.Host.RunUntil(static () => Part("goModTask").IsOn, 8);
        int goal = mission.TaskArgs[0];
        // The halving is in whole numbers, so the 0.5 below needs an even goal: 30 gives 15/30,
        // while 15 would give 7/15.
        MessageCenter.Broadcast(MessageConst.PlayerFireMachineBullet, goal / 2);
        Assert.Equal(($"{goal / 2}/{goal}", 0.5f),
            (Part("goModTask").FindBelow("txtProgress")!.Get<Text>()!.Content, Part("goModTask").FindBelow("sldProgress")!.Get<Engine.UI.Controls.Slider>()!.Value));
        // A gun fires several bullets at once.
        MessageCenter.Broadcast(MessageConst.PlayerFireMachineBullet, goal);
        // With a goal of 30, 15 and 30 bullets make 45, but the board must stop at 30/30.
        Assert.Equal($"{goal}/{goal}", Part("goModTask").FindBelow("txtProgress")!.Get<Text>()!.Content);
    }

    static SceneObject Part(string name) => HudWorld.Hud.PanelObj!.FindBelow(name)!;
}
