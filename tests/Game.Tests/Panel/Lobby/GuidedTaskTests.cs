using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class GuidedTaskTests() : PanelWorld(2)
{
    static TaskManager Tasks => TaskManager.Instance;

    /// <summary>Everybody is home before he looks at the tasks: nobody is left to rescue.</summary>
    [Fact]
    public void Whoever_claims_late_gets_through_all_tasks()
    {
        SurvivorManager.Instance.SurvivorUnlock([.. ConfigData.Survivor.Keys]);
        Restart();
        ChapterManager.Instance.ChapterAttemptCount[2] = 1;
        ChapterManager.Instance.ChangeChapter(7);
        int[] tasks = [.. ConfigData.Task.Keys.Where(static id => ConfigData.Task.Get(id)!.Sys == ETaskSystem.Tutorial)];
        foreach (int _ in tasks)
        {
            foreach (ETaskType type in (ETaskType[])[ETaskType.UpgradeEquip, ETaskType.KillEnemy, ETaskType.ArriveChapter, ETaskType.BuyNormalStoneBox, ETaskType.WeaponAllLevel])
                Tasks.DoneTaskType(type, 300);
            Press<UIMain>("goTutorialTask");
            Panels.ClosePanel<UICommonReward>();
        }
        Assert.Equal(tasks[^1] + 1, Tasks.TutorialTaskID);
    }

    [Fact]
    public void One_task_after_the_other_pays_once()
    {
        Assert.False(Part<UIMain>("goTutorialTask").IsOn); // not before chapter 2 was tried
        ChapterManager.Instance.ChapterAttemptCount[2] = 1;
        Tasks.DoneTaskType(ETaskType.KillEnemy, 30); // too early for the second task, which counts from its turn on
        Tasks.DoneTaskType(ETaskType.UpgradeEquip, 1);
        Assert.EndsWith("(1/2)</color>", TextOf<UIMain>("txtTask"));
        Press<UIMain>("goTutorialTask");
        Assert.Equal(0, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold));

        Tasks.DoneTaskType(ETaskType.UpgradeEquip, 2);
        Press<UIMain>("goTutorialTask");
        Press<UIMain>("goTutorialTask");
        Assert.Equal(500, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold));
        Assert.EndsWith("(0/150)</color>", TextOf<UIMain>("txtTask"));

        Tasks.TutorialTaskID = 3000;
        Tasks.DoneTaskType(ETaskType.UpgradeEquip, 1);
        Assert.False(Part<UIMain>("goTutorialTask").IsOn);
        Assert.Empty(Game.Errors);
    }
}
