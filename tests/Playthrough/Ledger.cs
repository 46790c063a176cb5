using System.Globalization;
using System.Text.RegularExpressions;
using Engine;
using FrameWork;
using GamePlay.Manager;

namespace Playthrough;

/// <summary>Keeps an account of the player's money beside the game's own: nothing may come from nowhere, and no reward twice.</summary>
sealed partial class Ledger
{
    readonly Dictionary<int, int> balances = [];
    readonly Dictionary<(ItemTransactionPlacement Cause, int Money), int> payments = [];
    int battlesLeft, firstLevel, firstChests, firstAttempts;
    bool isOpen;

    /// <summary>Begins with what the player has now.</summary>
    public void Open()
    {
        foreach ((int id, int amount) in MoneyManager.Instance.moneys) balances[id] = amount;
        (firstLevel, firstChests, firstAttempts) = (AccountManager.Instance.PlayerLv, Chests, Attempts);
        Log.Written += OnLog;
        MessageCenter.Register(MessageConst.BattleEnd, OnBattleEnd);
        isOpen = true;
    }

    /// <summary>Compares the account with the game, and reports each difference once, as an error.</summary>
    public void Check()
    {
        if (!isOpen) return;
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

    static int Chests => ChapterManager.Instance.ChapterChestStateDic.Values.Sum(static chests => chests.Count(static isEmptied => isEmptied));
    static int Attempts => ChapterManager.Instance.ChapterAttemptCount.Values.Sum();

    int CountCauses(ItemTransactionPlacement cause) => cause switch
    {
        ItemTransactionPlacement.battle_result => battlesLeft,
        ItemTransactionPlacement.player_level_up => AccountManager.Instance.PlayerLv - firstLevel,
        ItemTransactionPlacement.stage_chest => Chests - firstChests,
        ItemTransactionPlacement.power_battle_cost => Attempts - firstAttempts,
        ItemTransactionPlacement.power_auto_add or ItemTransactionPlacement.unlock_door => int.MaxValue,
        _ => 0,
    };

    void OnBattleEnd(object[] args) => battlesLeft++;

    void OnLog(LogLevel level, string text)
    {
        if (level != LogLevel.Info || Transaction().Match(text) is not { Success: true } match) return;
        int change = Number(match.Groups[1]), id = Number(match.Groups[2]);
        ItemTransactionPlacement cause = Enum.Parse<ItemTransactionPlacement>(match.Groups[3].Value);
        balances[id] = Math.Max(0, balances.GetValueOrDefault(id) + change);
        payments[(cause, id)] = payments.GetValueOrDefault((cause, id)) + 1;
    }

    static int Number(Group group) => int.Parse(group.Value, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"^item transaction: (-?\d+) of (\d+) for (\w+),")]
    private static partial Regex Transaction();
}
