/*
 * Checks how TextLayout turns text into placed glyphs: where lines break, what colour tags do, and
 * how pairs are kerned. Read has to come first, as it fills the glyphs that Break then divides
 * into lines.
 */
using System.Text;
using Engine.Text;

namespace Engine.Tests.Text;

public sealed class TextLayoutTests
{
    [Theory]
    [InlineData("the quick brown fox", "brown fox", "the quick|brown fox")]
    [InlineData("the quick brown fox", "the quic", "the|quick|brown|fox")]
    [InlineData("one\ntwo three\n", "two three", "one|two three|")]
    [InlineData("\n\na", "a", "||a")]
    [InlineData("wait for it   ok", "wait for it", "wait for|it   ok")]
    [InlineData("Please check the network.", "Please check the ne", "Please check|the network.")]
    [InlineData("A new magnifying glass", "A new magnif", "A new|magnifying|glass")]
    [InlineData("Your upgrades", "Your upgra", "Your|upgrades")]
    [InlineData("well-known -5 a–b", "known -", "well-|known|-5 a–b")]
    [InlineData("Unbreakable", "Unbre", "Unbre|akabl|e")]
    [InlineData("Bonjour ! Ça va ?", "Bonjour !", "Bonjour !|Ça va ?")]
    [InlineData("守住防线，直到飞船降落", "守住防线", "守住防|线，直到|飞船降落")]
    [InlineData("「ここ」を守れ！", "「ここ", "「こ|こ」を|守れ！")]
    [InlineData("別の敵へのフラスコ", "別の敵へのフラス", "別の敵への|フラスコ")]
    [InlineData("プレミアムカード", "プレミアムカー", "プレミアム|カード")]
    [InlineData("ドローンが敵に突っ込んで爆発", "ドローンが敵に突", "ドローンが敵に|突っ込んで爆発")]
    [InlineData("次の敵に当たる弾の威力", "次の敵に当た", "次の敵に当た|る弾の威力")]
    [InlineData("伤害+50%，暴击率+10%", "伤害+50%，暴击", "伤害+50%，|暴击率+10%")]
    [InlineData("終了ごとに\n体力", "終了ごと", "終了ご|とに|体力")]
    [InlineData("적이「온다」 지금", "적이「온다", "적이|「온다」|지금")]
    [InlineData("우주선이 도착할 때", "우주선이 도", "우주선이|도착할 때")]
    public void Lines_break_where_the_language_allows(string text, string widest, string expected)
    {
        TextLayout layout = new();
        List<TextLine> lines = [];
        // The limit is measured from a sample text set on one endless line, so the cases don't
        // depend on the font's exact widths.
        layout.Read(widest, Font.For("ja"), false);
        layout.Break(float.PositiveInfinity, lines);
        float limit = lines[0].Width;

        layout.Read(text, Font.For("ja"), false);
        // Break replaces what the list held from the measuring.
        layout.Break(limit, lines);

        // A line may end in the spaces or the line break at which it was divided; those are cut
        // off before comparing. "Unbreakable" has no place to break and is cut wherever the width
        // runs out.
        Assert.Equal(expected, string.Join('|', lines.Select(line => Characters(layout, line).TrimEnd())));
        Assert.All(lines, line => Assert.InRange(line.Width, 0, limit + 0.01f));
    }

    [Theory]
    [InlineData("<color=#FF0000>3</color>/5", "[red:3]/5")]
    [InlineData("a<color=red>b<color=#00F>c</color>d</color>e", "a[red:b][blue:c][red:d]e")]
    [InlineData("<color=#FF0000FF>open", "[red:open]")]
    [InlineData("<color=red>a<link=https://b>c</link>d</color>e", "[red:acd]e")]
    [InlineData("<color=none>a</b> 1 < 2 > 0", "<color=none>a</b> 1 < 2 > 0")]
    public void Tags_colour_and_vanish(string text, string expected)
    {
        TextLayout layout = new();
        layout.Read(text, Font.Default, true);
        StringBuilder shown = new();
        // Ink 0 is the text's own colour. A bracket is closed and opened where the ink changes, so
        // the return to red after an inner blue shows as a new bracket.
        int ink = 0;
        foreach (PlacedGlyph glyph in layout.Glyphs)
        {
            if (glyph.Ink != ink)
                shown.Append(ink == 0 ? "" : "]").Append(glyph.Ink == 0 ? "" : layout.ColorOf(glyph.Ink) == new Color(1, 0, 0) ? "[red:" : "[blue:");
            ink = glyph.Ink;
            shown.Append((char)glyph.Glyph.Character);
        }
        // A colour that was not closed lasts to the end of the text, where its bracket still has
        // to be closed.
        Assert.Equal(expected, shown.Append(ink == 0 ? "" : "]").ToString());

        // With tags switched off the same text keeps all its characters, one glyph each.
        layout.Read(text, Font.Default, false);
        Assert.Equal(text.Length, layout.Glyphs.Count);
    }

    [Fact]
    public void Pairs_are_kerned()
    {
        TextLayout layout = new();
        layout.Read("AV", Font.Default, false);
        // The placed advance is the glyph's own plus the kerning, which pulls "AV" together by a
        // little.
        Assert.InRange(layout.Glyphs[0].Advance, layout.Glyphs[0].Glyph.Advance - 0.2f, layout.Glyphs[0].Glyph.Advance - 0.02f);
    }

    [EastAsianFact]
    public void Letters_of_two_faces_are_no_pair()
    {
        TextLayout layout = new();
        layout.Read("V漢", Font.Default, false);
        // Kerning belongs to one face, so the advance before a letter from another must be exactly
        // the glyph's own.
        Assert.Equal(layout.Glyphs[0].Glyph.Advance, layout.Glyphs[0].Advance);
    }

    static string Characters(TextLayout layout, TextLine line)
    {
        StringBuilder characters = new();
        // End is the first glyph after the line. Rune also takes characters that don't fit into
        // one char.
        for (int i = line.First; i < line.End; i++) characters.Append(new Rune(layout.Glyphs[i].Glyph.Character));
        return characters.ToString();
    }
}
