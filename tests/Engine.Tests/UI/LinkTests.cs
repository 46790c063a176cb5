/*
 * Checks which web page a tap on rich text opens. The test turns a letter of the raw text into a
 * caret and the caret into a pixel, taps there, and reads which page the host was asked for.
 */
using System.Numerics;

namespace Engine.Tests.UI;

public sealed class LinkTests
{
    [Theory]
    [InlineData("See <link=https://a.example/x>here</link> or <link=https://b.example/>there</link>", 'h', "https://a.example/x")]
    [InlineData("See <link=https://a.example/x>here</link> or <link=https://b.example/>there</link>", 't', "https://b.example/")]
    [InlineData("See <link=https://a.example/x>here</link> or <link=https://b.example/>there</link>", 'S', null)]
    [InlineData("See <link=https://a.example/x>here</link> or <link=https://b.example/>there</link>", 'o', null)]
    [InlineData("<link=https://a.example/><color=red>a</color>\nb</link>", 'b', "https://a.example/")]
    [InlineData("<link=file:///bin/sh>a</link>", 'a', null)]
    public void A_touch_opens_the_link_under_it(string text, char touched, string? opened)
    {
        using TestScreen screen = new("""<Object name="text" rect="center 0 0 900 300"><Text size="50"/><HyperLinkOpener/></Object>""");
        Engine.UI.Text label = screen.Get<Engine.UI.Text>("text");
        label.Content = text;
        // The index counts in the raw text, tags included. A letter right after a tag wins: 't'
        // gives the one in ">there", not the one in "https". 'S' follows no tag, so its first
        // place counts.
        int index = text.IndexOf($">{touched}", StringComparison.Ordinal) is >= 0 and int tag ? tag + 1 : text.IndexOf(touched);
        Engine.Text.Caret caret = label.CaretAt(index);
        screen.Tap(screen.At("text") + (caret.Position + new Vector2(4, caret.Height / 2)) * (Screen.Width / 1080f));
        Assert.Equal(opened, screen.Host.OpenedPages.SingleOrDefault()?.AbsoluteUri);
    }
}
