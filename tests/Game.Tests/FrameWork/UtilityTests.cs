using MathExtensions;
using TRVX;

namespace Game.Tests;

public sealed class UtilityTests
{
    [Theory]
    [InlineData(999, "999"), InlineData(1000, "1.00K"), InlineData(-1500, "-1.50K")]
    [InlineData(999_999, "1000.00K"), InlineData(1_234_567, "1.23M"), InlineData(int.MaxValue, "2.15B")]
    public void Large_numbers_are_shortened(int number, string expected)
    {
        System.Globalization.CultureInfo.CurrentCulture = new("en-US");
        Assert.Equal(expected, FrameUtils.FormatNumber(number));
    }

    [Theory]
    [InlineData(999, "999"), InlineData(1275, "1.27K"), InlineData(999_999, "999.99K"), InlineData(1_239_999, "1.23M"), InlineData(int.MaxValue, "2.14B")]
    public void Nobody_seems_to_own_more_than_he_does(int number, string expected)
    {
        System.Globalization.CultureInfo.CurrentCulture = new("en-US");
        Assert.Equal(expected, FrameUtils.FormatHeld(number));
    }

    [Fact]
    public void Weights_decide_a_draw_and_bad_ones_are_refused()
    {
        List<WeightedItem<int>> items = [new(1, 0), new(2, 3), new(3, 1), new(4, -4)];
        int[] hits = new int[5];
        for (int i = 0; i < 4000; i++) hits[RandomUtils.WeightedRandom(items)]++;
        Assert.Equal((0, 0), (hits[1], hits[4]));
        Assert.InRange(hits[2], 2800, 3200);
        Assert.Throws<ArgumentException>(() => RandomUtils.WeightedRandom<int>([]));
        Assert.Throws<InvalidOperationException>(() => RandomUtils.WeightedRandom<int>([new(1, 0)]));
        Assert.Equal((true, 0), RandomUtils.PityMechanism(-1, 3, 2));
        Assert.Equal((false, 2), RandomUtils.PityMechanism(-1, 3, 1));
    }

    [Fact]
    public void Lists_and_arrays_combine()
    {
        Assert.Equal([2, 3], new[] { 1, 2, 1, 3 }.Remove([1, 1, 4]));
        Assert.Equal([5], ((List<int>?)null).Merge([5]));
        Assert.Equal([0, 0], new[] { 1f, 2f }.Multiply(0));
        float[] left = [1, 2];
        Assert.Throws<ArgumentException>(() => left.MultiplyInPlace([1, 2, 3]));
        Assert.Equal([1, 2], left);
    }

    [Fact]
    public void A_curve_can_be_walked_at_even_speed()
    {
        ParametricCurve line = ParametricCurve.CreateByBezier([new(0, 0), new(1, 0), new(2, 0), new(3, 0)]);
        Assert.Equal(3, line.arcLength, 4);
        Vector2[] uneven = [new(0, 0), new(0, 0), new(1, 0), new(1, 0)];
        ParametricCurve curve = ParametricCurve.CreateByBezier(uneven);
        foreach (float s in (float[])[0, 0.25f, 0.5f, 0.75f, 1]) Assert.Equal(s, curve.GetPointByS(s).X, 0.01f);
        Vector2[] catmull = [new(0, 0), new(1, 2), new(3, 1), new(4, 4)];
        Assert.Equal(CurveTool.GetCatmullPoint(catmull, 0.3f).Y, CurveTool.GetBezierPoint(CurveTool.CatmullPointsToBezier(catmull), 0.3f).Y, 4);
    }

    [Fact]
    public void Protected_numbers_count_like_plain_ones()
    {
        Assert.Equal(8, (new SafeInt(7) + new SafeFloat(0.5f)).Value);
        Assert.Equal(6, (new SafeInt(6) + 0.5f).Value);
        Assert.Equal((0, 7), ((new SafeInt(7) / new SafeInt(0)).Value, (new SafeInt(7) % new SafeInt(0)).Value));
        Assert.Equal(int.MinValue, (new SafeInt(int.MinValue) / new SafeInt(-1)).Value);
        Assert.False(new SafeInt(5).Equals((object)5));
        Assert.True(new SafeInt(5).Equals(new SafeInt(5)) && new SafeInt(5) == new SafeLong(5));
    }
}
