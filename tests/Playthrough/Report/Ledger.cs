using ConfigData;
using Engine;
using FrameWork;
using GamePlay;
using GamePlay.Manager;
using Structure;

namespace Playthrough;

/// <summary>
/// Keeps an account of the player's money beside the game's own: nothing may come from nowhere, no reward twice,
/// no price without the goods, and nothing may go unless he pressed for it.
/// </summary>
sealed class Ledger
{
    readonly Dictionary<int, int> balances = [];
    readonly Dictionary<(ItemTransactionPlacement Cause, int Money), int> payments = [];
    readonly Dictionary<ItemTransactionPlacement, int> first = [];

    /// <summary>What has happened, or what the player owns, for every payment of its kind.</summary>
    readonly Dictionary<ItemTransactionPlacement, Func<int>> causes;

    /// <summary>What comes by itself, or is shown by the very screen that it is won on. Any other gain is told as a reward.</summary>
    static readonly ItemTransactionPlacement[] Quiet =
    [
        ItemTransactionPlacement.power_auto_add, ItemTransactionPlacement.everyday,
        ItemTransactionPlacement.player_level_up, ItemTransactionPlacement.battle_result,
        ItemTransactionPlacement.dice_activity, ItemTransactionPlacement.gm,
    ];

    /// <summary>What has come in this frame, less what the player was told of: without gains that needn't be told, and with them.</summary>
    readonly Dictionary<int, (int Least, int Most)> untold = [];

    /// <summary>Paid some time after the press: once the die rolls by itself it goes on until he stops it, and a capsule must open first.</summary>
    static readonly ItemTransactionPlacement[] Late = [ItemTransactionPlacement.dice_activity, ItemTransactionPlacement.pet];

    readonly Presses presses;

    // Another account has other money, and the server may know a game of his that has come further.
    (string User, bool IsFromCloud) game;
    int battlesLeft, gear;
    bool isOpen, isRewarded;

    static (string, bool) Game => (GameSaveManager.CurrentUserId, GameSaveManager.Instance.CloudReady);

    public Ledger(Presses presses)
    {
        this.presses = presses;
        causes = new()
        {
            [ItemTransactionPlacement.battle_result] = () => battlesLeft,
            [ItemTransactionPlacement.player_level_up] = static () => AccountManager.Instance.PlayerLv,
            [ItemTransactionPlacement.stage_chest] = static () =>
                ChapterManager.Instance.ChapterChestStateDic.Values.Sum(static chests => chests.Count(static isEmptied => isEmptied)),
            [ItemTransactionPlacement.power_battle_cost] = static () => ChapterManager.Instance.ChapterAttemptCount.Values.Sum(),
            [ItemTransactionPlacement.part_level_up] = static () => EquipManager.Instance.equipPartLvs.Values.Sum(),
            [ItemTransactionPlacement.stone_slot_unlock] = static () =>
                StoneManager.Instance.dressedStones.Values.Sum(static sockets => sockets.Count(static stone => stone >= 0)),
            [ItemTransactionPlacement.weapon_level_up] = static () => WeaponManager.Instance.GetWeaponAllLevel(true),
            [ItemTransactionPlacement.weapon_skin_unlock] = static () =>
                AccountManager.Instance.WeaponUnlockSkins.Count(static skin => WeaponSkin.Get(skin)!.UnlockNum > 0),
            [ItemTransactionPlacement.skin_star] = static () => AccountManager.Instance.UnlockSkinStar.Values.Sum(static stars => stars + 1),
        };
    }

    public void Open()
    {
        Begin();
        MoneyManager.Paid += OnPaid;
        MoneyManager.RewardGiven += OnReward;
        App.Quitting += Close;
        MessageCenter.Register(MessageConst.BattleEnd, OnBattleEnd);
        isOpen = true;
    }

    void Close()
    {
        MoneyManager.Paid -= OnPaid;
        MoneyManager.RewardGiven -= OnReward;
    }

    /// <summary>Compares the account with the game, and reports each difference once, as an error.</summary>
    public void Check()
    {
        if (!isOpen) return;
        if (!GameManager.HasStarted)
        {
            // He has signed out.
            game = default;
            return;
        }
        if (game != Game) Begin();
        foreach ((int id, int amount) in MoneyManager.Instance.moneys)
        {
            int expected = balances.GetValueOrDefault(id);
            if (amount == expected) continue;
            balances[id] = amount;
            Log.Error($"Ledger: the player has {amount} of {id}, his account says {expected}.");
        }
        foreach ((int id, (int least, int most)) in untold)
        {
            if (least > 0) Log.Error($"Ledger: {least} of {id} came, and no reward gave them. {presses}");
            if (most < 0) Log.Error($"Ledger: the player was promised {-most} of {id} more than came. {presses}");
        }
        untold.Clear();
        if (gear != (gear = CountGear()) && !presses.AreMeant && !isRewarded)
            Log.Error($"Ledger: his pieces or stones have changed, and he pressed nothing that he saw. {presses}");
        isRewarded = false;
        foreach (((ItemTransactionPlacement cause, int id), int times) in payments)
        {
            int due = CountCauses(cause);
            if (times <= due) continue;
            payments[(cause, id)] = due;
            Log.Error($"Ledger: {cause} paid {id} {times} times, for {due} causes.");
        }
    }

    /// <summary>With what the player has now.</summary>
    void Begin()
    {
        game = Game;
        balances.Clear();
        payments.Clear();
        foreach ((int id, int amount) in MoneyManager.Instance.moneys) balances[id] = amount;
        foreach ((ItemTransactionPlacement cause, Func<int> count) in causes) first[cause] = count();
        gear = CountGear();
    }

    /// <summary>Merging, splitting or losing any of it makes another number.</summary>
    static int CountGear() =>
        EquipManager.Instance.equipDatas.Values.Sum(static piece => 1000 + 10 * (int)piece.quality + piece.qualityLv)
            + StoneManager.Instance.stoneDatas.Values.Sum(static stone => stone.id * stone.count);

    int CountCauses(ItemTransactionPlacement cause) => causes.TryGetValue(cause, out Func<int>? count) ? count() - first[cause] : int.MaxValue;

    void OnBattleEnd(object[] args) => battlesLeft++;

    void OnPaid(int id, int change, ItemTransactionPlacement cause)
    {
        balances[id] = Math.Max(0, balances.GetValueOrDefault(id) + change);
        payments[(cause, id)] = payments.GetValueOrDefault((cause, id)) + 1;
        isRewarded |= change > 0;
        if (change > 0) Compare(id, MustTell(cause) ? change : 0, change);
        if (change < 0 && !presses.AreMeant && !Late.Contains(cause))
            Log.Error($"Ledger: {cause} took {-change} of {id}, and the player pressed nothing that he saw. {presses}");
    }

    /// <summary>Passes show by themselves what is claimed all at once.</summary>
    static bool MustTell(ItemTransactionPlacement cause) => !Quiet.Contains(cause) && !$"{cause}".Contains("_pass_", StringComparison.Ordinal);

    void OnReward(CommonRewardData reward, Action? whenSeen)
    {
        isRewarded = true;
        foreach (MoneyData money in reward.moneyList) Compare(money.id, -money.num, -money.num);
    }

    void Compare(int id, int least, int most) => untold[id] = (untold.GetValueOrDefault(id).Least + least, untold.GetValueOrDefault(id).Most + most);
}
