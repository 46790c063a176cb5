/*
 * Checks the levels and stages of danger, the chests, and two families of chapters. Run reads
 * levels and stages first, since CheckFamily needs both to work out whether a chapter's danger can
 * climb to the last stage. What the global row says about the number of chapters is compared with
 * the first family only.
 */
using ConfigData;

namespace ContentBuilder.Check;

/// <summary>Chapters, and the danger that rises in them.</summary>
static class ChapterCheck
{
    public static void Run(Content content)
    {
        DangerLv.Data[] levels = InOrder<DangerLv.Data>(content, 1);
        DangerStage.Data[] stages = InOrder<DangerStage.Data>(content, 1);
        foreach (DangerLv.Data level in levels)
        {
            content.Positive(level, level.Time);
            content.Unless(level, level.UpDelta.Length > 0, "without UpDelta the danger can't rise");
        }
        foreach (DangerStage.Data stage in stages)
            foreach (Column column in Column.Of(typeof(DangerStage.Data)).Where(column => column.Type == typeof(float[])))
                content.Unless(stage, column.Values(stage).Count() == EnumData.EEnemyTypes.Length, $"{column.Name} needs a value for each rank of enemies");
        // The count is tested first, so that stages[0] is there to be read.
        if (stages.Length == 4) content.Unless(stages[0], stages[0].Proportion == 0, "the first stage begins at 0");
        else content.ReportTable<DangerStage.Data>("effects and missions count on exactly four stages");

        foreach (ChapterChest.Data chests in content.Rows<ChapterChest.Data>()) content.Unless(chests, chests.Type is 1 or 2, "Type must be 1 or 2");

        foreach (string family in new[] { "Chapter1", "Chapter2" }) CheckFamily(content, family, levels, stages);
    }

    /// <summary>Rows whose keys must run without a gap, as some readers count them up.</summary>
    public static TRow[] InOrder<TRow>(Content content, int first) where TRow : Row
    {
        // As many keys are asked for as there are rows. With the keys 1, 2 and 4 it looks for 1, 2
        // and 3, and misses 3. The rows come back in the order of the table and are not sorted
        // here.
        TRow[] rows = [.. content.Rows<TRow>()];
        for (int i = 0; i < rows.Length; i++) content.Require<TRow>(first + i, "the keys must run without a gap");
        return rows;
    }

    static void CheckFamily(Content content, string family, DangerLv.Data[] levels, DangerStage.Data[] stages)
    {
        IReadOnlyDictionary<object, Row> chapters = content.Table(family);
        foreach (ChapterTemplate.Data chapter in chapters.Values)
        {
            content.Positive(chapter, chapter.EnemyInitLv);
            content.Positive(chapter, chapter.EnemyMaxLv);
            content.Positive(chapter, chapter.EnemyAtkDelta);
            // Keeps the division from a zero and stages[^1] from an empty array.
            if (levels.Length > 0 && stages.Length > 0 && chapter.EnemyMaxLv > 0)
            {
                // The least that the danger can reach: the starting share plus the smallest rise
                // of each level but the last. From 10 of 100 with smallest rises of 0.2 and 0.3 it
                // gets to 0.6, too little for a last stage at 0.7. An empty UpDelta counts as 0
                // instead of making Min throw.
                float highest = chapter.EnemyInitLv / (float)chapter.EnemyMaxLv + levels.SkipLast(1).Sum(level => level.UpDelta.DefaultIfEmpty().Min());
                content.Unless(chapter, highest >= stages[^1].Proportion, "its danger may never reach the last stage");
            }
            // Where no chapter has the id before, 0 are rescued, so a first chapter may ask for
            // none.
            int rescued = (chapters.GetValueOrDefault(chapter.Id - 1) as ChapterTemplate.Data)?.NormalDiffSurvivors.Length ?? 0;
            content.Unless(chapter, Math.Max(chapter.UnlockSurvivorNum, chapter.UnlockSurvivorNum2) <= rescued,
                "it asks for more survivors than the chapter before has");
        }
        if (family != "Chapter1" || content.Find<Global.Data>(0) is not { } global) return;
        IReadOnlyDictionary<object, Row> hitPoints = content.Table(nameof(dif1));
        for (int id = 1; id <= global.ChapterMax; id++)
        {
            content.Unless(global, chapters.ContainsKey(id), $"ChapterMax counts a chapter {id} that doesn't exist");
            content.Require<ChapterChest.Data>(id, "each chapter has its chests");
            content.Unless(global, hitPoints.ContainsKey(id), $"ChapterMax counts a chapter {id} without a row in {nameof(dif1)}, which says how much its enemies stand");
        }
        // Looks just one past the end: with a ChapterMax of 5, a chapter 6 is reported.
        content.Unless(global, !chapters.ContainsKey(global.ChapterMax + 1), "ChapterMax keeps the last chapters shut");
    }
}
