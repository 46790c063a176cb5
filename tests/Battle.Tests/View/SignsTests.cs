using Engine.Drawing;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Who gives way to whom in a fight, and how.</summary>
public sealed class SignsTests : IDisposable
{
    static readonly Vector2 Size = new(2, 1), Home = new(0, 500);
    static readonly Vector4 Anywhere = new(-10, 490, 10, 510);

    readonly BattleWorld world = new();

    static Signs Signs => BattleWorld.Battle.data.signs;

    public void Dispose() => world.Dispose();

    [Fact]
    public void Whatever_is_less_urgent_takes_the_nearest_free_place()
    {
        Plate price = Add(ESign.Price, Home), hint = Add(ESign.Hint, Home + new Vector2(0.2f, 0.1f)), arrow = Add(ESign.Arrow, Home);
        Assert.Equal(Home, Find(price));
        hint.Middle = Find(hint)!.Value;
        Assert.Equal(0.2f, hint.Middle.X, 0.01f);
        Assert.InRange(hint.Middle.Y - Home.Y, 1, 1.3f);
        world.Host.Frame();
        arrow.Middle = Find(arrow)!.Value;
        Assert.InRange(arrow.Middle.Y - Home.Y, -1.3f, -1);

        // Where it may only move aside it does, and where there is no room at all it knows.
        Assert.InRange(MathF.Abs(Signs.Find(arrow, Home, Home, Size, Anywhere with { Y = Home.Y, W = Home.Y })!.Value.X), 2, 2.5f);
        Assert.Null(Signs.Find(arrow, Home, Home, Size, new(Home, Home.X + 0.5f, Home.Y)));

        // What doesn't show is in nobody's way.
        price.IsShown = false;
        world.Host.Frame();
        Assert.Equal(Home + new Vector2(0.2f, 0.1f), Signs.Find(hint, hint.Middle, Home + new Vector2(0.2f, 0.1f), Size, Anywhere));
    }

    [Fact]
    public void A_sign_glides_aside_but_never_over_what_it_gives_way_to()
    {
        Plate price = Add(ESign.Price, Home), hint = Add(ESign.Hint, Home + new Vector2(8, 0));
        Vector4 sideways = Anywhere with { Y = Home.Y, W = Home.Y };
        Vector2 before = hint.Middle;
        for (int i = 0; i < 60; i++)
        {
            hint.Middle = Signs.Move(hint, hint.Middle, Home - new Vector2(3, 0), Size, sideways, 1 / 60f);
            Assert.False(Area.Meet(hint.Bounds, price.Bounds));
            Assert.True(i > 0 || before.X - hint.Middle.X is > 0 and < 1);
        }
        Assert.Equal(Home - new Vector2(3, 0), hint.Middle);
    }

    Plate Add(ESign kind, Vector2 middle)
    {
        Plate plate = new() { Kind = kind, Middle = middle };
        Signs.Add(plate);
        world.Host.Frame();
        return plate;
    }

    static Vector2? Find(Plate plate) => Signs.Find(plate, plate.Middle, plate.Middle, Size, Anywhere);

    sealed class Plate : ISign
    {
        public ESign Kind { get; init; }
        public Vector2 Middle { get; set; }
        public bool IsShown { get; set; } = true;
        public Vector4 Bounds => IsShown ? Area.At(Middle, Size) : default;
    }
}
