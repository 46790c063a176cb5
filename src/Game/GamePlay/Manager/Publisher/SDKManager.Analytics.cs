namespace GamePlay.Manager;

// What the publisher would like to know. Until he listens, it goes into the log, most of it in debug builds alone.
public static partial class SDKManager
{
    /// <summary>An amount has changed; called while the balance may still be below 0.</summary>
    public static void OnItemTransaction(int id, int num, ItemTransactionPlacement placement) =>
        Log.Info($"item transaction: {num} of {id} for {placement}, balance {MoneyManager.Instance.GetMoneyNum(id)}");

    public static void CustomerEvent(string eventName, Dictionary<string, object?> context) =>
        DLog.LogFormat("event {0}: {1}", eventName, string.Join(", ", context));

    /// <summary>Something of the player's has reached a new level.</summary>
    public static void OnUpgrade(string category, string? nameKey, int newLevel) => CustomerEvent("upgrade", new()
    {
        ["max_level"] = ChapterManager.Instance.ChapterId,
        ["upgrade_category"] = category,
        ["name"] = nameKey == null ? "" : ExcelUtils.GetLangByType(nameKey, LanguageType.English),
        ["new_level"] = newLevel,
    });

    /// <summary>Reports how a battle ended: "win", "fail", "battery" or "exit". Call it before the battle is left.</summary>
    public static void Track(string resultType) => CustomerEvent("battle_end", new() { ["result"] = resultType });

    /// <summary>Tells the attribution service of a milestone by its token.</summary>
    public static void TrackAdjust(string token) => CustomerEvent(token, []);
}
