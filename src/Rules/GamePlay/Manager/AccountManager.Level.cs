using ConfigData;
using GamePlay.Battle;

namespace GamePlay.Manager;

// Experience becomes levels, and each level brings its reward.
public sealed partial class AccountManager
{
    const float PopupDelay = 1;

    /// <summary>The player has a new level and its reward, and is in no battle. Whoever shows it takes <see cref="PlayerShowLvUp"/> back.</summary>
    public static event Action? LevelReached;

    static readonly EFunction[] LevelDots =
        [EFunction.LevelPassChapter, EFunction.LevelPassPlayerLv, EFunction.LevelPassPower, EFunction.LevelPass, EFunction.Skin];
    static readonly EFunction[] StoreDots =
        [EFunction.Store, EFunction.StoreResource, EFunction.StorePack, EFunction.StoreEveryDay, EFunction.StoreEveryWeek, EFunction.StoreEveryMonth];

    /// <summary>The player is closing the game. Until the next start his experience makes no levels: the lobby can't show them to him any more.</summary>
    public bool HoldsLevels;

    public int PlayerLv
    {
        get => GetData().playerLv;
        set
        {
            int old = GetData().playerLv;
            Store(ref GetData().playerLv, value);
            foreach (EFunction dot in LevelDots) RedDotMgr.Instance.Refresh(dot);
            FunctionUnlockMgr.Instance.CheckAll(false);
            LevelPassManager.Instance.CheckPowerFundReset();
            MessageCenter.Announce(MessageConst.UIPlayerLvUp);
            if (old < value) Reward();
        }
    }

    /// <summary>Within the level. A value that is enough for the next level is used up at once.</summary>
    public int PlayerExp
    {
        get => GetData().playerExp;
        set
        {
            int old = GetData().playerExp;
            Store(ref GetData().playerExp, value);
            if (SettleLevelUpByExp() || value != old) MessageCenter.Announce(MessageConst.UIPlayerExpUp, value);
            foreach (EFunction dot in StoreDots) RedDotMgr.Instance.Refresh(dot);
        }
    }

    /// <summary>The part of the level that is done, from 0 to 1.</summary>
    public float PlayerExpRate => NeededExp is >= 1 and int needed ? PlayerExp / (float)needed : 1;

    int? NeededExp => PlayerLevelup.Exist(PlayerLv) ? PlayerLevelup.Get(PlayerLv)!.Exp : null;

    /// <summary>Gains every level that the experience is enough for. Beyond the last one it just gathers.</summary>
    public bool SettleLevelUpByExp()
    {
        bool isUp = false;
        while (!HoldsLevels && PlayerLv < PlayerLevelup.Count && NeededExp is int needed && PlayerExp >= needed)
        {
            GetData().playerExp -= needed;
            PlayerLv++;
            isUp = true;
        }
        return isUp;
    }

    void Reward()
    {
        MoneyManager.Instance.AddMoney(Constants.PLAYER_LV_UP_REWARD_MONEY, ItemTransactionPlacement.player_level_up);
        if (BattleManager.Instance is { inBattle: true }) PlayerShowLvUp = true;
        else TimerMgr.Instance.AddSingleTimer(PopupDelay, TellLevel, nameof(TellLevel));
    }

    /// <summary>Of two levels gained at once the last one shows.</summary>
    void TellLevel()
    {
        PlayerShowLvUp = true;
        LevelReached?.Invoke();
    }
}
