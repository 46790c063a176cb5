namespace GamePlay.Manager;

/// <summary>What the player has bought in the store.</summary>
public sealed class ShopManager : SingletonMgr<ShopManager, SaveStoreData>, IBaseMgr
{
    public void Init() { }

    public void OnPassDays(int passDays, bool sameWeek, bool sameMonth) { }

    /// <summary>A chapter was passed: its pack is offered in the lobby.</summary>
    public void EnqueueChapterPackNewUnlock(int passedChapterId) { }

    public void Destroy() { }
}
