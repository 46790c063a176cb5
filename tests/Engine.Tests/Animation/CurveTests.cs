/*
 * Checks the values of a Curve between, at and beyond its keys, for a single ease, for smooth
 * curves through several keys and for loops.
 */
using Engine.Animation;

namespace Engine.Tests.Animation;

public sealed class CurveTests
{
    [Theory]
    [InlineData(Ease.Smooth)]
    [InlineData(Ease.Linear)]
    [InlineData(Ease.Hold)]
    [InlineData(Ease.InQuad)]
    [InlineData(Ease.OutQuad)]
    [InlineData(Ease.InOutQuad)]
    [InlineData(Ease.OutBack)]
    public void Between_two_keys_a_curve_goes_as_its_ease_says(Ease ease)
    {
        // The ease of a key shapes the way that leads to it, so the second key carries it.
        Curve curve = new(new CurveKey(1, 10), new CurveKey(3, 30, ease));
        // Sixteenths are exact in a float, so the loop really reaches 1, the last key.
        for (float t = 0; t <= 1; t += 0.0625f) Assert.Equal(10 + 20 * Easing.Apply(ease, t), curve.At(1 + 2 * t), 3);
        // Before the first key and after the last one their values hold.
        Assert.Equal((10, 30), (curve.At(0), curve.At(9)));
    }

    [Fact]
    public void A_smooth_curve_passes_its_keys_without_stopping_and_never_overshoots()
    {
        Curve curve = new(new CurveKey(0, 0), new CurveKey(1, 10), new CurveKey(2, 12), new CurveKey(3, 0));
        Assert.Equal((0, 10, 12, 0), (curve.At(0), curve.At(1), curve.At(2), curve.At(3)));
        // Over 0.02 seconds it must rise by more than 0.03. A curve that came to rest at each key
        // would hardly move there.
        Assert.True(curve.At(1.01f) - curve.At(0.99f) > 0.03f, "it stops at a key in the middle of a rise");
        for (float time = 0; time < 3; time += 0.01f) Assert.InRange(curve.At(time), 0, 12);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_loop_closes_without_a_kink_with_or_without_a_last_key(bool isClosed)
    {
        List<CurveKey> keys = [new(0, 0), new(0.25f, 1), new(0.75f, -1)];
        // Without this key, Loop itself has to lead back to the value at 0.
        if (isClosed) keys.Add(new(1, 0));
        Curve curve = Curve.Loop([.. keys], 1);
        Assert.Equal(0, curve.At(1), 4);
        // Steps of equal length on both sides of the seam. Equal steps mean equal slopes, hence no
        // kink.
        float before = curve.At(1) - curve.At(0.99f), after = curve.At(0.01f) - curve.At(0);
        Assert.True(before > 0.01f);
        Assert.Equal(before, after, 3);
    }
}
