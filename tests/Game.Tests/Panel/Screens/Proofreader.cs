using System.Text.RegularExpressions;
using ConfigData;
using Engine.UI;
using Engine.UI.Controls;
using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>Looks over screens as they stand, and lists what a player would find ugly. All lengths are pixels of the logical screen.</summary>
sealed partial class Proofreader
{
    const float SmallestLetters = 24;

    /// <summary>Smaller, a text looks lost in its place.</summary>
    const float MostShrunk = 0.75f;

    /// <summary>So much of the higher one two pictures have in common that stand side by side.</summary>
    const float SameHeight = 0.7f;

    /// <summary>What the eye forgives.</summary>
    const float Slack = 2;

    /// <summary>A letter without the room above and below it, as a part of its size.</summary>
    const float Ink = 0.72f;

    /// <summary>Groups are parts of a screen with a class of their own, such as the keys and the boss's life.</summary>
    readonly List<(SceneObject Owner, Box Area)> texts = [], buttons = [], groups = [];

    /// <summary>As far as they show.</summary>
    readonly List<(SceneObject Owner, Box Area)> pictures = [];
    readonly List<string> faults = [];
    readonly SceneObject canvas = UIRoot.Instance.transCanvas.Owner;
    readonly Matrix3x2 toCanvas;

    /// <summary>What shows of the canvas, and what the window has beside it.</summary>
    readonly Box screen, window;

    Proofreader()
    {
        Matrix3x2.Invert(canvas.ToWorld, out toCanvas);
        screen = BoxOf(canvas);
        Vector2 half = screen.Max * Screen.Window / Screen.Size;
        window = new(-half, half);
    }

    /// <summary>People call themselves what they like, also something that looks like a key.</summary>
    static bool IsNickname(Text text) =>
        text.Content == AccountManager.Instance.UserName
            || text.Owner.Name == "txtName" && UIManager.Instance.IsPanelOpen<UIPvpRank>() | UIManager.Instance.IsPanelOpen<UIPvpMatching>();

    /// <summary>In the list of languages each name looks as whoever speaks that one writes it.</summary>
    static bool IsInOwnLetters(Text text) =>
        text.ShownFont == LocalizationManager.FontOf(LocalizationManager.CurrentLanguageType) || UIManager.Instance.IsPanelOpen<UILanguagePanel>();

    public static List<string> Read(IEnumerable<SceneObject> panels)
    {
        Proofreader reader = new();
        foreach (SceneObject panel in panels) reader.Look(panel, 1, reader.screen);
        reader.Compare();
        return reader.faults;
    }

    void Look(SceneObject thing, float alpha, Box clip)
    {
        if (!thing.IsActive || thing.Rect == null) return;
        // A find slides in from beside the screen, whenever the hero comes by one.
        if (thing is { Name: "goBagTip", Rect.AnchoredPosition.X: > 0 }) return;
        if (thing.Get<CanvasGroup>() is { } group) alpha = group.IgnoreParentGroups ? group.Alpha : alpha * group.Alpha;
        if (alpha < 0.1f) return;
        if (thing.Get<Bleed>() != null) clip = window;
        if (thing.Get<Mask>() != null) clip = clip.Both(BoxOf(thing));
        if (thing.Get<Text>() is { Enabled: true, Color.A: > 0.1f } text && !string.IsNullOrWhiteSpace(text.Content)) LookAt(text, clip);
        if (thing.Get<Image>() is { Enabled: true, Color.A: > 0.1f } picture) LookAtPicture(picture, alpha, clip);
        if (BoxOf(thing) is var box && box.Area < screen.Area / 3)
        {
            if (thing.Get<Button>() is { Enabled: true }) LookAtButton(thing, box, clip);
            else if (thing.Get<ReferenceCollector>() != null && thing.Parent!.Get<UIItemGroup>() == null) groups.Add((thing, box));
        }
        foreach (SceneObject child in thing.Children) Look(child, alpha, clip);
    }

    bool IsInList(Box clip) => clip != screen && clip != window;

    void LookAtPicture(Image picture, float alpha, Box clip)
    {
        Box box = BoxOf(picture.Owner).Both(clip);
        // A plain colour over the whole screen covers the window, and what turns has no sides.
        if (alpha * picture.Color.A < 0.1f || picture.Sprite == null && box.Holds(screen) || picture.Owner.Get<SelfRotate>() != null) return;
        if (box.Max.Y > box.Min.Y) pictures.Add((picture.Owner, box));
    }

    void LookAtButton(SceneObject button, Box box, Box clip)
    {
        // In a list that scrolls, some may lie outside.
        if (IsInList(clip) && !clip.Holds(box)) return;
        if (!clip.Holds(box)) Report(button, "off screen");
        buttons.Add((button, box));
    }

    void LookAt(Text text, Box clip)
    {
        SceneObject owner = text.Owner;
        UIRect rect = owner.Rect!;
        float size = text.ShownSize, lineHeight = text.CaretAt(0).Height;
        Vector2 taken = text.Measure(text.Wrap ? rect.Width * text.Size / size : float.PositiveInfinity) * size / text.Size;
        taken.Y -= lineHeight - size;
        if (text.Ellipsis && IsNickname(text)) taken.X = MathF.Min(taken.X, rect.Width);
        float scale = new Vector2(owner.ToWorld.M21, owner.ToWorld.M22).Length() * toCanvas.M22;

        if (taken.X > rect.Width + Slack) Report(owner, $"{taken.X:F0} wide in {rect.Width:F0}");
        else if (taken.Y > rect.Height + Slack) Report(owner, $"{taken.Y:F0} high in {rect.Height:F0}");
        if (text.Wrap && CutWord(text) is { } word) Report(owner, $"'{word}' doesn't fit a line");
        if (EndsAlone(text)) Report(owner, "a letter alone on its line");
        if (!IsInOwnLetters(text)) Report(owner, $"letters as in {text.ShownFont.Language}");
        if (size * scale < SmallestLetters - 0.1f) Report(owner, $"letters of {size * scale:F0}");
        if (size < text.Size * MostShrunk) Report(owner, $"shrunk from {text.Size} to {size}");
        if (owner.Get<LocalizedText>()?.key is { Length: > 0 } key && !Language.Exist(key) || RawKey().IsMatch(text.Content) && !IsNickname(text))
            Report(owner, "a key, not a text");
        if (text.Content.Contains("{0}") || text.Content.Contains("{1}")) Report(owner, "a placeholder");

        Vector2 middle = new((int)text.Alignment % 3 / 2f, 1 - (int)text.Alignment / 3 / 2f);
        Vector2 ink = taken with { Y = taken.Y - size * (1 - Ink) }, corner = rect.Min + (rect.Size - taken) * middle + new Vector2(0, size * (1 - Ink) / 2);
        Box box = Box.Around(corner, corner + ink, owner.ToWorld * toCanvas);
        if (IsInList(clip) && !clip.Holds(box)) return;
        if (!clip.Holds(box)) Report(owner, "off screen");
        if (Ground(owner) is { } ground && ground.Holds(box.Middle) && !ground.Holds(box)) Report(owner, "over the edge of its ground");
        texts.Add((owner, box));
    }

    /// <summary>A word that is longer than a line, and so broken anywhere.</summary>
    static string? CutWord(Text text)
    {
        if (!text.Content.Any(char.IsAsciiLetter) && !text.Content.Any(static letter => letter is >= 'А' and <= 'я')) return null;
        foreach (string word in Tag().Replace(text.Content, "").Split([' ', '\n', '-', '/', '\u00A0']))
            if (Ruler.WidthOf(word, text) > text.Owner.Rect!.Width + Slack) return word;
        return null;
    }

    /// <summary>Chinese and Japanese may break anywhere, but the last letter of a text looks lost on a line of its own.</summary>
    static bool EndsAlone(Text text)
    {
        string content = text.Content;
        return content.Length > 2 && content[^1] > '\u2FFF' && content[^2] != '\n' && text.CaretAt(content.Length - 1).Position.Y < text.CaretAt(content.Length - 2).Position.Y - 1;
    }

    /// <summary>The picture that a text stands on.</summary>
    Box? Ground(SceneObject owner)
    {
        for (SceneObject? above = owner.Parent; above?.Rect != null && above != canvas; above = above.Parent)
            if (above.Get<Image>() is { Enabled: true, Color.A: > 0.1f }) return BoxOf(above);
        return null;
    }

    void Compare()
    {
        foreach ((SceneObject picture, Box area) in pictures)
        {
            if (area.Min.X > screen.Min.X + Slack || area.Max.X < screen.Max.X - Slack) continue;
            bool toLeft = pictures.Exists(other => other.Area.Min.X <= window.Min.X + Slack && other.Area.Max.X >= area.Min.X - Slack && AreSideBySide(area, other.Area));
            bool toRight = pictures.Exists(other => other.Area.Max.X >= window.Max.X - Slack && other.Area.Min.X <= area.Max.X + Slack && AreSideBySide(area, other.Area));
            if (!toLeft || !toRight) Report(picture, "ends before the window does");
        }
        for (int i = 0; i < texts.Count; i++)
        {
            for (int j = 0; j < i; j++)
                if (texts[i].Area.Overlaps(texts[j].Area)) Report(texts[i].Owner, $"over '{texts[j].Owner.Get<Text>()!.Content}'");
            foreach ((SceneObject button, Box area) in buttons)
                if (!texts[i].Owner.IsBelow(button) && area.Crosses(texts[i].Area)) Report(texts[i].Owner, $"over {button.Name}");
        }
        for (int i = 0; i < buttons.Count; i++)
            for (int j = 0; j < i; j++)
                if (!buttons[i].Owner.IsBelow(buttons[j].Owner) && buttons[i].Area.Crosses(buttons[j].Area)) Report(buttons[i].Owner, $"over {buttons[j].Owner.Name}");
        for (int i = 0; i < groups.Count; i++)
            for (int j = 0; j < i; j++)
                if (groups[i].Owner.Parent == groups[j].Owner.Parent && groups[i].Area.Crosses(groups[j].Area)) Report(groups[i].Owner, $"over {groups[j].Owner.Name}");
    }

    static bool AreSideBySide(Box one, Box other) =>
        MathF.Min(one.Max.Y, other.Max.Y) - MathF.Max(one.Min.Y, other.Min.Y) > MathF.Max(one.Max.Y - one.Min.Y, other.Max.Y - other.Min.Y) * SameHeight;

    void Report(SceneObject thing, string fault)
    {
        string path = thing.Name;
        for (SceneObject? above = thing.Parent; above != null && above != canvas && above.Parent != canvas; above = above.Parent) path = $"{above.Name}/{path}";
        faults.Add($"{path}{(thing.Get<Text>() is { } text ? $" \"{text.Content.ReplaceLineEndings("|")}\"" : "")}: {fault}");
    }

    Box BoxOf(SceneObject thing) => Box.Around(thing.Rect!.Min, thing.Rect.Max, thing.ToWorld * toCanvas);

    [GeneratedRegex("^[A-Za-z]+[a-z][A-Z0-9][A-Za-z0-9_]*$")]
    private static partial Regex RawKey();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag();

    readonly record struct Box(Vector2 Min, Vector2 Max)
    {
        public float Area => (Max.X - Min.X) * (Max.Y - Min.Y);
        public Vector2 Middle => (Min + Max) / 2;

        public static Box Around(Vector2 min, Vector2 max, Matrix3x2 place)
        {
            Vector2 a = Vector2.Transform(min, place), b = Vector2.Transform(max, place);
            return new(Vector2.Min(a, b), Vector2.Max(a, b));
        }

        public Box Both(Box other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));
        public bool Holds(Vector2 point) => point.X >= Min.X && point.Y >= Min.Y && point.X <= Max.X && point.Y <= Max.Y;
        public bool Holds(Box other) => other.Min.X >= Min.X - Slack && other.Min.Y >= Min.Y - Slack && other.Max.X <= Max.X + Slack && other.Max.Y <= Max.Y + Slack;
        public bool Overlaps(Box other) => Both(other) is var both && both.Max.X - both.Min.X > Slack && both.Max.Y - both.Min.Y > Slack;

        /// <summary>They overlap, and neither lies wholly on the other.</summary>
        public bool Crosses(Box other) => Overlaps(other) && !Holds(other) && !other.Holds(this);
    }
}
