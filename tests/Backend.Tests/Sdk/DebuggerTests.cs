/*
 * Checks how debugger pages are found, built and kept readable when one of them throws, and how
 * keys are masked for display. FailingPage is listed among the real pages without being registered
 * here, and a Screen built around it collects its widgets.
 */
using Engine;
using Quelto.Plimsa.Debugger;
using Quelto.ZIF.ContextSDK;
using Screen = Quelto.Plimsa.Debugger.Screen;

namespace Backend.Tests.Sdk;

public sealed class DebuggerTests
{
    /// <summary>
    /// Order index 0 and the title put it first in the list, where the test picks it by position.
    /// </summary>
    public sealed class FailingPage : CustomDebugger
    {
        public override bool ReSetupScreenOnShown => true;
        public override string GetTitle() => "AAA";
        public override int GetOrderIndex() => 0;

        /// <summary>
        /// The exception comes after the last widget, so the test can tell whether the widgets
        /// before it survive.
        /// </summary>
        public override void SetupScreen(Screen screen)
        {
            screen.OpenFoldout("inner", false);
            screen.Label("folded");
            screen.CloseFoldout();
            screen.Label("free");
            throw new InvalidOperationException("broken page");
        }
    }

    [Fact]
    public void Pages_are_found_and_one_that_fails_shows_what_it_had()
    {
        using SdkWorld world = new();
        Assert.Equal(["AAA", "ContextSDK Debugger", "ZIF Debugger", "Analytics"], DebugCustomUtility.Pages.Select(page => page.GetTitle()));
        Screen screen = new(DebugCustomUtility.Pages[0]);
        // The page asks to be set up anew on each showing, so a second Prepare must still leave
        // three widgets, not six.
        screen.Prepare();
        screen.Prepare();
        // Each widget is paired with the foldout it lies in: "folded" is inside "inner", and
        // "free" follows the closing and has none.
        Assert.Equal([("inner", null), ("folded", "inner"), ("free", null)], screen.Widgets.Select(widget => (widget.Label, widget.Section?.Label)));
        Assert.All(world.Logged(LogLevel.Error), line => Assert.Contains("broken page", line));
    }

    /// <summary>
    /// Up to four characters are hidden entirely; from five on the last four stay readable.
    /// </summary>
    [Theory]
    [InlineData("", ""), InlineData("abcd", "****"), InlineData("abcde", "*bcde")]
    public void Only_the_end_of_a_key_is_shown(string key, string expected) => Assert.Equal(expected, ZifContextSDKDebuggerScreen.Mask(key));
}
