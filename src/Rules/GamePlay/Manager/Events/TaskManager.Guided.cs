namespace GamePlay.Manager;

// The chain of tasks that leads a new player through the lobby, one at a time.
public sealed partial class TaskManager
{
    /// <summary>The row whose turn it is.</summary>
    public int TutorialTaskID { get => GetData().TutorialTaskId; set => Store(ref GetData().TutorialTaskId, value); }

    /// <summary>Lets a task count from 0 when its turn comes.</summary>
    public void ResetTaskCount(ETaskSystem sys, ETaskType type)
    {
        if (GetTaskData(sys, type) is not { } task) return;
        task.Count = 0;
        Save();
        MessageCenter.Announce(MessageConst.OnTaskDataChanged);
    }

    /// <summary>Some of these tasks ask for what the player has, not for what he does: he may have had it before they came.</summary>
    void CountWhatIsThere()
    {
        // Whoever came along from the first battle isn't in the album.
        CountUpTo(ETaskType.RescueSurvivor, SurvivorManager.Instance.SurvivorClaimDic.Count + (ChapterManager.Instance.ChapterId > 0 ? 1 : 0));
        CountUpTo(ETaskType.ArriveChapter, ChapterManager.Instance.FinishedChapters);
        CountUpTo(ETaskType.DressedStoneCount, StoneManager.Instance.GetDressedStoneIds().Count);
        CountUpTo(ETaskType.WeaponAllLevel, WeaponManager.Instance.GetWeaponAllLevel(true) + EquipManager.PartList.Sum(EquipManager.Instance.GetPartLv));
    }

    void CountUpTo(ETaskType type, int total) =>
        DoneTaskType(ETaskSystem.Tutorial, type, total - (GetTaskData(ETaskSystem.Tutorial, type)?.Count ?? 0));
}
