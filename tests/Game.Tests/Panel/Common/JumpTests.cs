/*
 * Checks where GameUISwitch.Jump leads and what the player is told when it refuses. Jump returns
 * whether he got there, and a refusal leaves its reason in the UITip, whose text the tests read.
 */
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class JumpTests : PanelWorld
{
    [Fact]
    public void News_of_the_lobby_waits_until_the_player_has_seen_what_he_jumped_to()
    {
        AccountManager.Instance.PlayerLv = 5;
        Assert.True(GameUISwitch.Jump(EUIJumpType.DailyTask));
        Game.Host.Run(0.5);
        // The news may not lie over the screen he jumped to, and it comes only after that has been
        // closed.
        Assert.True(Panels.IsForeFrontPanel(typeof(UIDailyTask)));
        Panels.ClosePanel<UIDailyTask>();
        Game.Host.Run(0.5);
        Assert.True(Panels.IsPanelOpen<UIFuncUnlock>());
    }

    /// <summary>A level that leads nowhere would be a promise.</summary>
    [Theory]
    [InlineData(EUIJumpType.DiceGame, EFunction.DiceGame)]
    [InlineData(EUIJumpType.Pvp, EFunction.PVP)]
    [InlineData(EUIJumpType.LevelPassPower, EFunction.LevelPass)]
    public void Who_cannot_get_there_yet_learns_the_level_unless_it_is_closed_to_all(EUIJumpType way, EFunction feature)
    {
        foreach (bool isOffered in (bool[])[true, false])
        {
            // The switches are set together, so each row finds its own among them. When offered,
            // the tip names the condition for unlocking, and otherwise it says that the event is
            // closed.
            ABConfig.diceGameOpen.Open = ABConfig.pvpOpen.Open = ABConfig.petABConfig.Open = isOffered;
            Assert.False(GameUISwitch.Jump(way));
            Assert.Equal(isOffered ? FunctionUnlockWrapper.GetUnlockDesc(feature) : Utils.GetLanguage("EventNot"), TextOf<UITip>("text"));
            Assert.True(Panels.IsPanelOpen<UIMain>());
        }
    }

    /// <summary>He may have left the first battle, which has none, and asks how one gets gold.</summary>
    [Fact]
    public void Chapter_chests_come_after_the_first_battle()
    {
        // Chapter 0 is refused and chapter 1 is let through, so the limit lies between them.
        ChapterManager.Instance.ChapterId = 0;
        Assert.False(GameUISwitch.Jump(EUIJumpType.ChapterChest));
        Assert.Equal("Finish Corner Shop first", TextOf<UITip>("text"));
        ChapterManager.Instance.ChapterId = 1;
        Assert.True(GameUISwitch.Jump(EUIJumpType.ChapterChest));
    }
}
