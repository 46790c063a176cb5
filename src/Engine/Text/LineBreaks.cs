namespace Engine.Text;

/// <summary>
/// Where a line may end: after spaces and hyphens, and between Chinese and Japanese characters, which are written without
/// spaces. Closing marks never begin a line, opening ones never end it. Korean breaks at its spaces.
/// </summary>
static class LineBreaks
{
    const string NeverFirst = "!%),.:;?]}»…’”、。〃々〉》」』】〕〗ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ゛゜ゝゞ・ーヽヾ！％），．：；？］｝～";
    const string NeverLast = "([{«¿¡‘“〈《「『【〔〖（［｛￥＄";

    /// <summary>Letters after which a word often goes on, as after the り of 通り道.</summary>
    const string MayGoOn = "いきぎしじちぢびみりえけげせぜてでべめれおごっ";

    enum Script { Other, Hiragana, Katakana, Chinese, Mark }

    public static bool CanBreak(int before, int after)
    {
        if (after == ' ' || IsOneOf(NeverFirst, after)) return false;
        if (before is ' ' or '\t' or '\u200B') return true;
        if (IsOneOf(NeverLast, before)) return false;
        // A hyphen before a digit is a minus, or part of a number.
        return before is '-' or '–' && after > '9' || NeedsNoSpace(before) || NeedsNoSpace(after);
    }

    /// <summary>
    /// Where a line can break, whether a word most likely ends there, too: after marks, and in Japanese where the script changes,
    /// as particles and endings are written in hiragana.
    /// </summary>
    public static bool EndsWord(int before, int after) => (ScriptOf(before), ScriptOf(after)) switch
    {
        (Script.Mark, _) or (_, Script.Mark) => true,
        (Script.Hiragana, Script.Chinese) => !IsOneOf(MayGoOn, before),
        (Script.Hiragana, Script.Katakana or Script.Other) or (Script.Katakana, Script.Chinese) or (Script.Chinese, Script.Katakana) => true,
        _ => false,
    };

    static Script ScriptOf(int character) => character switch
    {
        ' ' or '-' or '–' or '・' or '\u200B' => Script.Mark,
        >= 0x3000 and < 0x3005 or >= 0x3008 and < 0x3020 or >= 0xFF00 and < 0xFF10 or >= 0xFF1A and < 0xFF21 => Script.Mark,
        >= 0x3040 and < 0x30A0 => Script.Hiragana,
        >= 0x30A0 and < 0x3100 => Script.Katakana,
        _ => NeedsNoSpace(character) ? Script.Chinese : Script.Other,
    };

    /// <summary>Kana, Chinese characters and their punctuation.</summary>
    public static bool NeedsNoSpace(int character) =>
        character is >= 0x2E80 and < 0xA4D0 and not (>= 0x3130 and < 0x3190) or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFA0 or >= 0x20000 and < 0x40000;

    static bool IsOneOf(string marks, int character) => character < 0x10000 && marks.Contains((char)character);
}
