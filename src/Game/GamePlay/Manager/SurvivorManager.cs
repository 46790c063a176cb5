using ConfigData;

namespace GamePlay.Manager;

/// <summary>Rescued survivors and their rewards.</summary>
public sealed class SurvivorManager : SingletonMgr<SurvivorManager, SaveSurvivorData>, IBaseMgr
{
    public Dictionary<int, bool> SurvivorClaimDic => GetData().survivorClaimDic;
    public Dictionary<int, bool> ChapterClaimDic => GetData().chapterClaimDic;

    public void Init() { }
    public int GetSurvivorState(int survivorId) => 0;
    public bool IsSurvivorUnlock(int survivorId) => SurvivorClaimDic.ContainsKey(survivorId);
    public void SurvivorUnlock(List<int> survivorList) { }
    public void SurvivorUnlock(int survivorId, bool noRefreshRed) { }
    public void SurvivorClaim(int survivorId) { }
    public bool GetChapterState(int chapterId) => ChapterClaimDic.GetValueOrDefault(chapterId);
    public void ChapterClaim(int chapterId) { }
    public (int Rescued, int Total) GetChapterUnlockCount(int chapterId) => default;
    public int GetChapterSavedCount(int chapterId) => 0;
    public bool IsChapterRed(int chapterId) => false;
    public bool IsRed() => false;
    public void Clear() { }

    public static List<Survivor.Data> GetChapterSurvivorList(int chapterId) => [];
    public static Survivor.Data? GetSurvivor(int chapterId, EDiff diff, int pointId) => null;

    public void Destroy() { }
}
