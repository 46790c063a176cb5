/*
 * Walks through all cells of all tables and looks up what they name, guided by the attributes on
 * the columns. Run hands each value to Check, which tries it against each attribute of its column
 * and reports what is lost; Key first sorts out the numbers that name nothing. A new kind of
 * reference needs its attribute and an arm in Check.
 */
using ConfigData;

namespace ContentBuilder.Check;

/// <summary>Everything that a row names must exist; its class says which column names what.</summary>
static class ReferenceCheck
{
    public static void Run(Content content)
    {
        foreach (ITable table in Tables.All)
            foreach (Column column in Column.Of(table.RowType))
                foreach (Row row in content.Table(table.Name).Values)
                    foreach (object? value in column.Values(row)) Check(content, row, column, value);
        // The file's path is put together from Name here, outside the walk over the attributes.
        foreach (Sound.Data sound in content.Rows<Sound.Data>())
            content.Unless(sound, content.HasAsset("Assets/Bundles/Audio/Sound/" + sound.Name), "there is no such sound file");
    }

    static void Check(Content content, Row row, Column column, object? value)
    {
        foreach (Attribute use in column.Uses<Attribute>())
        {
            // The order of the arms matters. Keys come first, since the second arm ends the matter
            // for whatever isn't text. Key gives null for 0, for negative numbers and for the
            // column's Signs, so these are not looked up. HasClass stands before HasMarker, so a
            // missing class is reported as such and not as a missing marker.
            string? lost = (use, value) switch
            {
                (KeyAttribute key, not null) when Key(value, key) is { } id && content.Find(key.Row, id) == null => $"no {key.Row.DeclaringType!.Name} {id}",
                // All that follow are names, and an empty cell names nothing.
                (_, not string or "") => null,
                (TextKeyAttribute, string text) when content.Find<Language.Data>(text) == null => $"no text {text}",
                (AssetPathAttribute, string path) when !content.HasAsset(path) => $"no {path}",
                (SoundNameAttribute, string name) when content.Find<Sound.Data>(name) == null => $"no row in Sound for {name}",
                (MusicNameAttribute, string name) when !content.HasAsset("Assets/Bundles/Audio/Bgm/" + name) => $"no music {name}",
                (ClassNameAttribute, string name) when !content.HasClass(name) => $"no class {name}",
                (ClassNameAttribute kind, string name) when !content.HasMarker(name, kind.Marker) =>
                    $"no [{kind.Marker.Name[..^nameof(Attribute).Length]}(\"{name}\")] on that class",
                _ => null,
            };
            if (lost != null) content.Report(row, $"{column.Name}: there is {lost}");
        }
    }

    /// <summary>The key in a cell, or null when it stands for none.</summary>
    static object? Key(object value, KeyAttribute use) => value switch
    {
        int id => id > 0 && !use.Signs.Contains(id) ? id : null,
        Int2 pair => pair.x > 0 ? pair.x : null,
        Int3 triple => triple.x > 0 ? triple.x : null,
        Enum member => Convert.ToInt32(member) > 0 ? member : null,
        _ => null,
    };
}
