using System.Xml.Linq;
using ConfigData;
using ContentBuilder.Skeletons;
using Engine.Templates;

namespace ContentBuilder.Check;

/// <summary>Everybody's skeleton can do what the game asks of his kind.</summary>
static class FigureCheck
{
    const string Root = "Assets/";

    public static void Run(Content content)
    {
        foreach (Character.Data unit in content.Rows<Character.Data>())
        {
            if (unit.HasSkin || Templates(content, unit.Prefab).ToArray() is not { Length: > 0 } templates) continue;
            if (Find(templates, "data") is not { } skeleton || Path.Combine(content.Folder, "Bundles", skeleton) is var folder && !Directory.Exists(folder))
                continue;
            // Flyers have their middle where others have their feet.
            bool walks = ValueText.Numbers(Find(templates, "offset") ?? "") is [_, > 0];
            if (SkeletonFolder.MovementsIn(folder) is not { } movements) continue;
            foreach (string movement in Needs(unit, walks).Concat(Attacks(content, unit)).Except(movements))
                content.Report(unit, $"{skeleton} has no '{movement}'");
        }
    }

    static IEnumerable<string> Needs(Character.Data unit, bool walks)
    {
        yield return "idle";
        if (walks) yield return "climb";
        if (unit.Race == ERace.Enemy)
        {
            for (int i = 1; i <= unit.RunCount; i++) yield return $"run{i}";
            yield return "die";
            if (unit.HasBornAnim) yield return "born";
        }
        else
        {
            yield return "run";
            yield return "atk";
        }
    }

    /// <summary>The animations that a character's skills play. One whose animation never comes hurts nobody.</summary>
    static IEnumerable<string> Attacks(Content content, Character.Data unit) =>
        from stats in unit.BaseProperty
        from skill in content.Find<CharacterProperty.Data>(stats)?.Skills ?? []
        let movement = content.Find<Skill.Data>(skill)?.Anim
        where !string.IsNullOrEmpty(movement)
        select movement;

    /// <summary>A template, and those that it is made of.</summary>
    static IEnumerable<XElement> Templates(Content content, string? path)
    {
        while (path != null && Markup.Read(Path.Combine(content.Folder, path[Root.Length..])) is { } root)
        {
            yield return root;
            path = root.Attribute("template")?.Value is { } other ? $"{Root}Bundles/{other}.prefab" : null;
        }
    }

    /// <summary>What the character's skeleton or body has for a value: the nearest template counts.</summary>
    static string? Find(XElement[] templates, string attribute) =>
        templates.Descendants().Attributes(attribute)
            .FirstOrDefault(one => attribute != "data" || one.Value.StartsWith("Skeleton/", StringComparison.Ordinal))?.Value;
}
