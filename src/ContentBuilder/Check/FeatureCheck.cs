using ConfigData;
using GamePlay.Manager;
using Task = ConfigData.Task;

namespace ContentBuilder.Check;

/// <summary>What opens when, and the tasks, passes and events that keep players coming.</summary>
static class FeatureCheck
{
    /// <summary>Not a leap year: what begins on a day that it lacks wouldn't come.</summary>
    const int PlainYear = 2001;

    public static void Run(Content content)
    {
        CheckFeatures(content);
        CheckFestivals(content);
        CheckTasks(content);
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
        foreach (var pass in content.Rows<PassPoint.Data>().GroupBy(point => point.Type))
            content.Unless(pass.First(), pass.Select((point, index) => point.Sort == index + 1).All(right => right),
                "Sort must count the points of a pass from 1");
    }
}
