using System.Numerics;
using Engine.Templates;

namespace Engine.Drawing;

/// <summary>A ribbon along the way that the object has come. It vanishes from its end on.</summary>
public sealed class TrailRenderer : Renderer
{
    const int Most = 64;

    /// <summary>The picture of a trail without one of its own: white with soft edges along both sides.</summary>
    static readonly Sprite Plain = MakePlain();

    // From the newest to the oldest; the first is where the object is now.
    readonly Vector2[] places = new Vector2[Most];
    readonly float[] ages = new float[Most];
    int count;

    /// <summary>Stretched over the whole ribbon, its left edge at the object; plain when there is none.</summary>
    [Field] public Sprite? Sprite { get; set; }

    /// <summary>Seconds until a piece is gone. Pieces age by parts of it, so a change holds for the old ones, too.</summary>
    public float Lifetime = 0.3f;

    /// <summary>Across the ribbon, in the object's units, from the object to the end.</summary>
    public float[] Widths = [0.2f, 0];
    public Color[] Colors = [];
    public float[] Alphas = [1, 0];

    /// <summary>The distance after which a new piece begins, in the object's units.</summary>
    public float Step = 0.15f;

    public void Clear() => count = 0;

    protected override void OnEnabled() => Clear();

    protected override void OnAnimate()
    {
        Vector2 here = Owner.Position;
        float older = Time.Delta / MathF.Max(Lifetime, 0.001f);
        for (int i = 1; i < count; i++) ages[i] += older;
        while (count > 1 && ages[count - 1] >= 1) count--;
        if (count == 0) places[count++] = here;
        if (count == 1 || Vector2.Distance(places[1], here) >= Step * Scale)
        {
            count = Math.Min(count + 1, Most);
            Array.Copy(places, 0, places, 1, count - 1);
            Array.Copy(ages, 0, ages, 1, count - 1);
        }
        places[0] = here;
        ages[0] = 0;
    }

    float Scale => MathF.Abs(Owner.WorldScale.Y);

    protected internal override void Draw(DrawList list, float alpha)
    {
        if (count < 2) return;
        float length = 0;
        for (int i = 1; i < count; i++) length += Vector2.Distance(places[i - 1], places[i]);
        if (length < 0.001f) return;

        Sprite sprite = Sprite ?? Plain;
        Span<Vertex> corners = list.Quads(sprite.Texture, count - 1);
        float passed = 0;
        for (int i = 0; i < count; i++)
        {
            if (i > 0) passed += Vector2.Distance(places[i - 1], places[i]);
            float part = passed / length;
            Vector2 way = places[Math.Max(i - 1, 0)] - places[Math.Min(i + 1, count - 1)];
            Vector2 side = way == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(new(-way.Y, way.X)) * (Ramp.At(Widths, part) * Scale / 2);
            uint color = Tint(Color * Ramp.At(Colors, part), alpha * Ramp.At(Alphas, part));
            float u = sprite.UV.X + (sprite.UV.Z - sprite.UV.X) * part;
            Vertex upper = new(places[i] + side, new(u, sprite.UV.Y), color), lower = new(places[i] - side, new(u, sprite.UV.W), color);
            if (i > 0) (corners[i * 4 - 2], corners[i * 4 - 1]) = (upper, lower);
            if (i < count - 1) (corners[i * 4], corners[i * 4 + 1]) = (lower, upper);
        }
    }

    static Sprite MakePlain()
    {
        const int Side = 16;
        byte[] pixels = new byte[Side * 4];
        pixels.AsSpan(4, pixels.Length - 8).Fill(255);
        return new() { Texture = new(1, Side, pixels), UV = new(0, 0.5f / Side, 1, 1 - 0.5f / Side), Size = new(1, Side) };
    }
}
