namespace GamePlay.Manager;

/// <summary>The player's level, profile and skins.</summary>
public sealed partial class AccountManager : SingletonMgr<AccountManager, ServerAccountData>, IBaseMgr
{
    /// <summary>A level was gained in battle: the lobby shows it when the player is back.</summary>
    public bool PlayerShowLvUp;

    /// <summary>Until the next start the player pays with gems without being asked again.</summary>
    public bool NoToggleCostGemNotice;

    public int PlayerLv { get => GetData().playerLv; set => GetData().playerLv = value; }
    public int PlayerExp { get => GetData().playerExp; set => GetData().playerExp = value; }
    public float PlayerExpRate => 0;
    public int UserHeadId { get => GetData().userHeadId; set => GetData().userHeadId = value; }
    public int UserFrameId { get => GetData().userFrameId; set => GetData().userFrameId = value; }
    public string? UserName { get => GetData().userName; set => GetData().userName = value; }
    public int Score { get => GetData().score; set => GetData().score = value; }
    public int PlayDays { get => GetData().playDays; set => GetData().playDays = value; }
    public string? LastRefreshTime { get => GetData().lastRefreshTime; set => GetData().lastRefreshTime = value; }
    public int BattleBagMoreUnlock { get => GetData().battleBagMoreUnlock; set => GetData().battleBagMoreUnlock = value; }

    public void Init() { }
    public bool SettleLevelUpByExp() => false;
    public void ResetSeason() { }
    public void InheritanceSeason() { }
    public bool GetHeadRedViewed(int id) => GetData().headRedViewedDic.GetValueOrDefault(id);
    public bool GetFrameRedViewed(int id) => GetData().frameRedViewedDic.GetValueOrDefault(id);
    public void SetHeadRedViewed(int id) { }
    public void SetFrameRedViewed(int id) { }

    public void Destroy() => PlayerShowLvUp = false;
}
