using ConfigData;

namespace GamePlay.Manager;

// Packs that each passed chapter unlocks, to be had once.
public sealed partial class ShopManager
{
    public List<int> BoughtChapterPack => GetData().chapterPack;
    public List<int> ShownChapterPack => GetData().chapterPackShown;

    /// <summary>Packs that the lobby will offer by itself. Not saved: later they are found in the store.</summary>
    public List<int> PendingChapterPackPop { get; } = [];

    public static List<ChapterPack.Data> GetChapterPack() =>
        [.. ChapterPack.Keys.Select(static id => ChapterPack.Get(id)!).OrderBy(static pack => pack.ChapterId).ThenBy(static pack => pack.Id)];

    public static bool IsChapterPackUnlock(ChapterPack.Data pack) => pack.ChapterId < ChapterManager.Instance.ChapterId;

    public bool CheckChapterPack(int id) => BoughtChapterPack.Contains(id);

    public bool CheckChapterPackShown(int id) => ShownChapterPack.Contains(id);

    public void BuyChapterPack(ChapterPack.Data pack, bool showReward)
    {
        if (CheckChapterPack(pack.Id)) return;
        BoughtChapterPack.Add(pack.Id);
        Save();
        CommonRewardData goods = MoneyManager.ExchangeRewards(pack.MoneyIds, pack.MoneyNums, pack.StoneIds, pack.StoneNums);
        moneyManager.Give(goods, ItemTransactionPlacement.chapter_pack, areStonesDrawn: false);
        if (showReward) MoneyManager.Tell(goods);
        MessageCenter.Announce(MessageConst.ChapterPackChanged);
    }

    /// <summary>Gives a pack that was paid with real money.</summary>
    public bool OnCheckChapterPack(string productId, bool isRestore)
    {
        if (ChapterPack.Keys.Select(static id => ChapterPack.Get(id)!).FirstOrDefault(pack => pack.ProductId == productId) is not { } bought) return true;
        BuyChapterPack(bought, !isRestore);
        PurchaseManager.Thank(Utils.FormatLanguage(bought.Name!, bought.ChapterId), isRestore);
        return false;
    }

    /// <summary>A chapter was passed: its packs are offered in the lobby.</summary>
    public void EnqueueChapterPackNewUnlock(int passedChapterId)
    {
        foreach (ChapterPack.Data pack in GetChapterPack())
            if (pack.ChapterId == passedChapterId && IsChapterPackUnlock(pack) && !CheckChapterPack(pack.Id) && !CheckChapterPackShown(pack.Id)
                && !PendingChapterPackPop.Contains(pack.Id)) PendingChapterPackPop.Add(pack.Id);
    }

    /// <summary>Of the chapters that were passed before there were packs only the last one's are news. The others lie in the store.</summary>
    void OnNewFunctionUnlock(object[] args)
    {
        if (!((List<EFunction>)args[0]).Contains(EFunction.StoreChapterPack)) return;
        PendingChapterPackPop.Clear();
        EnqueueChapterPackNewUnlock(ChapterManager.Instance.ChapterId - 1);
    }

    /// <summary>The packs to offer now; the later of a chapter's first.</summary>
    public List<ChapterPack.Data> GetChapterPackNewUnlock()
    {
        PendingChapterPackPop.RemoveAll(id => CheckChapterPack(id) || CheckChapterPackShown(id));
        IEnumerable<ChapterPack.Data> latestFirst = PendingChapterPackPop.AsEnumerable().Reverse().Select(ChapterPack.Get).OfType<ChapterPack.Data>();
        return [.. latestFirst.Where(IsChapterPackUnlock).OrderBy(static pack => pack.ChapterId)];
    }

    public void MarkChapterPackShown(int id)
    {
        PendingChapterPackPop.Remove(id);
        if (CheckChapterPackShown(id)) return;
        ShownChapterPack.Add(id);
        Save();
    }

    /// <summary>What may help after a lost battle: the pack after the one that was bought last, else the nearest before it.</summary>
    public ChapterPack.Data? GetChapterPackFailRecommend()
    {
        List<ChapterPack.Data> left = GetChapterPack().FindAll(pack => IsChapterPackUnlock(pack) && !CheckChapterPack(pack.Id));
        if (BoughtChapterPack is not [.., var newest]) return left.FirstOrDefault();
        int last = ChapterPack.Get(newest)?.ChapterId ?? 0;
        return left.Find(pack => pack.ChapterId > last) ?? left.FindLast(pack => pack.ChapterId < last);
    }

    public bool HasChapterPackRed() =>
        FunctionUnlockMgr.Instance.IsUnlock(EFunction.StoreResource)
            && GetChapterPack().Exists(pack => IsChapterPackUnlock(pack) && !CheckChapterPack(pack.Id));

    public void DebugResetChapterPack()
    {
        BoughtChapterPack.Clear();
        ShownChapterPack.Clear();
        PendingChapterPackPop.Clear();
        Save();
        MessageCenter.Announce(MessageConst.ChapterPackChanged);
    }
}
