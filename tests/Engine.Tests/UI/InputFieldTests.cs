/*
 * Tests text fields through the input device: characters and keys go into Device, screen.Frame
 * lets the field handle them, and the tests read its text, the focus or the values passed to
 * Ended. Press turns the short notation of the test data into these calls.
 */
using Engine.Input;
using Engine.UI.Controls;

namespace Engine.Tests.UI;

public sealed class InputFieldTests : IDisposable
{
    /// <summary>
    /// The limit of 12 leaves two places after ten digits; the astronaut consists of three code
    /// points and is refused as a whole rather than cut.
    /// </summary>
    readonly TestScreen screen = new("""
        <Object rect="stretch">
          <Object name="field" rect="center 0 0 300 60"><InputField label="#label" placeholder="#hint" limit="12"/>
            <Object key="label" rect="stretch"><Text alignment="Left"/></Object>
            <Object key="hint" rect="stretch"/>
          </Object>
          <Object name="other" rect="center 0 200 300 60"><InputField/></Object>
        </Object>
        """);

    public void Dispose() => screen.Dispose();

    /// <summary>Plain characters are typed; in brackets stand keys, + holds Shift and ^ Control.</summary>
    [Theory]
    [InlineData("writing and going back", "abd[Left]c[Home]X[End]Y[Backspace]", "Xabcd")]
    [InlineData("selecting and writing over it", "abcd[+Left][+Left]x", "abx")]
    [InlineData("a selection goes as a whole", "abcd[Home][+Right][+Right][Delete]", "cd")]
    [InlineData("copy, cut and paste", "ab[^A][^C][End][^V][^V][+Home][^X]c[^V]", "cababab")]
    [InlineData("no more than fits, and no half characters", "0123456789👩‍🚀", "0123456789")]
    [InlineData("what looks like one character is one", "a👩‍🚀[Backspace]é[Left]b", "abé")]
    [InlineData("one line stays one", "a\n\tb\u0001", "a  b")]
    public void Keys_write(string rule, string keys, string expected)
    {
        InputField field = screen.Get<InputField>("field");
        field.Focus();
        // Zero characters around the brackets mark where to split: ab[Left]c becomes ab, [Left]
        // and c.
        foreach (string part in keys.Replace("[", "\0[").Replace("]", "]\0").Split('\0', StringSplitOptions.RemoveEmptyEntries)) Press(part);
        Assert.True(expected == field.Text, $"{rule}: expected {expected}, but was {field.Text}");
    }

    [Fact]
    public void A_held_key_writes_on_but_presses_once()
    {
        for (int i = 0; i < 3; i++) Device.KeyDown(Key.Escape);
        // Without a KeyUp in between, the later KeyDown calls count as repeats.
        Assert.Equal((1, 3), (Device.PressedKeys.Count, Device.TypedKeys.Count));
    }

    [Fact]
    public void Writing_ends_with_Enter_Escape_or_a_touch_elsewhere()
    {
        InputField field = screen.Get<InputField>("field");
        List<string> ended = [];
        field.Ended += ended.Add;
        screen.Tap("field");
        Assert.Same(field, InputField.Focused);
        Device.Type("Ada");
        Device.KeyDown(Key.Enter);
        screen.Frame();
        Assert.False(screen["hint"].IsOn);
        screen.Tap("field");
        Device.Type("Bob");
        screen.Frame();
        // Escape takes back Bob, yet Ended is raised with the restored Ada; a touch elsewhere
        // keeps what was typed.
        Press("[Escape]");
        screen.Tap("field");
        Device.Type("!");
        screen.Tap("other");
        Assert.Same(screen.Get<InputField>("other"), InputField.Focused);
        screen["other"].SetActive(false);
        Assert.Null(InputField.Focused);
        Assert.Equal(["Ada", "Ada", "Ada!"], ended);
    }

    [Fact]
    public void A_listener_that_fails_does_not_end_the_game()
    {
        screen.Get<InputField>("field").Ended = _ => throw new InvalidOperationException("on purpose");
        screen.Tap("field");
        Press("[Enter]");
        screen.Tap("field");
        screen.Tap("other");
        // Enter and the touch elsewhere each end the writing once, so the listener throws twice.
        Assert.Equal(2, Log.Errors);
    }

    void Press(string part)
    {
        if (part[0] != '[')
        {
            Device.Type(part);
            screen.Frame();
            return;
        }
        // [+Left] holds Shift and [^A] holds Control. What remains without the signs must be the
        // name of a Key, or Enum.Parse throws.
        Key held = part[1] switch { '+' => Key.Shift, '^' => Key.Control, _ => Key.None };
        if (held != Key.None) Device.KeyDown(held);
        Device.KeyDown(Enum.Parse<Key>(part.Trim('[', ']', '+', '^')));
        // The frame comes before the release, so that the field handles the key while Shift or
        // Control is still down.
        screen.Frame();
        Device.KeyUp(held);
    }
}
