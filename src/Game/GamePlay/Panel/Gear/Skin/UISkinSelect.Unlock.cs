using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

// The way to an outfit that the player doesn't have.
public sealed partial class UISkinSelect
{
    [Child] UIMoneyItem unlockMoneyItem = null!;
    [Child] Text txtUnlockTips = null!, txtUnlockDesc = null!, txtVideoProgress = null!;
    [Child] MButton btnUnlock = null!, btnVideoUnlock = null!, btnDavuvazuriGift = null!;

    void FindUnlockParts()
    {
        BindClick(btnUnlock, OnUnlockBtnClick);
        BindClick(btnVideoUnlock, OnUnlockBtnClick);
        BindClick(btnDavuvazuriGift, () => OpenPanel<UIDavuvazuriGift>());
    }

    void ShowWay(SkinSuit.Data row)
    {
        int way = accountManager.CheckSkinUnlock(skinId) ? 0 : row.UnlockType;
        btnUnlock.Owner.SetActive(way is AccountManager.SkinByLevel or AccountManager.SkinForMoney or AccountManager.SkinByDays);
        btnVideoUnlock.Owner.SetActive(way == AccountManager.SkinByVideos);
        unlockMoneyItem.SetActive(way == AccountManager.SkinForMoney);
        txtUnlockDesc.Owner.SetActive(way is AccountManager.SkinByLevel or AccountManager.SkinByDays);
        bool isGift = skinId == ABConfig.davuvazuriGiftABConfig.DavuvazuriSkinId;
        btnDavuvazuriGift.Owner.SetActive(way != 0 && isGift && ActivityManager.Instance.IsDavuvazuriGiftOpen);
        if (way == 0) return;
        txtUnlockTips.Content = Utils.GetLanguage($"SkinUnlockType{way}");
        if (way == AccountManager.SkinForMoney) unlockMoneyItem.SetData(new(row.UnlockMoney.x, row.UnlockMoney.y), true);
        if (way == AccountManager.SkinByLevel) txtUnlockDesc.Content = Condition("skinUi5", row.UnlockParam, accountManager.PlayerLv);
        if (way == AccountManager.SkinByDays) txtUnlockDesc.Content = Condition("TaskName1", row.UnlockParam, accountManager.PlayDays);
        if (way == AccountManager.SkinByVideos) txtVideoProgress.Content = Progress(row.UnlockParam, accountManager.GetSkinProgressCount(skinId));
    }

    public void OnUnlockBtnClick()
    {
        DLog.Log("OnUnlockBtnClick");
        SkinSuit.Data row = SkinSuit.Get(skinId)!;
        if (row.UnlockType == AccountManager.SkinForMoney) Buy(row);
        else if (accountManager.CheckSkinWaitUnlock(skinId)) accountManager.UnlockSkin(skinId);
        else if (row.UnlockType == AccountManager.SkinByVideos) WatchVideo(skinId, row.UnlockParam);
        else Refuse(row);
    }

    void Buy(SkinSuit.Data row)
    {
        if (!MoneyManager.Pay(() => accountManager.CheckSkinUnlock(row.Id) ? null : new(row.UnlockMoney), Utils.GetLanguage(row.Name!),
            ItemTransactionPlacement.skin_star, () => accountManager.UnlockSkin(row.Id))) UIMoneyInfo.ShowMissing(row.UnlockMoney.x);
    }

    /// <summary>Whoever has watched a video gets it counted for this outfit, whatever he looks at by then.</summary>
    void WatchVideo(int skin, int needed) => SDKManager.ShowRewardVideo(isWatched =>
    {
        if (!isWatched) return;
        AccountManager account = AccountManager.Instance;
        account.AddSkinProgressCount(skin);
        if (!account.CheckSkinUnlock(skin) && account.GetSkinProgressCount(skin) >= needed) account.UnlockSkin(skin);
        else UIMgr.GetOpenPanel<UISkinSelect>()?.RefreshAll();
    }, ERewardVideoType.UnlockSkin);

    void Refuse(SkinSuit.Data row)
    {
        UITip.Show(row.UnlockType == AccountManager.SkinByLevel
            ? Utils.FormatLanguage("Z_Unlocks", row.UnlockParam)
            : Utils.FormatLanguage("prompt1", row.UnlockParam - accountManager.PlayDays));
        AudioMgr.Instance.PlaySound("ui_error");
    }

    /// <summary>What has to be reached first, and how far the player is. The whole button is grey until then.</summary>
    static string Condition(string key, int needed, int reached) =>
        $"{Utils.FormatLanguage(key, needed)}  {Utils.FormatLanguage("UIMoneyItemScript1", needed, reached)}";

    static string Progress(int needed, int reached) => Utils.FormatLanguage(reached < needed ? "UIMoneyItemScript2" : "UIMoneyItemScript1", needed, reached);
}
