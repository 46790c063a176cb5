using ConfigData;
using GamePlay.Manager;
using Task = ConfigData.Task;

namespace ContentBuilder.Check;

/// <summary>What opens when, and the tasks, passes and events that keep players coming.</summary>
static class FeatureCheck
{
    /// <summary>The year in which dates are tried, which is no leap year: what begins on a day that it lacks wouldn't come.</summary>
    const int PlainYear = 2001;

    public static void Run(Content content)
    {
        CheckFeatures(content);
        CheckFestivals(content);
        CheckTasks(content);
        CheckPasses(content);
    }

    static void CheckFeatures(Content content)
    {
        foreach (EFunction feature in new[] { EFunction.Pet, EFunction.LevelPassPower, EFunction.PetLottery, EFunction.PetLotteryPass })
            content.Require<FunctionUnlock.Data>(feature, "the start-up changes it without asking");
        foreach (FunctionUnlock.Data feature in content.Rows<FunctionUnlock.Data>())
        {
            CheckCondition(content, feature, feature.ShowParam, feature.ShowParamArgs);
            CheckCondition(content, feature, feature.Param1, feature.ParamArgs1);
            CheckCondition(content, feature, feature.Param2, feature.ParamArgs2);
            if (feature.HasUnlock)
                content.Unless(feature, feature is { Name: not null, UnlockIcon: not null, UnlockScaleStart: > 0, UnlockScaleFinish: > 0, UnlockFlyTo: > 0 },
                    "its popup needs Name, UnlockIcon, both scales and UnlockFlyTo");
        }
        foreach (var feature in content.Rows<LimitedTimeActivity.Data>().GroupBy(row => row.FuncType))
        {
            content.Unless(feature.Last(), feature.Count() == 1, "its feature has another row already");
            foreach (LimitedTimeActivity.Data activity in feature) content.Positive(activity, activity.OpenDays + activity.Interval);
        }
    }

    static void CheckFestivals(Content content)
    {
        foreach (FestivalActivity.Data festival in content.Rows<FestivalActivity.Data>())
        {
            foreach (string? time in new[] { festival.StartTime, festival.EndTime })
                content.Unless(festival, FestivalActivityManager.TryParse(time, PlainYear, out _), $"'{time}' is no date and time");
            string decorations = $"Assets/Bundles/Prefabs/MapActivity/{festival.Dir}";
            content.Unless(festival, content.HasAsset(decorations), $"Dir: there is no {decorations}");
        }
    }

    static void CheckCondition(Content content, Row feature, EParamType condition, int[] arguments) =>
        content.Unless(feature, arguments.Length > 0 || condition is not (EParamType.GuideFinish or EParamType.Chapter or EParamType.PlayerLv),
            $"{condition} lacks its argument");

    static void CheckTasks(Content content)
    {
        foreach (var stages in content.Rows<Task.Data>().GroupBy(task => (task.Sys, task.Type)))
            content.Unless(stages.First(), stages.Select(task => task.Stage).SequenceEqual(Enumerable.Range(1, stages.Count())),
                "the stages of a kind must rise from 1 without a gap");
        foreach (Task.Data task in content.Rows<Task.Data>().Where(task => task.ReCount))
            content.Unless(task, task.Type is not (ETaskType.ArriveChapter or ETaskType.DressedStoneCount or ETaskType.WeaponAllLevel),
                "ReCount would lose what was reached before");
        int first = new SaveTaskData().TutorialTaskId, guided = content.Rows<Task.Data>().Count(task => task.Sys == ETaskSystem.Tutorial);
        for (int i = 0; i < guided; i++) content.Require<Task.Data>(first + i, "whoever has done a guided task gets the one with the next number");
    }

    /// <summary>The screen doesn't open at a row in which a pass has no step.</summary>
    static void CheckPasses(Content content)
    {
        ILookup<int, PassPoint.Data> steps = content.Rows<PassPoint.Data>().ToLookup(step => step.Type);
        foreach (var pass in steps)
        {
            content.Unless(pass.First(), pass.Select((step, index) => step.Sort == index + 1).All(right => right), "Sort must count the points of a pass from 1");
            foreach ((PassPoint.Data last, PassPoint.Data step) in pass.Zip(pass.Skip(1)))
                content.Unless(step, step.Point >= last.Point, "Point may not fall: whoever reaches a step is paid all before it");
        }
        foreach (IReadOnlyList<int> track in Tracks(content))
            foreach (PassPoint.Data step in track.SelectMany(pass => steps[pass]))
                foreach (int pass in track)
                    content.Unless(step, steps[pass].Any(other => (other.Id, other.Point) == (step.Id, step.Point)), $"pass {pass} is on the same track and lacks this step");
    }

    /// <summary>The passes that are shown side by side. Festivals may share theirs.</summary>
    static IEnumerable<IReadOnlyList<int>> Tracks(Content content) =>
    [
        LevelPassManager.ChapterPasses, LevelPassManager.PlayerPasses, LevelPassManager.PowerPasses, LevelPassManager.MatchPasses,
        DiceGameManager.LEVEL_PASS_IDS, PetManager.LEVEL_PASS_IDS,
        .. content.Rows<FestivalActivity.Data>().Select(festival => festival.PassIds).DistinctBy(passes => passes.FirstOrDefault()),
    ];
}
