/*
 * Holds the language table against its English column. For each row, Run first reports the
 * languages without a text as a draft, then compares the places of the remaining ones with the
 * English places, which Places extracts by a pattern.
 */
using System.Text.RegularExpressions;
using ConfigData;

namespace ContentBuilder.Check;

/// <summary>Every text in every language, with the same places to fill in.</summary>
static partial class TextCheck
{
    public static void Run(Content content)
    {
        Column[] languages = [.. Column.Of(typeof(Language.Data)).Where(column => column.Name != nameof(Language.Data.Key))];
        foreach (Language.Data row in content.Rows<Language.Data>())
        {
            string places = Places(row.EN);
            string[] missing = [.. languages.Where(language => string.IsNullOrWhiteSpace(language.Get(row) as string)).Select(static language => language.Name)];
            if (missing.Length > 0) content.ReportDraft(row, $"has no text in {string.Join(", ", missing)}");
            foreach (Column language in languages)
                if (!missing.Contains(language.Name) && Places((string)language.Get(row)!) is { } own && own != places)
                    content.Report(row, $"{language.Name} fills in {own} and English {places}");
        }
    }

    /// <summary>
    /// Sorted and without repeats, so a translation may reorder or repeat its places: "{1} of {0},
    /// {0}" gives "{0} {1}". A format counts, too: {0:0.0} differs from {0}.
    /// </summary>
    static string Places(string? text) => string.Join(" ", Place().Matches(text ?? "").Select(match => match.Value).Distinct().Order());

    [GeneratedRegex(@"\{\d[^}]*\}|<[^>]+>")]
    private static partial Regex Place();
}
