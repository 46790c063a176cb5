using Engine.Input;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class BackTests() : PanelWorld(2)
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

    /// <summary>A box or a list that belongs to the screen lies over its way back.</summary>
    [Fact]
    public void Escape_closes_what_has_opened_in_a_screen_before_the_screen()
    {
        Press<UIMain>("btnModTask");
        Fold<UIModTaskPanel>("btnDiff", "goDiffBox");
        Panels.ClosePanel<UIModTaskPanel>();
        Press<UIBottom>("ButtonEquip");
        Fold<UIEquip>("btn_filter", "go_select");

        void Fold<T>(string button, string box) where T : UIPanelBase
        {
            Press<T>(button);
            Assert.True(Part<T>(box).IsOn);
            Device.KeyDown(Key.Escape);
            Device.KeyUp(Key.Escape);
            Game.Host.Run(0.6);
            Assert.Equal((true, false), (Panels.IsPanelOpen<T>(), Part<T>(box).IsOn));
        }
    }

    void Leave<T>(string button, params object[] args) where T : UIPanelBase, new()
    {
        Panels.OpenPanelSync<T>(args);
        Press<T>(button);
        Assert.False(Panels.IsPanelOpen<T>());
    }
}
