using System.Numerics;
using Engine.UI;

namespace Engine.Templates;

/// <summary>
/// Places a rectangle by a short text: an anchor, then numbers.
/// <code>
/// center X Y WIDTH HEIGHT     also top, bottom, left, right, top-left, top-right, bottom-left, bottom-right
/// stretch [LEFT TOP RIGHT BOTTOM]              all of the parent, less a margin on each side
/// wide-top Y HEIGHT [LEFT RIGHT]               as wide as the parent; also wide-center, wide-bottom
/// tall-left X WIDTH [TOP BOTTOM]               as high as the parent; also tall-center, tall-right
/// </code>
/// X and Y lead from the anchor to the pivot, which is the middle unless the object names another.
/// </summary>
static class RectText
{
    public const string Expected = "a placement like 'center 0 0 200 100', 'stretch', 'wide-top -40 80' or 'tall-left 0 120'";

    public static bool TryApply(string text, UIRect rect)
    {
        int space = text.IndexOf(' ');
        string anchor = space < 0 ? text : text[..space];
        if (ValueText.Numbers(space < 0 ? "" : text[space..]) is not { } n) return false;
        if (anchor == "stretch" && n.Length is 0 or 4)
        {
            if (n.Length == 0) rect.Stretch();
            else rect.Stretch(n[0], n[1], n[2], n[3]);
            return true;
        }
        if (anchor.StartsWith("wide-", StringComparison.Ordinal) && n.Length is 2 or 4)
        {
            float y = Part(anchor[5..], "bottom", "top"), left = n.Length == 4 ? n[2] : 0, right = n.Length == 4 ? n[3] : 0;
            rect.SetAnchors(new(0, y), new(1, y));
            rect.SizeDelta = new(-left - right, n[1]);
            rect.AnchoredPosition = new(left - rect.Pivot.X * (left + right), n[0]);
            return !float.IsNaN(y);
        }
        if (anchor.StartsWith("tall-", StringComparison.Ordinal) && n.Length is 2 or 4)
        {
            float x = Part(anchor[5..], "left", "right"), top = n.Length == 4 ? n[2] : 0, bottom = n.Length == 4 ? n[3] : 0;
            rect.SetAnchors(new(x, 0), new(x, 1));
            rect.SizeDelta = new(n[1], -top - bottom);
            rect.AnchoredPosition = new(n[0], bottom - rect.Pivot.Y * (top + bottom));
            return !float.IsNaN(x);
        }
        if (n.Length != 4 || Anchor(anchor) is not { } at) return false;
        rect.SetAnchors(at, at);
        rect.SizeDelta = new(n[2], n[3]);
        rect.AnchoredPosition = new(n[0], n[1]);
        return true;
    }

    static Vector2? Anchor(string name) => name switch
    {
        "center" => new(0.5f, 0.5f),
        "top" => new(0.5f, 1),
        "bottom" => new(0.5f, 0),
        "left" => new(0, 0.5f),
        "right" => new(1, 0.5f),
        "top-left" => new(0, 1),
        "top-right" => new(1, 1),
        "bottom-left" => new(0, 0),
        "bottom-right" => new(1, 0),
        _ => null,
    };

    static float Part(string name, string low, string high) => name == low ? 0 : name == "center" ? 0.5f : name == high ? 1 : float.NaN;
}
