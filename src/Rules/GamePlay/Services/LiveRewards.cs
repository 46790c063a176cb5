using System.Globalization;
using Quelto.Norvek.Gifts.Client;
using Quelto.Norvek.Gifts.Client.Models;
using MoneyConfig = ConfigData.MoneyConfig;

namespace GamePlay.Services;

/// <summary>Gives the player what gifts and live events hold. The server names kinds of money by their numbers, and doesn't vouch for the amounts.</summary>
public sealed class LiveRewards : IGiftItemGrantHandler
{
    public Task GrantItemsAsync(Gift gift, CancellationToken cancellationToken)
    {
        Grant(gift.Items);
        return Task.CompletedTask;
    }

    /// <summary>All of it is saved before anything else happens: the server won't give it again.</summary>
    public static void Grant(IReadOnlyDictionary<string, int> rewards)
    {
        List<MoneyData> moneys = [];
        foreach ((string key, int amount) in rewards)
        {
            if (amount > 0 && int.TryParse(key, NumberStyles.None, CultureInfo.InvariantCulture, out int id) && MoneyConfig.Exist(id)) moneys.Add(new(id, amount));
            else DLog.LogWarning($"Reward skipped: {amount} of '{key}'");
        }
        if (moneys.Count == 0) return;
        MoneyManager.Instance.Grant(MoneyManager.ExchangeRewards(moneys), ItemTransactionPlacement.gm);
        MoneyManager.Instance.SaveImmediate();
        StoneManager.Instance.SaveImmediate();
    }
}
