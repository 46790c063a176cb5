using ConfigData;

namespace GamePlay.Manager;

/// <summary>The survivors that the player has rescued, and their rewards.</summary>
public sealed class SurvivorManager : SingletonMgr<SurvivorManager, SaveSurvivorData>, IBaseMgr
{
    /// <summary>There once rescued, true once the reward is claimed.</summary>
    public Dictionary<int, bool> SurvivorClaimDic => GetData().survivorClaimDic;

    /// <summary>Chapters whose own reward is claimed.</summary>
    public Dictionary<int, bool> ChapterClaimDic => GetData().chapterClaimDic;

    public void Init() => RedDotMgr.Instance.SetCheckFunc(EFunction.Survivor, IsRed);

    /// <summary>0 not rescued, 1 rescued, 2 reward claimed.</summary>
    public int GetSurvivorState(int survivorId) => !SurvivorClaimDic.TryGetValue(survivorId, out bool isClaimed) ? 0 : isClaimed ? 2 : 1;

    public bool IsSurvivorUnlock(int survivorId) => SurvivorClaimDic.ContainsKey(survivorId);

    /// <summary>Notes those that came back from a battle.</summary>
    public void SurvivorUnlock(List<int> survivorList)
    {
        if (survivorList.Count == 0) return;
        foreach (int survivor in survivorList) SurvivorUnlock(survivor, true);
        RedDotMgr.Instance.Refresh(EFunction.Survivor);
    }

    public void SurvivorUnlock(int survivorId, bool noRefreshRed)
    {
        if (Survivor.Get(survivorId) is not { ChapterId: not 0 }) return;
        SurvivorClaimDic.TryAdd(survivorId, false);
        Save();
        if (!noRefreshRed) RedDotMgr.Instance.Refresh(EFunction.Survivor);
    }

    public void SurvivorClaim(int survivorId)
    {
        SurvivorClaimDic[survivorId] = true;
        Save();
        Reward(Survivor.Get(survivorId)!.Rewards);
    }

    public bool GetChapterState(int chapterId) => ChapterClaimDic.GetValueOrDefault(chapterId);

    /// <summary>Takes the reward for having rescued everybody in a chapter.</summary>
    public void ChapterClaim(int chapterId)
    {
        ChapterClaimDic[chapterId] = true;
        Save();
        Reward(PowerManager.GetChapterProperty(chapterId)?.SurvivorRewards ?? []);
    }

    public (int Rescued, int Total) GetChapterUnlockCount(int chapterId)
    {
        List<Survivor.Data> survivors = GetChapterSurvivorList(chapterId);
        return (survivors.Count(survivor => IsSurvivorUnlock(survivor.ID)), survivors.Count);
    }

    public int GetChapterSavedCount(int chapterId) => GetChapterUnlockCount(chapterId).Rescued;

    /// <summary>A reward of this chapter waits.</summary>
    public bool IsChapterRed(int chapterId)
    {
        List<Survivor.Data> survivors = GetChapterSurvivorList(chapterId);
        return survivors.Exists(survivor => GetSurvivorState(survivor.ID) == 1)
            || !GetChapterState(chapterId) && survivors.Count > 0 && survivors.TrueForAll(survivor => GetSurvivorState(survivor.ID) == 2);
    }

    /// <summary>Some reward waits.</summary>
    public bool IsRed()
    {
        if (SurvivorClaimDic.ContainsValue(false)) return true;
        for (int chapter = 1; chapter <= ChapterManager.Instance.ChapterId; chapter++)
            if (!GetChapterState(chapter) && GetChapterUnlockCount(chapter) is { Total: >= 1 } count && count.Rescued >= count.Total) return true;
        return false;
    }

    public void Clear()
    {
        SurvivorClaimDic.Clear();
        ChapterClaimDic.Clear();
        Save();
        RedDotMgr.Instance.Refresh(EFunction.Survivor);
    }

    public static List<Survivor.Data> GetChapterSurvivorList(int chapterId) =>
        [.. Survivor.Keys.Select(id => Survivor.Get(id)!).Where(row => row.ChapterId == chapterId)];

    /// <summary>The one who stands at this point of the map.</summary>
    public static Survivor.Data? GetSurvivor(int chapterId, EDiff diff, int pointId) =>
        GetChapterSurvivorList(chapterId).Find(row => row.Diff == diff && row.PointId == pointId);

    public void Destroy() { }

    static void Reward(Int2[] moneys)
    {
        MoneyManager.Instance.Grant(MoneyManager.ExchangeRewards(moneys), ItemTransactionPlacement.survivor);
        MessageCenter.Announce(MessageConst.SurvivorClaim);
        RedDotMgr.Instance.Refresh(EFunction.Survivor);
    }
}
