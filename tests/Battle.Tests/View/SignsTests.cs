/*
 * Checks how signs in a battle share out the space around them, by the places that Signs gives
 * them and by how they fade. A fresh battle world is made for each test, and Plate stands in it as
 * a sign of fixed size. Find asks once for a free place, while Watch runs frames and lets
 * Signs.Move lead a plate, writing each new middle back, since Signs only returns it. A frame is
 * run after a plate is added, moved or hidden and before Signs is asked again. Prices go before
 * hints, and hints before arrows.
 */
using Engine.Drawing;
using Engine.UI;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Who gives way to whom in a fight, and how.</summary>
public sealed class SignsTests : IDisposable
{
    /// <summary>
    /// Two plates side by side need their middles at least 2 apart, one above the other at least 1.
    /// </summary>
    static readonly Vector2 Size = new(2, 1), Home = new(0, 500);
    /// <summary>
    /// Left, bottom, right and top of where a middle may be. Sideways has the same bottom and top,
    /// 500, so a sign can only go left or right.
    /// </summary>
    static readonly Vector4 Anywhere = new(-10, 490, 10, 510), Sideways = Anywhere with { Y = Home.Y, W = Home.Y };

    readonly BattleWorld world = new();

    /// <summary>
    /// Read anew at each use, so it belongs to the battle of the world that the running test has
    /// made.
    /// </summary>
    static Signs Signs => BattleWorld.Battle.data.signs;

    public void Dispose() => world.Dispose();

    [Fact]
    public void Whatever_is_less_urgent_takes_the_nearest_free_place()
    {
        // All three overlap at first. The price is the most urgent and may stay where it is.
        Plate price = Add(ESign.Price, Home), hint = Add(ESign.Hint, Home + new Vector2(0.2f, 0.1f)), arrow = Add(ESign.Arrow, Home);
        Assert.Equal(Home, Find(price));
        // The hint is nearer to the upper edge of the price, so it keeps its 0.2 across and goes
        // up by one height and a small gap.
        hint.Middle = Find(hint)!.Value;
        Assert.Equal(0.2f, hint.Middle.X, 0.01f);
        Assert.InRange(hint.Middle.Y - Home.Y, 1, 1.3f);
        world.Host.Frame();
        // The price takes the middle and the hint now the place above, which leaves the one below
        // for the arrow.
        arrow.Middle = Find(arrow)!.Value;
        Assert.InRange(arrow.Middle.Y - Home.Y, -1.3f, -1);

        // Where it may only move aside it does, and where there is no room at all it knows.
        Assert.InRange(MathF.Abs(Signs.Find(arrow, Home, Home, Size, Anywhere with { Y = Home.Y, W = Home.Y })!.Value.X), 2, 2.5f);
        // The middle may go no further than 0.5 to the right, but needs 2 to clear the price, so
        // the answer is null.
        Assert.Null(Signs.Find(arrow, Home, Home, Size, new(Home, Home.X + 0.5f, Home.Y)));

        // What doesn't show is in nobody's way.
        price.IsShown = false;
        world.Host.Frame();
        Assert.Equal(Home + new Vector2(0.2f, 0.1f), Signs.Find(hint, hint.Middle, Home + new Vector2(0.2f, 0.1f), Size, Anywhere));
    }

    [Fact]
    public void A_sign_glides_aside_but_never_over_what_it_gives_way_to()
    {
        Plate price = Add(ESign.Price, Home), hint = Add(ESign.Hint, Home - new Vector2(8, 0));
        Watch(hint, 0.5f, Home - new Vector2(8, 0), Sideways);
        // It wants to be at -0.5, which would cover the price. It stops at -2.15, one width of 2
        // and a gap of 0.15 away from it.
        Watch(hint, 1, Home - new Vector2(0.5f, 0), Sideways);
        Assert.Equal(1, hint.Opacity);
        Assert.Equal(Home.X - 2.15f, hint.Middle.X, 0.01f);
        Assert.False(Area.Meet(hint.Bounds, price.Bounds));
    }

    [Fact]
    public void Where_something_is_in_its_way_a_sign_fades_and_comes_again_beyond()
    {
        Add(ESign.Price, Home);
        Plate hint = Add(ESign.Hint, Home + new Vector2(4, 0));
        Watch(hint, 0.5f, hint.Middle, Sideways);
        // The price lies between 4 and -4, and Sideways leaves no way round it. The hint must have
        // been all but invisible once on its way, yet be in place and fully visible when the
        // second is over.
        Assert.True(Watch(hint, 1, Home - new Vector2(4, 0), Sideways) < 0.01f);
        Assert.Equal((Home - new Vector2(4, 0), 1), (hint.Middle, hint.Opacity));
    }

    [Fact]
    public void A_sign_without_room_waits_until_there_is_some()
    {
        Plate price = Add(ESign.Price, Home), hint = Add(ESign.Hint, Home);
        // A reach of a single point, so a sign is either exactly at Home or nowhere.
        Vector4 here = new(Home, Home.X, Home.Y);
        Watch(hint, 1, Home, here);
        Assert.Equal(0, hint.Opacity);
        // A sign that waits must not be listed as shown either, or others would give way to
        // nothing.
        Assert.DoesNotContain(Signs.Shown, shown => shown.Sign == hint);
        price.IsShown = false;
        Watch(hint, 1, Home, here);
        Assert.Equal(1, hint.Opacity);

        // Whoever comes later gives way to it while it is there, and not any more once it fades.
        Plate arrow = Add(ESign.Arrow, Home);
        Watch(arrow, 1, Home, here);
        Assert.Equal(0, arrow.Opacity);
        // One assignment serves both: the plate says that it doesn't show, and its picture is
        // switched off.
        hint.Picture.SetActive(hint.IsShown = false);
        Watch(arrow, 1, Home, here);
        Assert.Equal(1, arrow.Opacity);
    }

    [Fact]
    public void What_comes_a_little_over_a_sign_pushes_it_aside()
    {
        Plate hint = Add(ESign.Hint, Home);
        Watch(hint, 0.5f, Home, Sideways);
        // The price comes to 0.9 and covers 1.1 of the hint's width. The hint has to go to 0.9 -
        // 2.15 = -1.25, and its faintest opacity of 1 proves that it glided there without fading.
        Add(ESign.Price, Home + new Vector2(0.9f, 0));
        Assert.Equal(1, Watch(hint, 1, Home, Sideways));
        Assert.Equal(Home.X - 1.25f, hint.Middle.X, 0.01f);
    }

    [Fact]
    public void A_sign_never_flickers_and_is_there_again_within_a_second()
    {
        Plate price = Add(ESign.Price, Home), hint = Add(ESign.Hint, Home);
        Vector4 here = new(Home, Home.X, Home.Y);
        List<double> comings = [];
        for (int i = 0; i < 40; i++)
        {
            // The place becomes free and taken in turn every tenth of a second, for four seconds
            // in all.
            price.IsShown = !price.IsShown;
            float before = hint.Opacity;
            Watch(hint, 0.1f, Home, here);
            // Counts only a return from complete invisibility, noted at the end of a step and so
            // up to a tenth of a second late.
            if (before == 0 && hint.Opacity > 0) comings.Add(Time.Elapsed);
        }
        // At least two returns are needed, or there would be no pair to compare below.
        Assert.InRange(comings.Count, 2, 40);
        Assert.All(comings.Zip(comings.Skip(1)), static pair => Assert.InRange(pair.Second - pair.First, 0.9, 1.5));
        price.IsShown = false;
        Watch(hint, 1.2f, Home, here);
        Assert.Equal(1, hint.Opacity);
    }

    /// <summary>Moves a sign for some seconds. While one sees it, it never gets on faster than it glides. Gives how faint it was at least.</summary>
    float Watch(Plate plate, float seconds, Vector2 home, Vector4 reach)
    {
        const float Fastest = 16;
        float faintest = 1;
        // Steps of a sixtieth of a second, so half a second is about 30 frames.
        for (float left = seconds; left > 0; left -= 1 / 60f)
        {
            world.Host.Frame();
            (Vector2 before, float opacity) = (plate.Middle, plate.Opacity);
            plate.Middle = Signs.Move(plate, plate.Middle, home, Size, reach);
            // At most 16 / 60, about 0.27, in a frame. An invisible sign is left out, because it
            // may jump to its new place.
            if (opacity > 0) Assert.InRange(Vector2.Distance(before, plate.Middle), 0, Fastest / 60);
            faintest = MathF.Min(faintest, plate.Opacity);
        }
        return faintest;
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
        public SceneObject Picture { get; } = new("plate");
        /// <summary>
        /// Counts as 0 as long as the picture has no CanvasGroup.
        /// </summary>
        public float Opacity => Picture.Get<CanvasGroup>()?.Alpha ?? 0;
        /// <summary>
        /// A hidden plate has an empty area at the origin, far from Home at a height of 500.
        /// </summary>
        public Vector4 Bounds => IsShown ? Area.At(Middle, Size) : default;
    }
}
