using Engine.Desktop;

namespace Engine.Tests.Desktop;

public sealed class WindowShapeTests
{
    /// <summary>At first it suits the display, then the player. A smaller display begins anew, but what was filled stays filled.</summary>
    [Theory]
    [InlineData(0, 0, 1920, 1080, 516, 918)]
    [InlineData(1500, 800, 1920, 1080, 1500, 800)]
    [InlineData(1500, 800, 1366, 768, 367, 652)]
    public void A_window_opens_as_it_was_left(int width, int height, int displayWidth, int displayHeight, int expectedWidth, int expectedHeight) =>
        Assert.Equal(new(expectedWidth, expectedHeight, true, true), new WindowShape(width, height, true, true).On(displayWidth, displayHeight, 9 / 16f));
}
