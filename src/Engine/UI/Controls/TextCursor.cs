using System.Numerics;
using Engine.Drawing;
using Engine.Text;

namespace Engine.UI.Controls;

/// <summary>Draws the caret and the selection over the text of a field.</summary>
sealed class TextCursor : Graphic
{
    const float Width = 4;

    static readonly Color Selection = new(0x3F / 255f, 0xA2 / 255f, 0xF7 / 255f, 0.5f);

    double movedAt;

    public InputField? Field { get; set; }

    /// <summary>The caret shows half of the time, and always just after it has moved.</summary>
    public void Restart() => movedAt = Time.Elapsed;

    protected override void OnCreated() => Raycast = false;

    protected internal override void DrawShape(DrawList list, in Matrix3x2 toWorld, float alpha)
    {
        if (Field == null || InputField.Focused != Field || Field.Label is not { } label) return;
        Caret start = label.CaretAt(Field.Edit.Start), end = label.CaretAt(Field.Edit.End);
        Vector2 low = start.Position, high = end.Position + new Vector2(0, end.Height);
        if (high.X > low.X) list.Stretch(Sprite.White, toWorld, low, high, Tint(Selection, alpha));
        if ((Time.Elapsed - movedAt) % 1 >= 0.5) return;
        Caret caret = label.CaretAt(Field.Edit.Caret);
        Vector2 middle = caret.Position, half = new(Width / 2, 0);
        list.Stretch(Sprite.White, toWorld, middle - half, middle + half + new Vector2(0, caret.Height), Tint(label.Color, alpha));
    }
}
