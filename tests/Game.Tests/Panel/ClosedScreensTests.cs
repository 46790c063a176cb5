using Engine.Drawing;

namespace Game.Tests.Panel;

public sealed class ClosedScreensTests
{
    /// <summary>He who plays for hours opens thousands.</summary>
    [Fact]
    public void A_closed_screen_is_let_go()
    {
        List<(string Name, WeakReference Panel)> seen = [];
        SortedSet<string> held = [];
        Tour.OfLobby("9:16", [LanguageType.English], sight =>
        {
            foreach (SceneObject panel in sight.Panels) seen.Add((sight.Screen, new(panel)));
            if (seen.Count % 50 != 0) return;
            // The pools sweep twice a minute, and what was last drawn is remembered until something else is.
            sight.Host.Run(31, 0.05f);
            DrawOrder.Walk();
            GC.Collect();
            // The tour itself remembers the last ones.
            held.UnionWith(seen.SkipLast(5).Where(static one => one.Panel.Target is SceneObject panel && !panel.Exists()).Select(static one => one.Name));
        });
        Assert.True(seen.Count > 200, $"Only {seen.Count} screens were seen.");
        Assert.Empty(held);
    }
}
