/*
 * Writes a number into a text, at once or by counting to it. SetNum stores the format, stops a
 * running count and writes; ChangeNum counts on from the last number in the format that SetNum
 * left. Whole numbers and fractions keep separate last values, so a count starts from what is
 * shown only after a number of its own type.
 */
using System.Globalization;
using Engine.Tweens;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A number that can count to its next value.</summary>
public sealed class UINumText : UIItemBase
{
    Text text = null!;
    string formatStr = "";
    bool formatNum;
    int lastNumInt;
    float lastNumFloat;
    Tween tweener;

    public override void Awake() => text = uiObj!.Get<Text>()!;

    /// <param name="num">The number.</param>
    /// <param name="formatStr">A text with {0} in the number's place; empty for the number alone.</param>
    /// <param name="formatNum">Shortens thousands and more.</param>
    public void SetNum(int num, string formatStr = "", bool formatNum = false)
    {
        (this.formatStr, this.formatNum) = (formatStr, formatNum);
        // A count still running would overwrite the new number at its next step.
        tweener.Kill();
        SetNumText(lastNumInt = num);
    }

    public void SetNum(float num, string formatStr = "", bool formatNum = false)
    {
        (this.formatStr, this.formatNum) = (formatStr, formatNum);
        tweener.Kill();
        SetNumText(lastNumFloat = num);
    }

    public void SetNumText(int num) => Show(formatNum ? FrameUtils.FormatNumber(num) : num.ToString(CultureInfo.InvariantCulture));

    public void SetNumText(float num) => Show(formatNum ? FrameUtils.FormatNumber(num) : num.ToString("0.##", LocalizationManager.Numbers));

    public void ChangeNum(int toNum, float duration)
    {
        tweener.Kill();
        // Each step stores what it shows: a count to 100 that is broken off at 40 lets the next
        // one start at 40.
        tweener = Tween.Count(text, lastNumInt, toNum, duration, num => SetNumText(lastNumInt = num));
    }

    public void ChangeNum(float toNum, float duration)
    {
        tweener.Kill();
        tweener = Tween.Value(text, lastNumFloat, toNum, duration, num => SetNumText(lastNumFloat = num));
    }

    public override void Destroy() => tweener.Kill();

    void Show(string number) => text.Content = formatStr == "" ? number : string.Format(LocalizationManager.Numbers, formatStr, number);
}
