using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>Where arrows and things of the bag stand.</summary>
public sealed class PlacingTests
{
    [Theory]
    [InlineData(30, -20, 30, -20)] // in sight: on the spot
    [InlineData(0, 500, 0, 100)]
    [InlineData(-200, -200, -50, -50)]
    [InlineData(-100, -400, -25, -100)]
    public void An_arrow_stands_where_the_way_crosses_the_rim(float x, float y, float expectedX, float expectedY)
    {
        Vector2 place = UIBattleArrowBaseItem.GetBoundIntersection(new(-50, -100), new(50, 100), Vector2.Zero, new(x, y))!.Value;
        Assert.Equal(expectedX, place.X, 0.01);
        Assert.Equal(expectedY, place.Y, 0.01);
    }

    [Fact]
    public void A_way_past_the_rectangle_has_no_arrow() =>
        Assert.Null(UIBattleArrowBaseItem.GetBoundIntersection(new(-50, -100), new(50, 100), new(200, 0), new(300, 0)));

    [Theory]
    [InlineData(new[] { 100f }, new[] { 0f })]
    [InlineData(new[] { 100f, 200f }, new[] { -115f, 65f })]
    [InlineData(new[] { 400f, 400f, 400f }, new[] { -300f, 0f, 300f })] // too wide for 1000: it overlaps and fills the room
    public void Things_on_the_ground_stand_in_a_row(float[] widths, float[] middles) =>
        Assert.Equal(middles, UIBattleBagGroundRoot.Line(widths, 1000).Select(static place => MathF.Round(place)));
}
