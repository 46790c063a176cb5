using ConfigData;
using Engine.UI.Layouts;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Shows the bag as it was brought home, and turns it into rewards: first money, then weapon mods, then gems.</summary>
public sealed class UIBattleResultPlacedRoot : UIItemBase
{
    const float ITEM_FLY_OUT_INTERVAL = 0.3f;

    /// <summary>The most weapons whose pieces one battle gives.</summary>
    const int PieceKinds = 5;

    /// <summary>Seconds for which the player sees the full bag.</summary>
    const float LookSeconds = 1;

    readonly List<UIBattleResultPlacedItem> itemList = [];

    /// <summary>The weapons whose pieces this battle can give.</summary>
    readonly List<int> weaponPiecePool = [];

    /// <summary>One kind of things flies after the other.</summary>
    readonly Queue<(string Name, Func<List<FlyData>> Plan)> waiting = [];
    UIItemGroupLogic<UIBattleResultPlacedItem> goGroup = null!;

    public override void Awake() => goGroup = GenItemGroupLogic<UIBattleResultPlacedItem>(uiObj!.Get<UIItemGroup>()!);

    public void Init(PlayerBagState bag, GridLayout grid)
    {
        List<int> pieces = MoneyManager.GetWeaponPiecePool();
        RandomUtils.FisherYatesShuffle(pieces);
        weaponPiecePool.Clear();
        weaponPiecePool.AddRange(pieces.Take(PieceKinds));
        goGroup.ClearAllItem();
        itemList.Clear();
        foreach ((Int2 pos, int itemId) in bag.placedList)
        {
            UIBattleResultPlacedItem item = goGroup.AddItem();
            item.SetData(itemId, pos, itemList.Count, grid);
            itemList.Add(item);
        }
    }

    /// <param name="exp">The hero's experience.</param>
    /// <param name="survivors">How many he has rescued.</param>
    /// <param name="rewardRoot">Gets it all.</param>
    /// <param name="finish">Called when everything has flown.</param>
    public void StartExchange(int exp, int survivors, UIBattleResultRewardRoot rewardRoot, Action finish)
    {
        if (exp < 1 && survivors < 1 && itemList.Count == 0)
        {
            finish();
            return;
        }
        List<UIBattleResultPlacedItem> sorted = [.. itemList.OrderBy(item => item.config.ExchangeSort).ThenBy(item => item.Index)];
        waiting.Enqueue(("货币类", () => PlanMoney(exp, survivors, Of(EBattleMoneyType.MoneyExchange))));
        waiting.Enqueue(("配件类", () => PlanMods(Of(EBattleMoneyType.WeaponMods, EBattleMoneyType.AdvancedWeaponMods))));
        waiting.Enqueue(("宝石类", () => PlanStones(Of(EBattleMoneyType.StoneExchange))));
        FlyNext(rewardRoot, finish);

        List<UIBattleResultPlacedItem> Of(params EBattleMoneyType[] types) => sorted.FindAll(item => types.Contains(item.config.Type));
    }

    /// <summary>What hasn't set off yet counts at once: who leaves now sees no more of it.</summary>
    public void SkipFlights(UIBattleResultRewardRoot rewardRoot)
    {
        while (waiting.TryDequeue(out (string, Func<List<FlyData>> Plan) kind)) StartFly(kind.Plan(), rewardRoot);
    }

    void FlyNext(UIBattleResultRewardRoot rewardRoot, Action finish)
    {
        if (waiting.TryDequeue(out (string Name, Func<List<FlyData>> Plan) kind))
        {
            DLog.Log($"战斗结算 开始{kind.Name}兑换物动画");
            StartSingleTimer(StartFly(kind.Plan(), rewardRoot), () => FlyNext(rewardRoot, finish));
            return;
        }
        DLog.Log("战斗结算 全部飞动画结束 下一步");
        finish();
    }

    List<FlyData> PlanMoney(int exp, int survivors, List<UIBattleResultPlacedItem> items)
    {
        List<FlyData> plans = [];
        // What isn't in the bag is there at once, or the frame would stand empty.
        float delay = 0;
        if (survivors >= 1) AddOwn(MoneyType.Survivor, survivors);
        if (exp > 0) AddOwn(MoneyType.Exp, exp);
        delay = MathF.Max(delay, LookSeconds);
        foreach (UIBattleResultPlacedItem item in items)
        {
            (int id, int count) = (item.config.ExchangeID, item.config.ExchangeNum);
            List<int> pool = MoneyConfig.Get(id)!.Type switch
            {
                EMoneyType.RandomWeaponPiece => weaponPiecePool,
                EMoneyType.RandomPartPiece => MoneyManager.GetPartPiecePool(),
                _ => [],
            };
            // Without a piece to draw the token itself is the reward, which turns into pieces later.
            if (pool.Count == 0) plans.Add(new(new(EItemType.Money, new MoneyData(id, count)), delay, item));
            else for (int i = 0; i < count; i++) plans.Add(new(new(EItemType.Money, new MoneyData(pool[Dice.Play.Int(0, pool.Count)], 1)), delay, item, i == count - 1));
            delay += ITEM_FLY_OUT_INTERVAL;
        }
        return plans;

        void AddOwn(MoneyType type, int count)
        {
            plans.Add(new(new(EItemType.Money, new MoneyData(type, count)), delay));
            delay += ITEM_FLY_OUT_INTERVAL;
        }
    }

    static List<FlyData> PlanMods(List<UIBattleResultPlacedItem> items)
    {
        List<FlyData> plans = [];
        foreach (UIBattleResultPlacedItem item in items)
        {
            int mod = WeaponManager.GetWeaponModByBattleMoney(item.config.ID);
            plans.Add(new(new(EItemType.WeaponMod, new WeaponModData(mod, isUnlock: true, showDetail: true, canJump: false)), (plans.Count + 1) * ITEM_FLY_OUT_INTERVAL, item));
        }
        return plans;
    }

    static List<FlyData> PlanStones(List<UIBattleResultPlacedItem> items)
    {
        List<FlyData> plans = [];
        for (int i = 0; i < items.Count; i++)
        {
            BattleMoney.Data config = items[i].config;
            if (MoneyConfig.Get(config.ExchangeID)?.Type != EMoneyType.RandomStone) continue;
            for (int piece = 0; piece < config.ExchangeNum; piece++)
            {
                int drawn = StoneManager.ExchangeStone(config.ExchangeID);
                if (drawn == 0) continue;
                StoneData stone = new(drawn, 1);
                // Another stone of its quality may take its place. That is drawn before the player sees it, so that he gets what is shown.
                StoneManager.Instance.StoneExchange([stone]);
                plans.Add(new(new(EItemType.Stone, stone), (i + 1) * ITEM_FLY_OUT_INTERVAL, items[i], piece == config.ExchangeNum - 1));
            }
        }
        return plans;
    }

    /// <summary>Lets rewards fly, and returns the seconds until the last one is there.</summary>
    float StartFly(List<FlyData> plans, UIBattleResultRewardRoot rewardRoot)
    {
        float last = 0;
        foreach (FlyData plan in plans)
        {
            float end = plan.delayTime + rewardRoot.GetReward(plan);
            if (plan is { item: not null, isLast: true }) StartSingleTimer(end, plan.item.Hide);
            last = MathF.Max(last, end);
        }
        return last;
    }
}
