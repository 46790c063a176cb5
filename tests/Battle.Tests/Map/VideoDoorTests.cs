using GamePlay.Battle;

namespace Game.Tests.Battle;

public sealed class VideoDoorTests
{
    [Fact]
    public void A_door_for_a_video_asks_whoever_stands_at_it()
    {
        using BattleWorld world = new(chapter: 2);
        MapBlock door = MapObj.Instance.GetMapBlock(6)!;
        BattleWorld.Hero.SetPosition(door.Owner.Position - new Vector2(1.2f, 0));
        Assert.True(world.Host.RunUntil(() => door.IsUnlocking, 3));
    }
}
