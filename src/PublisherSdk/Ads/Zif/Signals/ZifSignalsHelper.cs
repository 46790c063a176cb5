using System.Text.Json;
using Engine;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Purchases;

namespace Quelto.ZIF.Internal;

/// <summary>Reads and writes what is remembered for the ad network. It lies in the preferences, and what can't be read counts as empty.</summary>
static class ZifSignalsHelper
{
    static readonly JsonSerializerOptions Options = new() { IncludeFields = true };

    public static T Get<T>(string key) where T : new()
    {
        try { return Preferences.GetText(key) is { Length: > 0 } text ? JsonSerializer.Deserialize<T>(text, Options) ?? new() : new(); }
        catch (JsonException) { return new(); }
    }

    public static void Save<T>(string key, T value) => Preferences.SetText(key, JsonSerializer.Serialize(value, Options));

    public static int GetAdsCount(string key) => Preferences.GetInt(key);
    public static void SaveAdsCount(string key, int count) => Preferences.SetInt(key, count);

    /// <summary>Gives the start of the last run, and keeps this one's for the next.</summary>
    public static string GetAndUpdateSessionDate(string key, string date)
    {
        string last = Preferences.GetText(key);
        Preferences.SetText(key, date);
        return last;
    }

    public static List<Dictionary<string, object>> ToDictionaryList(List<ZifAdData> ads) => ads.ConvertAll(static advert => advert.ToDictionary());

    /// <summary>The player's first purchases.</summary>
    public static List<Dictionary<string, object>> GetUserPurchases() => [.. UserPurchasedProducts.All.Take(ZifSignalsConstants.SESSION_CAPACITY).Select(static product =>
    {
        Dictionary<string, object> purchase = [];
        purchase.AddIfNotNull("id", product.ProductId);
        purchase.Add("type", product.ProductType.ToString());
        purchase.Add("price", product.LocalizedPriceInfo.price);
        purchase.AddIfNotNull("currency", product.LocalizedPriceInfo.isoCurrencyCode);
        return purchase;
    })];
}
