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
            foreach (Column language in languages)
            {
                string text = language.Get(row) as string ?? "";
                content.Unless(row, text.Trim() != "", $"has no text in {language.Name}");
                content.Unless(row, Places(text) == places, $"{language.Name} fills in {Places(text)} and English {places}");
            }
        }
    }

    static string Places(string? text) => string.Join(" ", Place().Matches(text ?? "").Select(match => match.Value).Distinct().Order());

    [GeneratedRegex(@"\{\d[^}]*\}|<[^>]+>")]
    private static partial Regex Place();
}
