namespace Engine.Text;

/// <summary>
/// Where a line may end: after spaces and hyphens, and between Chinese and Japanese characters, which are written without
/// spaces. Closing marks never begin a line, opening ones never end it. Korean breaks at its spaces.
/// </summary>
static class LineBreaks
{
    const string NeverFirst = "!%),.:;?]}»…’”、。〃々〉》」』】〕〗ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ゛゜ゝゞ・ーヽヾ！％），．：；？］｝～";
    const string NeverLast = "([{«¿¡‘“〈《「『【〔〖（［｛￥＄";

    public static bool CanBreak(int before, int after)
    {
        if (after == ' ' || IsOneOf(NeverFirst, after)) return false;
        if (before is ' ' or '\t' or '\u200B') return true;
        if (IsOneOf(NeverLast, before)) return false;
        return before is '-' or '–' && after > '9' || NeedsNoSpace(before) || NeedsNoSpace(after);
    }

    /// <summary>Kana, Chinese characters and their punctuation.</summary>
    static bool NeedsNoSpace(int character) =>
        character is >= 0x2E80 and < 0xA4D0 and not (>= 0x3130 and < 0x3190) or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFA0 or >= 0x20000 and < 0x40000;

    static bool IsOneOf(string marks, int character) => character < 0x10000 && marks.Contains((char)character);
}
