using System.Numerics;
using Engine.Physics;

namespace Engine.Tests.Physics;

/// <summary>Shapes of every kind against each other, as they lie, turned, mirrored and stretched.</summary>
public sealed class OverlapTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly List<Collider> found = [];

    public void Dispose() => host.Dispose();

    /// <summary>Each row: two shapes with their places, and whether they meet.</summary>
    [Theory]
    [InlineData("box 2 2 at 0 0", "box 2 2 at 1.9 0", true)]
    [InlineData("box 2 2 at 0 0", "box 2 2 at 2.01 0", false)]
    [InlineData("box 2 2 at 0 0", "box 2 2 at 2 2", true)]                              // corners touch
    [InlineData("box 2 2 at 0 0", "box 2 2 at 2.3 0 angle 45", true)]                   // a corner reaches in
    [InlineData("box 2 2 at 0 0", "box 2 2 at 2.45 0 angle 45", false)]
    [InlineData("box 2 2 at 0 0", "box 2 2 at 1.9 1.9 angle 45", false)]                // only the bounds meet
    [InlineData("box 0.1 1 at 0 0 scale 1 10", "circle 0.5 at 0 5.4", true)]            // a ray of light, stretched
    [InlineData("box 0.1 1 at 0 0 scale 1 10", "circle 0.5 at 0 5.6", false)]
    [InlineData("box 0.1 1 at 0 0 scale 1 10 angle 90", "circle 0.5 at 5.4 0", true)]
    [InlineData("box 2 2 at 0 0", "circle 1 at 1.7 1.7", true)]                         // at the corner, round against straight
    [InlineData("box 2 2 at 0 0", "circle 1 at 1.72 1.72", false)]
    [InlineData("circle 1 at 0 0", "circle 1 at 1.4 1.4", true)]
    [InlineData("circle 1 at 0 0", "circle 1 at 1.42 1.42", false)]
    [InlineData("circle 1 at 0 0", "circle 1 at 0 0", true)]
    [InlineData("circle 1 at 0 0 scale 3 1", "circle 1 at 3.9 0", true)]                // stretched to an ellipse
    [InlineData("circle 1 at 0 0 scale 3 1", "circle 1 at 0 2.1", false)]
    [InlineData("capsule 1 3 at 0 0", "capsule 1 3 at 0 2.99", true)]                   // end to end
    [InlineData("capsule 1 3 at 0 0", "capsule 1 3 at 0 3.01", false)]
    [InlineData("capsule 1 3 at 0 0", "capsule 3 1 at 0 0", true)]                      // a cross
    [InlineData("capsule 1 3 at 0 0", "box 1 1 at 0.85 1.85", true)]
    [InlineData("capsule 1 3 at 0 0", "box 1 1 at 0.86 1.86", false)]                   // past the round shoulder
    [InlineData("capsule 1 3 at 0 0 scale 2 2", "circle 0.5 at 1.4 0", true)]
    [InlineData("box 2 2 at 0 0 scale 0 1", "circle 1 at 0 0", false)]                  // squeezed to nothing
    public void Shapes_meet(string first, string second, bool expected)
    {
        Collider one = Make(first), other = Make(second);
        Assert.Equal(expected, Meet(one, other));
        Assert.Equal(expected, Meet(other, one));
    }

    /// <summary>
    /// Random pairs of every kind in random places, checked point by point: where a point lies in both shapes they must meet, and where
    /// they are said to meet a point must lie in both, made a little wider.
    /// </summary>
    [Fact]
    public void Shapes_meet_where_they_share_a_point()
    {
        Random dice = new(5);
        string[] shapes = ["box 2 1", "circle 0.7", "capsule 0.8 2"];
        int meetings = 0;
        for (int round = 0; round < 3000; round++)
        {
            Collider first = Make(shapes[round % 3] + RandomPlace(dice)), second = Make(shapes[round / 3 % 3] + RandomPlace(dice));
            bool meet = Meet(first, second);
            if (meet) meetings++;
            Assert.True(meet || !SharePoint(first, second, 0), $"{Say(first)} and {Say(second)} share a point");
            Assert.True(!meet || SharePoint(first, second, 0.12f), $"{Say(first)} and {Say(second)} are apart");
            first.Owner.SetActive(false);
            second.Owner.SetActive(false);
        }
        Assert.InRange(meetings, 600, 2400);
    }

    static string RandomPlace(Random dice) => FormattableString.Invariant(
        $" at {dice.NextSingle() * 4 - 2} {dice.NextSingle() * 4 - 2} scale {Stretch(dice)} {Stretch(dice)} angle {dice.Next(360)}");

    static float Stretch(Random dice) => (dice.Next(2) * 2 - 1) * (0.5f + dice.NextSingle() * 1.5f);

    static bool SharePoint(Collider first, Collider second, float wider)
    {
        for (float x = -2.2f; x <= 2.2f; x += 0.05f)
        {
            for (float y = -2.2f; y <= 2.2f; y += 0.05f)
                if (Holds(first, new(x, y), wider) && Holds(second, second.Owner.ToLocal(first.Owner.FromLocal(new(x, y))), wider)) return true;
        }
        return false;
    }

    static bool Holds(Collider shape, Vector2 at, float wider) => shape switch
    {
        BoxCollider box => MathF.Abs(at.X) <= box.Size.X / 2 + wider && MathF.Abs(at.Y) <= box.Size.Y / 2 + wider,
        CircleCollider circle => at.Length() <= circle.Radius + wider,
        CapsuleCollider capsule =>
            (at with { Y = MathF.Max(0, MathF.Abs(at.Y) - (capsule.Size.Y - capsule.Size.X) / 2) }).Length() <= capsule.Size.X / 2 + wider,
        _ => throw new ArgumentException($"{shape}", nameof(shape)),
    };

    static string Say(Collider shape) => $"{shape.GetType().Name} {shape.Owner.WorldPlacement}";

    bool Meet(Collider first, Collider second)
    {
        Space.Overlap(first, found);
        return found.Contains(second);
    }

    static Collider Make(string text) => Shapes.Make(text);
}
