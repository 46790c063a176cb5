using ConfigData;

namespace GamePlay.Manager;

// The three chests of each chapter, which open with the progress in it.
public sealed partial class ChapterManager
{
    const int ChestCount = 3;

    public Dictionary<int, bool[]> ChapterChestStateDic => GetData().chapterChestStateDic;

    /// <summary>Which chests the player has emptied.</summary>
    public bool[] GetChapterChestState(int chapterId) => ChapterChestStateDic.GetValueOrDefault(chapterId) ?? new bool[ChestCount];

    /// <summary>What is in a chest: kinds of money, and how much of each.</summary>
    public static (int[] Ids, int[] Nums) GetChestReward(int chapterId, int index)
    {
        ChapterChest.Data row = ChapterChest.Get(chapterId)!;
        return index switch
        {
            0 => (row.Reward1Ids, row.Reward1Num),
            1 => (row.Reward2Ids, row.Reward2Num),
            _ => (row.Reward3Ids, row.Reward3Num),
        };
    }

    /// <summary>Empties a chest that is open.</summary>
    public void SetChapterChestState(int chapterId, int index)
    {
        bool[] claimed = GetChapterChestState(chapterId);
        claimed[index] = true;
        ChapterChestStateDic[chapterId] = claimed;
        Save();
        (int[] ids, int[] nums) = GetChestReward(chapterId, index);
        MoneyManager.Instance.Grant(MoneyManager.ExchangeRewards(ids, nums), ItemTransactionPlacement.stage_chest);
        MessageCenter.Announce(MessageConst.ChapterChestClaim);
        RedDotMgr.Instance.Refresh(EFunction.ChapterChest);
    }

    /// <summary>The first chapter with an open chest that is still full, or -1.</summary>
    public int GetChestCanClaimChapter()
    {
        if (!FunctionUnlockMgr.Instance.IsUnlock(EFunction.ChapterChest)) return -1;
        for (int chapter = 1; chapter <= ChapterId; chapter++)
        {
            ChapterChestStateDic.TryGetValue(chapter, out bool[]? claimed);
            int progress = GetChapterPassProgress(chapter);
            for (int i = 0; i < ChestCount; i++)
                if (claimed?[i] != true && progress >= Constants.CHAPTER_CHEST_PROGRESS[i]) return chapter;
        }
        return -1;
    }
}
