using System.Numerics;
using Engine.Drawing;
using Engine.Text;

namespace Engine.UI;

public sealed partial class Text
{
    /// <summary>The largest size at which letters are drawn: larger ones are stretched.</summary>
    const float MostPixels = 256;

    /// <summary>How far below its letter a shadow lies, as a part of the size.</summary>
    const float Drop = 0.08f;

    const int EdgeInk = -1;

    Quad[] quads = [];
    int quadCount;
    bool isPlaced;
    int atlasVersion;

    /// <summary>Pixels of the screen in a text unit, for which the quads were made.</summary>
    float resolution;

    int lastFrame;
    float lastScale;
    Matrix3x2 lastPlace;
    PixelGrid lastPixels;

    protected internal override void Draw(DrawList list, float alpha)
    {
        Matrix3x2 place = Owner.ToWorld;
        float scale = list.Pixels.PerUnit * Unit * new Vector2(place.M21, place.M22).Length();
        if (length == 0 || scale == 0) return;
        LayOut();
        FollowScale(scale, list.Pixels);
        if (!isPlaced || atlasVersion != GlyphAtlas.Version) Place();

        // What rests keeps to whole pixels and is crisp; what moves would tremble.
        bool moves = lastFrame == Time.Frame - 1 && (place != lastPlace || list.Pixels != lastPixels);
        (lastFrame, lastPlace, lastPixels) = (Time.Frame, place, list.Pixels);
        if (!moves && place.M12 == 0 && place.M21 == 0) place.Translation = list.Pixels.Snap(place.Translation);

        alpha *= Color.A;
        uint edge = Tint(EdgeColor, alpha), own = Tint(Color.WithAlpha(1), alpha);
        foreach (ref readonly Quad quad in quads.AsSpan(0, quadCount))
        {
            uint color = quad.Ink switch { EdgeInk => edge, 0 => own, _ => Tint(layout.ColorOf(quad.Ink), alpha) };
            list.Quad(quad.Page, place, quad.Min, quad.Max, quad.UV, color);
        }
    }

    /// <summary>
    /// Chooses the size at which glyphs are drawn. A text that grows or shrinks keeps the ones that it will need at rest; once it
    /// rests at another size, it takes new ones.
    /// </summary>
    void FollowScale(float scale, PixelGrid pixels)
    {
        bool rests = MathF.Abs(scale - lastScale) < scale * 0.001f;
        lastScale = scale;
        float wanted = MathF.Min(resolution == 0 ? RestingScale(pixels) : rests ? scale : resolution, MostPixels / shownSize);
        if (MathF.Abs(wanted - resolution) < wanted * 0.002f) return;
        resolution = wanted;
        isPlaced = false;
    }

    /// <summary>The scale that the canvas alone gives: whatever opens or pops up inside it comes to rest there.</summary>
    float RestingScale(PixelGrid pixels)
    {
        if (Owner.Rect == null) return pixels.PerUnit * Unit;
        SceneObject canvas = Owner;
        while (canvas.Parent?.Rect != null) canvas = canvas.Parent;
        return pixels.PerUnit * MathF.Abs(canvas.WorldScale.Y);
    }

    /// <summary>Makes the quads: the edges of all letters first, so that none covers its neighbour.</summary>
    void Place()
    {
        isPlaced = true;
        atlasVersion = GlyphAtlas.Version;
        quadCount = 0;
        int most = (layout.Glyphs.Count + lines.Count) * 2;
        if (quads.Length < most) quads = new Quad[Math.Max(most, 8)];
        if (look != TextLook.Default) PlaceLayer(EdgeInk);
        PlaceLayer(0);
    }

    void PlaceLayer(int layer)
    {
        for (int line = 0; line < lines.Count; line++)
        {
            Vector2 pen = PenAt(line);
            for (int i = lines[line].First; i < lines[line].End; i++)
            {
                PlacedGlyph glyph = layout.Glyphs[i];
                PlaceGlyph(glyph.Glyph, pen, layer == EdgeInk ? EdgeInk : glyph.Ink);
                pen.X += glyph.Advance * shownSize;
            }
            if (lines[line].IsCut) PlaceGlyph(ShownFont.Find('…'), pen, layer);
        }
    }

    void PlaceGlyph(Glyph glyph, Vector2 pen, int ink)
    {
        pen *= resolution;
        GlyphImage image = GlyphAtlas.Find(glyph, shownSize * resolution, ink == EdgeInk && look == TextLook.Outline, ref pen.X);
        if (image.Page == null) return;
        Vector2 corner = image.Min + pen with { Y = MathF.Round(pen.Y) };
        if (ink == EdgeInk && look == TextLook.Shadow) corner.Y -= MathF.Max(1, MathF.Round(shownSize * Drop * resolution));
        float pixel = Unit / resolution;
        quads[quadCount++] = new(image.Page, corner * pixel, (corner + image.Size) * pixel, image.UV, ink);
    }

    readonly record struct Quad(Texture Page, Vector2 Min, Vector2 Max, Vector4 UV, int Ink);
}
