using Quelto.Norvek;

namespace GamePlay.Manager;

/// <summary>The player's level, profile and skins.</summary>
public sealed partial class AccountManager : SingletonMgr<AccountManager, ServerAccountData>, IBaseMgr
{
    /// <summary>A level was gained away from the lobby, which shows it when the player is back.</summary>
    public bool PlayerShowLvUp;

    // The name that the backend has, and whose it is there.
    (string? User, string? Name) told;

    /// <summary>Until the next start the player pays with gems without being asked again.</summary>
    public bool NoToggleCostGemNotice;

    public int UserHeadId
    {
        get => GetData().userHeadId;
        set
        {
            Store(ref GetData().userHeadId, value);
            SDKManager.CustomerEvent("change_avatar", new() { ["max_level"] = ChapterManager.Instance.ChapterId, ["new_avatar_id"] = value });
        }
    }

    public int UserFrameId { get => GetData().userFrameId; set => Store(ref GetData().userFrameId, value); }

    public string? UserName
    {
        get => GetData().userName;
        set
        {
            Store(ref GetData().userName, value);
            TellBackend(MessageCenter.NoArgs);
        }
    }

    /// <summary>On the ladder of this season.</summary>
    public int Score { get => GetData().score; set => Store(ref GetData().score, value); }

    public int PlayDays
    {
        get => GetData().playDays;
        set
        {
            Store(ref GetData().playDays, value);
            RedDotMgr.Instance.Refresh(EFunction.Skin);
        }
    }

    /// <summary>When the day's gifts were last given out, as text in the form "o".</summary>
    public string? LastRefreshTime { get => GetData().lastRefreshTime; set => Store(ref GetData().lastRefreshTime, value); }

    /// <summary>Rows of the battle bag that were opened for good.</summary>
    public int BattleBagMoreUnlock { get => GetData().battleBagMoreUnlock; set => Store(ref GetData().battleBagMoreUnlock, value); }

    public void Init()
    {
        RedDotMgr.Instance.SetCheckFunc(EFunction.WeaponSkin, OnCheckWeaponSkinUnlock);
        RedDotMgr.Instance.SetCheckFunc(EFunction.Skin, OnCheckSkinUnlock);
        RedDotMgr.Instance.SetMessage(EFunction.Skin, MessageConst.MoneyChanged);
        MessageCenter.Register(MessageConst.CloudDataMerged, TellBackend);
        TellBackend(MessageCenter.NoArgs);
    }

    public void ResetSeason() => Score = 0;

    /// <summary>Takes a share of the score into the new season.</summary>
    public void InheritanceSeason() => Score = (int)MathF.Round(Score * Constants.INHERITANCE_SEASON_PLAYER_SCORE_DELTA);

    public bool GetHeadRedViewed(int id) => GetData().headRedViewedDic.GetValueOrDefault(id);
    public bool GetFrameRedViewed(int id) => GetData().frameRedViewedDic.GetValueOrDefault(id);

    public void SetHeadRedViewed(int id)
    {
        GetData().headRedViewedDic[id] = true;
        Save();
    }

    public void SetFrameRedViewed(int id)
    {
        GetData().frameRedViewedDic[id] = true;
        Save();
    }

    public void Destroy()
    {
        PlayerShowLvUp = false;
        MessageCenter.UnRegister(MessageConst.CloudDataMerged, TellBackend);
    }

    /// <summary>Nobody waits for the backend: the name counts here in any case. What it doesn't hear now it hears after the next sign-in.</summary>
    async void TellBackend(object[] args)
    {
        (string? User, string? Name) known = (GameSaveManager.CurrentUserId, UserName);
        if (!GameSaveManager.Instance.CloudReady || string.IsNullOrEmpty(known.Name) || known == told || NorvekPackage.AccountService is not { } accounts)
            return;
        told = known;
        try { await accounts.UpdateDisplayNameAsync(known.Name, default); }
        catch (Exception exception)
        {
            told = default;
            DLog.LogWarning($"The backend didn't take the new name: {exception.Message}");
        }
    }
}
