using ConfigData;
using GamePlay.Battle;

namespace GamePlay.Manager;

/// <summary>All currencies and countable items of the player; every gain and every cost goes through here.</summary>
public sealed partial class MoneyManager : SingletonMgr<MoneyManager, SaveMoneyData>, IBaseMgr
{
    static readonly EFunction[] Dots =
    [
        EFunction.Weapon, EFunction.Shelter, EFunction.PartLvUp, EFunction.Patrol, EFunction.WeaponSkin, EFunction.Skin, EFunction.Store,
        EFunction.StoreResource, EFunction.ShelterConditionReward, EFunction.Pet,
    ];

    /// <summary>The player has got something that he should see. The action, if there is one, is for when he has.</summary>
    public static event Action<CommonRewardData, Action?>? RewardGiven;

    /// <summary>Every gain and every cost, with what it was for.</summary>
    public static event Action<int, int, ItemTransactionPlacement>? Paid;

    public Dictionary<int, int> moneys { get => GetData().moneys; set => Store(ref GetData().moneys, value); }

    /// <summary>Its place in the start-up's order; there is nothing to prepare.</summary>
    public void Init() { }

    /// <summary>Turns tokens that were left in the record into real pieces.</summary>
    public void LaterInit()
    {
        ConvertStored(MoneyType.RandomWeaponPiece, GetWeaponPiecePool());
        ConvertStored(MoneyType.RandomPartPiece, GetPartPiecePool());
        Save();
    }

    public int GetMoneyNum(MoneyType id) => GetMoneyNum((int)id);
    public int GetMoneyNum(int id) => moneys.GetValueOrDefault(id);

    public bool CheckMoney(int id, int num) => num == 0 || GetMoneyNum(id) >= num;
    public bool CheckMoney(MoneyType id, int num) => CheckMoney((int)id, num);
    public bool CheckMoney(List<Int2> originMoneyList) => originMoneyList.TrueForAll(money => GetMoneyNum(money.x) >= money.y);
    public bool CheckMoney(List<MoneyData> originMoneyList) => originMoneyList.TrueForAll(money => GetMoneyNum(money.id) >= money.num);

    /// <summary>
    /// The one real change of an amount. It is safe in the record before anybody hears of it, and nobody who hears of it can
    /// stop the caller, who may have more to hand out.
    /// </summary>
    /// <param name="id">The kind of money.</param>
    /// <param name="num">How much more; below 0 for a cost.</param>
    /// <param name="placement">What it is for.</param>
    /// <param name="record">Has no effect: every change is reported.</param>
    public void AddMoney(int id, int num, ItemTransactionPlacement placement, bool record = true)
    {
        if (!MoneyConfig.Exist(id))
        {
            DLog.LogFormat("money {0} is null, placement = {1}", id, placement);
            return;
        }
        Dictionary<int, int> all = moneys;
        all[id] = Sum(all.GetValueOrDefault(id), num);
        Report(id, num, placement);
        all[id] = Math.Max(all[id], 0);
        Save();
        Count((MoneyType)id, num);
        MessageCenter.Announce(MessageConst.MoneyChanged);
        foreach (EFunction dot in Dots) RedDotMgr.Instance.Refresh(dot);
    }

    public void AddMoney(MoneyType id, int num, ItemTransactionPlacement placement, bool record = true) => AddMoney((int)id, num, placement, record);
    public void AddMoney(MoneyData money, ItemTransactionPlacement placement, bool record = true) => AddMoney(money.id, money.num, placement, record);

    public void AddMoney(List<MoneyData> originMoneyList, ItemTransactionPlacement placement, bool record = true)
    {
        foreach (MoneyData money in originMoneyList) AddMoney(money, placement, record);
    }

    /// <summary>
    /// Never refuses, and asks nobody: what the player buys goes through <see cref="Pay(Func{MoneyData?}, string, ItemTransactionPlacement,
    /// Action)"/>.
    /// </summary>
    public void CostMoney(int id, int num, ItemTransactionPlacement placement, bool record = true) => AddMoney(id, -num, placement, record);
    public void CostMoney(MoneyType id, int num, ItemTransactionPlacement placement, bool record = true) => AddMoney(id, -num, placement, record);

    public void CostMoney(List<MoneyData> originMoneyList, ItemTransactionPlacement placement, bool record = true)
    {
        foreach (MoneyData money in originMoneyList) CostMoney(money.id, money.num, placement, record);
    }

    /// <summary>Hands out an exchanged reward and shows it. Calls back when the player has seen it.</summary>
    public void Grant(CommonRewardData reward, ItemTransactionPlacement placement, Action? whenSeen = null, bool areStonesDrawn = true)
    {
        Give(reward, placement, areStonesDrawn);
        Tell(reward, whenSeen);
    }

    /// <summary>
    /// Shows a reward that the player has by now. What was paid may come late: a fight goes on without a window over it, and the lobby tells.
    /// </summary>
    public static void Tell(CommonRewardData reward, Action? whenSeen = null)
    {
        if (BattleManager.Instance is { inBattle: true, IsPause: false } or { IsStarting: true }) LevelPassManager.Instance.TellLater(reward);
        else RewardGiven?.Invoke(reward, whenSeen);
    }

    /// <summary>Hands out an exchanged reward without a word.</summary>
    /// <param name="reward">What the player gets.</param>
    /// <param name="placement">What it is for.</param>
    /// <param name="areStonesDrawn">The stones came by chance, and may still be changed for others. Else the player was shown them, and gets these.</param>
    public void Give(CommonRewardData reward, ItemTransactionPlacement placement, bool areStonesDrawn = true)
    {
        AddMoney(reward.moneyList, placement);
        if (areStonesDrawn) StoneManager.Instance.StoneExchange(reward.stoneList);
        StoneManager.Instance.AddStone(reward.stoneList);
        foreach (EquipData equip in reward.equipList) EquipManager.Instance.AddNewEquip(equip);
    }

    public void Destroy() { }

    /// <summary>Amounts stop at the largest number, they never come round to the other end.</summary>
    internal static int Sum(int amount, int change) => (int)Math.Clamp((long)amount + change, int.MinValue, int.MaxValue);

    internal static int Product(int amount, int ratio) => (int)Math.Clamp((long)amount * ratio, int.MinValue, int.MaxValue);

    /// <summary>Before a balance is cut at 0: the report shows how far a cost went beyond what was there.</summary>
    static void Report(int id, int num, ItemTransactionPlacement placement)
    {
        try
        {
            Paid?.Invoke(id, num, placement);
            SDKManager.OnItemTransaction(id, num, placement);
        }
        catch (Exception exception) { Log.Exception(exception, placement); }
    }

    /// <summary>What else a change means: experience makes levels, and tasks count what is spent.</summary>
    static void Count(MoneyType id, int num)
    {
        if (id == MoneyType.Exp) AccountManager.Instance.PlayerExp = Sum(AccountManager.Instance.PlayerExp, num);
        if (num >= 0) return;
        if (id == MoneyType.Gem) TaskManager.Instance.DoneTaskType(ETaskType.CostGem, -num, false);
        if (id != MoneyType.Power) return;
        TaskManager.Instance.DoneTaskType(ETaskType.CostPower, -num, false);
        if (ABConfig.petABConfig.Open && FunctionUnlockMgr.Instance.IsUnlock(EFunction.LevelPassPower)) FillPowerFund(-num);
    }

    /// <summary>One level at most: what is left over counts with the next battle.</summary>
    static void FillPowerFund(int power)
    {
        // Its period may have ended while the game was open.
        LevelPassManager.Instance.CheckPowerFundReset();
        ChapterManager chapters = ChapterManager.Instance;
        chapters.PowerExp += power;
        int needed = LevelPassManager.GetPowerFundLevelUpExp();
        if (chapters.PowerExp < needed) return;
        chapters.PowerExp -= needed;
        chapters.PowerLv++;
    }

    void ConvertStored(MoneyType token, List<int> pool)
    {
        int num = GetMoneyNum(token);
        if (num <= 0 || pool.Count == 0) return;
        AddMoney(ExchangeRewards(token, num).moneyList, ItemTransactionPlacement.login_recovery);
        moneys[(int)token] = 0;
    }
}
