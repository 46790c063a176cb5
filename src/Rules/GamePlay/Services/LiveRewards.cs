using System.Globalization;
using GamePlay.Battle;
using MoneyConfig = ConfigData.MoneyConfig;

namespace GamePlay.Services;

/// <summary>
/// Gives the player what gifts and live events hold, each thing once, wherever the line or the game ends. The server names kinds of money by their numbers, and
/// doesn't vouch for the amounts.
/// </summary>
public static partial class LiveRewards
{
    /// <summary>For what was claimed on this device. False when the player has it already.</summary>
    /// <param name="claim">The same text whenever and wherever he claims this thing, and never again for another.</param>
    /// <param name="rewards">What he gets for it.</param>
    /// <param name="report">Tells the server, or other devices would offer the thing, too. Without a network the next synchronisation does it.</param>
    public static bool Give(string claim, IReadOnlyDictionary<string, int> rewards, Func<CancellationToken, Task> report)
    {
        bool isNew = MoneyManager.Instance.NoteGiven(claim, rewards);
        if (isNew) Pay(rewards);
        App.FinishFirst(ReportAsync(report));
        return isNew;
    }

    static async Task ReportAsync(Func<CancellationToken, Task> report)
    {
        try { await report(default); }
        catch (Exception exception) { DLog.Log("[LiveRewards] A claim isn't reported yet: " + exception.Message); }
    }

    /// <summary>Pays a reward, which is on disk when this returns, together with the note that it was paid.</summary>
    static void Pay(IReadOnlyDictionary<string, int> rewards)
    {
        List<MoneyData> moneys = [];
        foreach ((string key, int amount) in rewards)
        {
            if (amount > 0 && int.TryParse(key, NumberStyles.None, CultureInfo.InvariantCulture, out int id) && MoneyConfig.Exist(id))
                moneys.Add(new(id, amount));
            else DLog.LogWarning($"Reward skipped: {amount} of '{key}'");
        }
        CommonRewardData reward = MoneyManager.ExchangeRewards(moneys);
        // An answer may come late, and nobody wants to see it in a battle.
        if (moneys.Count == 0 || BattleManager.Instance is { inBattle: true }) MoneyManager.Instance.Give(reward, ItemTransactionPlacement.gm);
        else MoneyManager.Instance.Grant(reward, ItemTransactionPlacement.gm);
        GameSaveManager.Instance.FlushAllToLocal();
        GameSaveManager.Instance.FlushDirtyToCloudNow();
    }
}
