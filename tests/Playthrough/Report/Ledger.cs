using ConfigData;
using Engine;
using FrameWork;
using GamePlay;
using GamePlay.Manager;

namespace Playthrough;

/// <summary>Keeps an account of the player's money beside the game's own: nothing may come from nowhere, no reward twice, and no price without the goods.</summary>
sealed class Ledger
{
    readonly Dictionary<int, int> balances = [];
    readonly Dictionary<(ItemTransactionPlacement Cause, int Money), int> payments = [];
    readonly Dictionary<ItemTransactionPlacement, int> first = [];

    /// <summary>What has happened, or what the player owns, for every payment of its kind.</summary>
    readonly Dictionary<ItemTransactionPlacement, Func<int>> causes;

    // Another account has other money, and the server may know a game of his that has come further.
    (string User, bool IsFromCloud) game;
    int battlesLeft;
    bool isOpen;

    static (string, bool) Game => (GameSaveManager.CurrentUserId, GameSaveManager.Instance.CloudReady);

    public Ledger() => causes = new()
    {
        [ItemTransactionPlacement.battle_result] = () => battlesLeft,
        [ItemTransactionPlacement.player_level_up] = static () => AccountManager.Instance.PlayerLv,
        [ItemTransactionPlacement.stage_chest] = static () => ChapterManager.Instance.ChapterChestStateDic.Values.Sum(static chests => chests.Count(static isEmptied => isEmptied)),
        [ItemTransactionPlacement.power_battle_cost] = static () => ChapterManager.Instance.ChapterAttemptCount.Values.Sum(),
        [ItemTransactionPlacement.part_level_up] = static () => EquipManager.Instance.equipPartLvs.Values.Sum(),
        [ItemTransactionPlacement.stone_slot_unlock] = static () => StoneManager.Instance.dressedStones.Values.Sum(static sockets => sockets.Count(static stone => stone >= 0)),
        [ItemTransactionPlacement.weapon_level_up] = static () => WeaponManager.Instance.GetWeaponAllLevel(true),
        [ItemTransactionPlacement.weapon_skin_unlock] = static () => AccountManager.Instance.WeaponUnlockSkins.Count(static skin => WeaponSkin.Get(skin)!.UnlockNum > 0),
        [ItemTransactionPlacement.skin_star] = static () => AccountManager.Instance.UnlockSkinStar.Values.Sum(static stars => stars + 1),
    };

    public void Open()
    {
        Begin();
        MoneyManager.Paid += OnPaid;
        App.Quitting += () => MoneyManager.Paid -= OnPaid;
        MessageCenter.Register(MessageConst.BattleEnd, OnBattleEnd);
        isOpen = true;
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
    }

    int CountCauses(ItemTransactionPlacement cause) => causes.TryGetValue(cause, out Func<int>? count) ? count() - first[cause] : int.MaxValue;

    void OnBattleEnd(object[] args) => battlesLeft++;

    void OnPaid(int id, int change, ItemTransactionPlacement cause)
    {
        balances[id] = Math.Max(0, balances.GetValueOrDefault(id) + change);
        payments[(cause, id)] = payments.GetValueOrDefault((cause, id)) + 1;
    }
}
