using System.Diagnostics.CodeAnalysis;
using System.Text;
using Engine;

namespace Quelto.Plimsa.Core.Extensions;

public static class StringExtensions
{
    /// <summary>The beginning of the text that fits into a number of bytes of UTF-8. A letter that is cut in the middle goes.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? TruncateToBytes(this string? text, int maxBytes)
    {
        if (string.IsNullOrEmpty(text) || Encoding.UTF8.GetByteCount(text) <= maxBytes) return text;
        return Encoding.UTF8.GetString(Encoding.UTF8.GetBytes(text).AsSpan(0, maxBytes)).Replace("\uFFFD", "");
    }

    public static void CopyToClipboard(this string text) => App.Clipboard = text;
}
