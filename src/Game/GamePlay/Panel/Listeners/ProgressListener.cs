namespace GamePlay.Panel;

/// <summary>What makes the player richer or stronger: rewards, levels, attack, and stones on their way into his gear.</summary>
static class ProgressListener
{
    public static void Connect()
    {
        MoneyManager.RewardGiven += static (reward, whenSeen) => UICommonReward.Show(reward, whenSeen);
        AccountManager.LevelReached += ShowLevel;
        NumericalManager.AtkChanged += ShowAtk;
        StoneManager.Flight = ShowStone;
    }

    /// <summary>The player may have left the lobby meanwhile. It tells him when he is back.</summary>
    static void ShowLevel()
    {
        if (!UIManager.Instance.IsPanelOpen<UIMain>()) return;
        AccountManager.Instance.PlayerShowLvUp = false;
        UIManager.Instance.OpenPanelSync<UILevelUp>(Constants.PLAYER_LV_UP_REWARD_MONEY);
    }

    /// <summary>The shelter shows by itself what its rooms bring.</summary>
    static void ShowAtk(int old, int now)
    {
        if (!UIManager.Instance.IsPanelOpen<UIShelter>()) UIManager.Instance.OpenPanelSync<UIAtkUpdate>(new UIAtkUpdate.OpenData(old, now));
    }

    static bool ShowStone(ConfigData.Stone.Data stone, int socket, Action arrive)
    {
        if (UIManager.Instance.GetOpenPanel<UIEquip>() is not { } screen) return false;
        MessageCenter.Announce(MessageConst.StoneDataChanged, false);
        screen.FlyStone(stone, socket, arrive);
        return true;
    }
}
