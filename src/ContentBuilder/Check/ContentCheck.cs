using Engine.Templates;

namespace ContentBuilder.Check;

/// <summary>
/// Checks the tables and buildings of a content folder: that what they name exists, and that no value silently ruins a row. To add a
/// check, write a method that walks the rows it cares about and reports what is wrong, and enter it below.
/// </summary>
public static class ContentCheck
{
    static readonly Action<Content>[] Checks =
    [
        ReferenceCheck.Run,
        ParameterCheck.Run,
        TextCheck.Run,
        LabelCheck.Run,
        ListCheck.Run,
        GlobalCheck.Run,
        AttackCheck.Run,
        TalentCheck.Run,
        UnitCheck.Run,
        FigureCheck.Run,
        CardCheck.Run,
        CardNumberCheck.Run,
        MapCheck.Run,
        SceneCheck.Run,
        ChapterCheck.Run,
        ProgressCheck.Run,
        FeatureCheck.Run,
        StoreCheck.Run,
        NeedCheck.Run,
        SettingsCheck.Run,
    ];

    public static IReadOnlyList<TemplateProblem> Run(string assets) => Run(new Content(assets));

    public static IReadOnlyList<TemplateProblem> Run(Content content)
    {
        if (!content.IsReadable) return content.Problems;
        foreach (Action<Content> check in Checks) check(content);
        return content.Problems;
    }
}
