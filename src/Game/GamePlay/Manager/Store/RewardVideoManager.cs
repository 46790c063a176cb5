namespace GamePlay.Manager;

/// <summary>What the player has watched and whether he ever paid.</summary>
public sealed class RewardVideoManager : SingletonMgr<RewardVideoManager, SaveRewardVideoData>, IBaseMgr
{
    public bool AnyIAP => GetData().anyIap;

    /// <summary>The chapter of the first purchase; -1 before it.</summary>
    public int FirstIAPChapterId => GetData().firstIapChapter;

    /// <summary>Adverts shown in the running battle, by their occasion.</summary>
    public Dictionary<InterstitialType, int> BattleInterstitialDic { get; } = [];

    public void Init() { }

    public void OnPassDays() { }

    public void Destroy() { }
}
