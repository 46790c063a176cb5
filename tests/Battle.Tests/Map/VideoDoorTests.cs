using Engine.Input;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Battle;

public sealed class VideoDoorTests
{
    /// <summary>The key is that of all videos in a battle.</summary>
    [Fact]
    public void A_door_for_a_video_asks_whoever_stands_at_it_and_a_key_answers()
    {
        using BattleWorld world = new(chapter: 2);
        MapBlock door = StandBefore(world);
        Device.KeyDown(Key.R);
        Device.KeyUp(Key.R);
        world.Host.RunUntil(() => door.IsUnlock, 3);
        Assert.Equal((false, false), (UIManager.Instance.IsPanelOpen<UIBattleUnlockDoorMessage>(), BattleWorld.Battle.IsPause));
        Assert.Empty(world.Errors);
    }

    /// <summary>Gems are real money. The battle waits behind the question, and with a "no" the door asks on.</summary>
    [Fact]
    public void A_door_takes_gems_only_after_a_yes()
    {
        using BattleWorld world = new(chapter: 2);
        ABConfig.gemUnlockDoor = new() { Open = true, GemCount = 20 };
        try
        {
            MoneyManager money = MoneyManager.Instance;
            money.AddMoney(MoneyType.Gem, 50 - money.GetMoneyNum(MoneyType.Gem), default);
            MapBlock door = StandBefore(world);
            foreach (string answer in (string[])["btnNo", "btnOk"])
            {
                Assert.Equal((true, false, 50), (UIManager.Instance.IsPanelOpen<UIBattleUnlockDoorMessage>(), door.IsUnlock, money.GetMoneyNum(MoneyType.Gem)));
                HudWorld.Tap<UIBattleUnlockDoorMessage>("btn_gem");
                world.Host.Run(1);
                Assert.True(HudWorld.IsInReach<UIToggleBox>(answer) && BattleWorld.Battle.IsPause);
                HudWorld.Tap<UIToggleBox>(answer);
                world.Host.Run(1);
            }
            Assert.Equal((false, false), (UIManager.Instance.IsPanelOpen<UIBattleUnlockDoorMessage>(), BattleWorld.Battle.IsPause));
            Assert.Equal((true, 30), (door.IsUnlock, money.GetMoneyNum(MoneyType.Gem)));
            Assert.Empty(world.Errors);
        }
        finally { ABConfig.gemUnlockDoor = new(); }
    }

    static MapBlock StandBefore(BattleWorld world)
    {
        MapBlock door = MapObj.Instance.GetMapBlock(6)!;
        BattleWorld.Hero.SetPosition(door.Owner.Position - new Vector2(1.2f, 0));
        world.Host.RunUntil(() => door.IsUnlocking, 3);
        world.Host.RunUntil(static () => HudWorld.IsInReach<UIBattleUnlockDoorMessage>("btn_video_yes"), 5);
        world.Host.Run(0.5);
        return door;
    }
}
