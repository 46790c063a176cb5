using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class BackTests : PanelWorld
{
    /// <summary>The button is a template of its own, which knows nothing of the screen around it.</summary>
    [Fact]
    public void The_arrow_in_the_corner_leads_back()
    {
        Leave<UIPet>("Back");
        Leave<UIPetDetail>("btnClose", 1);
        Leave<UIPack>("Back");
        Assert.Empty(Game.Errors);
    }

    void Leave<T>(string button, params object[] args) where T : UIPanelBase, new()
    {
        Panels.OpenPanelSync<T>(args);
        Press<T>(button);
        Assert.False(Panels.IsPanelOpen<T>());
    }
}
