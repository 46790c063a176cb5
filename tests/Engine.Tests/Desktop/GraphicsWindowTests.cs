using Engine.Desktop;

namespace Engine.Tests.Desktop;

public sealed class GraphicsWindowTests
{
    [Fact]
    public void A_window_that_nobody_would_see_is_refused()
    {
        // Windows has always a display.
        if (OperatingSystem.IsWindows()) return;
        // From a hidden one on this process has none.
        GraphicsWindow.Open("", 64, 64, true).Dispose();
        Assert.Contains("display", Assert.Throws<IOException>(static () => GraphicsWindow.Open("", 64, 64, false)).Message);
    }
}
