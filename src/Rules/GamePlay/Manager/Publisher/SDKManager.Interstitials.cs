using GamePlay.Battle;

namespace GamePlay.Manager;

// Adverts that break in at fixed moments. The publisher opens each of them by a switch; all are closed at first.
public static partial class SDKManager
{
    /// <summary>The player is to be told that an advert comes. The action is for when he lets it come.</summary>
    public static event Action<InterstitialType, Action<bool>>? AdvertAnnounced;

    /// <summary>Says at once whether one will come, before it is seen. Before the first of a day there is a notice, and whoever closes it sees none.</summary>
    public static void TriggerInterstitial(InterstitialType type, Action<InterstitialCallBackStatus> callBack)
    {
        if (CheckSkipInterstitial(type))
        {
            callBack(InterstitialCallBackStatus.Skip);
            return;
        }
        DLog.Log($"ViewInterstitialCount = {RewardVideoManager.Instance.ViewInterstitialCount}");
        if (RewardVideoManager.Instance.InterstitialSkipShowCount < 1)
        {
            AdvertAnnounced?.Invoke(type, _ => callBack(InterstitialCallBackStatus.Show));
            return;
        }
        callBack(InterstitialCallBackStatus.Show);
        ShowInterstitial(null, type);
    }

    public static void ShowInterstitial(Action<bool>? onComplete, InterstitialType type)
    {
        if (CheckSkipInterstitial(type))
        {
            DLog.Log($"interstitial {type} 跳过");
            onComplete?.Invoke(true);
            return;
        }
        BattleData? battle = BattleManager.Instance.inBattle ? BattleManager.Instance.data : null;
        QueltoPlimsa.ShowInterstitial(isShown =>
        {
            if (isShown) CountInterstitial(type, battle);
            else DLog.Log("插屏展示失败");
            onComplete?.Invoke(isShown);
        }, false, type.ToString());
    }

    /// <summary>True when none may come now.</summary>
    public static bool CheckSkipInterstitial(InterstitialType type)
    {
        RewardVideoManager videos = RewardVideoManager.Instance;
        (InterstitialABConfig lobby, BattleInterstitialABConfig fight) = (ABConfig.interstitial, ABConfig.battleInterstitial);
        BattleManager battle = BattleManager.Instance;
        if (videos.AnyIAP) return Skip("interstitial 任意消费免插屏");
        if (BattleInterstitialABConfig.IsBattleType(type) && battle.inBattle
            && (battle.data.totalTime <= fight.InBattleCooldown || videos.BattleInterstitialDic.ContainsKey(type)))
            return Skip($"interstitial 战斗时间{battle.data.totalTime}没有>{fight.InBattleCooldown},或已经出发过了.");
        DLog.Log($"interstitial 当前安装天数{DaySinceInstall}");
        if (battle.inBattle && battle.data.ChapterId < lobby.Chapter) return Skip($"interstitial 关卡{battle.data.ChapterId}没有>={lobby.Chapter}");
        if (DaySinceInstall < lobby.DaySinceInstall) return Skip($"interstitial 安装天数{DaySinceInstall}没有>={lobby.DaySinceInstall}");
        if (!lobby.CheckOpen(type) && !fight.CheckOpen(type)) return Skip($"interstitial 触发开关未开启{type}");
        return battle.battleType != EBattleType.PVE && Skip("interstitial pvp 跳过插屏");
    }

    static bool Skip(string reason)
    {
        DLog.Log(reason);
        return true;
    }

    /// <summary>Each moment of a battle has one; a battle that is over by now doesn't count it for the next.</summary>
    static void CountInterstitial(InterstitialType type, BattleData? battle)
    {
        RewardVideoManager videos = RewardVideoManager.Instance;
        videos.ResetInterstitialTime();
        videos.ViewInterstitialCount++;
        if (battle != null && BattleManager.Instance.inBattle && BattleManager.Instance.data == battle)
            videos.BattleInterstitialDic[type] = videos.BattleInterstitialDic.GetValueOrDefault(type) + 1;
    }
}
