using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Battle;

/// <summary>The hut on the second roof opens for a video.</summary>
public sealed class VideoDoorTests : IDisposable
{
    readonly BattleWorld world = new(chapter: 2);

    public void Dispose() => world.Dispose();

    [Fact]
    public void Who_stands_before_the_door_is_asked_once_each_time_that_he_comes()
    {
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        MapBlock door = BattleWorld.Battle.mapObj.GetMapBlock(6)!;
        Vector2 before = door.Owner.Position - new Vector2(0.8f, 0);
        Assert.True(Answer("btn_no"));
        Assert.False(Answer("btn_no"));
        BattleWorld.Hero.SetPosition(before - new Vector2(5, 0));
        world.Host.Run(0.5);
        Assert.False(door.IsUnlock);
        Assert.True(Answer("btn_video_yes"));
        Assert.True(door.IsUnlock);

        bool Answer(string button)
        {
            BattleWorld.Hero.SetPosition(before);
            if (!world.Host.RunUntil(UIManager.Instance.IsPanelOpen<UIBattleUnlockDoorMessage>, 3)) return false;
            UIManager.Instance.GetOpenPanel<UIBattleUnlockDoorMessage>()!.PanelObj!.FindBelow(button)!.Get<MButton>()!.Click();
            return world.Host.RunUntil(static () => !BattleWorld.Battle.IsPause, 3);
        }
    }
}
