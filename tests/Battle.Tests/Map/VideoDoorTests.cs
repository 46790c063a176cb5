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
        MapBlock door = MapObj.Instance.GetMapBlock(6)!;
        BattleWorld.Hero.SetPosition(door.Owner.Position - new Vector2(1.2f, 0));
        world.Host.RunUntil(() => door.IsUnlocking, 3);
        world.Host.RunUntil(static () => HudWorld.IsInReach<UIBattleUnlockDoorMessage>("btn_video_yes"), 5);
        world.Host.Run(0.5);
        Device.KeyDown(Key.R);
        Device.KeyUp(Key.R);
        world.Host.RunUntil(() => door.IsUnlock, 3);
        Assert.Equal((false, false), (UIManager.Instance.IsPanelOpen<UIBattleUnlockDoorMessage>(), BattleWorld.Battle.IsPause));
        Assert.Empty(world.Errors);
    }
}
