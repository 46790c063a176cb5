/*
 * Turns a call record into a line of coloured texts, with a second line beneath for an error. The
 * constructor creates the parts once, and Show then changes only contents, colours, height and
 * visibility, so ProfilerOverlay can give the same row another record each frame. The overlay also
 * uses AddColumns and Write for its header and title, which keeps the header's columns in line
 * with those of the rows.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.UI;

namespace Quelto.Norvek.Profiling;

/// <summary>One call in the profiler's list.</summary>
sealed class ProfilerRow
{
    public const int Height = 24, Padding = 4;
    const int LongestQuickMs = 500, LetterSize = 14;

    static readonly string Indent = new(' ', 9);
    /// <summary>
    /// In the order of the texts from Describe and of the overlay's header; all three must change
    /// together. The columns begin at 4, 44, 244, 304 and 364.
    /// </summary>
    static readonly int[] Widths = [40, 200, 60, 60, 100];
    static readonly Color Even = new(0.22f, 0.22f, 0.22f, 0.5f), Odd = new(0.12f, 0.12f, 0.12f, 0.5f);
    static readonly Color Pending = new(0, 1, 1), Failed = new(1, 0, 0), Quick = new(0, 1, 0), Slow = new(1, 0.92156863f, 0.015686275f);

    readonly UIRect rect;
    readonly Image background;
    readonly Text[] columns;
    readonly Text error;

    public ProfilerRow(SceneObject list)
    {
        rect = ProfilerOverlay.Place(new("row", list), Vector2.UnitY, Vector2.Zero, new(list.Rect!.Width, Height));
        background = ProfilerOverlay.Paint(rect, Odd);
        // The array of nulls only supplies the right length; AddColumns turns each null into an
        // empty text.
        columns = AddColumns(rect, new string[Widths.Length], Color.White);
        error = Write(ProfilerOverlay.Place(new("error", rect.Owner), Vector2.UnitY, new(0, -Height), new(rect.Width, Height)), "", Failed);
    }

    public void Show(CallRecord? record, bool isEven)
    {
        rect.Owner.SetActive(record != null);
        if (record == null) return;
        (string[] texts, Color color) = Describe(record);
        background.Color = isEven ? Even : Odd;
        for (int i = 0; i < columns.Length; i++) (columns[i].Content, columns[i].Color) = (texts[i], color);
        error.Content = string.IsNullOrEmpty(record.ErrorMessage) ? "" : Indent + record.ErrorMessage;
        error.Color = color;
        // An error doubles the height from 24 to 48, because its text hangs one row height below
        // the top.
        rect.Height = error.Content.Length > 0 ? 2 * Height : Height;
    }

    /// <summary>The texts of the columns, and the colour in which they stand.</summary>
    internal static (string[] Texts, Color Color) Describe(CallRecord record)
    {
        // The fraction is cut off, so 500.9 ms counts as 500 and is still quick, while 501 is
        // slow.
        int milliseconds = (int)record.ElapsedTime.TotalMilliseconds;
        bool isPending = record.State == CallState.Pending, isGood = record.Status == CallStatus.Success;
        return
        (
            [
                record.Id.ToString(CultureInfo.InvariantCulture), record.ShortMethodName, isPending ? "..." : isGood ? "OK" : "ERR",
                isPending ? "-" : $"{milliseconds}ms", $"{Size(record.RequestBytes)} / {Size(record.ResponseBytes)}",
            ],
            isPending ? Pending : !isGood ? Failed : milliseconds <= LongestQuickMs ? Quick : Slow
        );
    }

    internal static Text[] AddColumns(UIRect row, string[] texts, Color color)
    {
        Text[] columns = new Text[Widths.Length];
        // The width of the current column is added before the index moves on. The texts must be at
        // least as many as the widths.
        for (int i = 0, x = Padding; i < columns.Length; x += Widths[i++])
            columns[i] = Write(ProfilerOverlay.Place(new("column", row.Owner), Vector2.UnitY, new(x, 0), new(Widths[i], Height)), texts[i] ?? "", color);
        return columns;
    }

    internal static Text Write(UIRect rect, string content, Color color)
    {
        Text text = rect.Owner.Add<Text>();
        (text.Content, text.Size, text.Color, text.Alignment, text.Wrap, text.Markup) = (content, LetterSize, color, Alignment.Left, false, false);
        return text;
    }

    /// <summary>
    /// 1023 gives "1023 B" and 1536 gives "1.5 KB"; KB is the largest unit, so two megabytes read
    /// "2048.0 KB".
    /// </summary>
    static string Size(long bytes) => bytes switch
    {
        0 => "-",
        < 1024 => $"{bytes} B",
        _ => (bytes / 1024f).ToString("F1", CultureInfo.InvariantCulture) + " KB",
    };
}
