/*
 * Feeds made-up frame times to FrameClock.Smooth and compares the sums of what goes in and what
 * comes out, since smoothing may shift time between frames but not lose it.
 */
using Engine.Desktop;

namespace Engine.Tests.Desktop;

public sealed class FrameClockTests
{
    [Fact]
    public void Frames_last_whole_pictures_and_lose_no_time()
    {
        FrameClock clock = new();
        double picture = 1 / 60.0, real = 0, game = 0;
        for (int i = 0; i < 600; i++)
        {
            // Each tenth frame takes two pictures, and the sine adds up to two milliseconds of
            // jitter, far less than the 16.7 of a picture.
            double passed = picture * (i % 10 == 9 ? 2 : 1) + 0.002 * Math.Sin(i);
            double frame = clock.Smooth(passed, picture);
            Assert.Equal(Math.Round(frame / picture), frame / picture, 6);
            real += passed;
            game += frame;
        }
        Assert.Equal(real, game, 0.01);
    }

    [Fact]
    public void A_hitch_slows_the_game_down() => Assert.Equal(FrameClock.Longest, new FrameClock().Smooth(3, 1 / 60.0));

    /// <summary>
    /// Rhythms on both sides of 1/60 = 0.0167 seconds. Only the sum is checked here: 1000 frames of
    /// 0.007 must give 7 seconds.
    /// </summary>
    [Theory]
    [InlineData(0.007)]
    [InlineData(0.0123)]
    [InlineData(0.014)]
    [InlineData(0.019)]
    [InlineData(0.025)]
    public void Another_rhythm_than_the_display_says_loses_no_time(double rhythm)
    {
        FrameClock clock = new();
        double game = 0;
        for (int i = 0; i < 1000; i++) game += clock.Smooth(rhythm, 1 / 60.0);
        Assert.Equal(1000 * rhythm, game, 0.01);
    }
}
