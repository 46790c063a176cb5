/*
 * Keeps two tables for each player: ownedItems, with what he has, and deliveries, with bundles
 * stored as protobuf bytes. Deliver puts a bundle in line, Deliveries shows it as often as asked,
 * and Take removes it and books its contents. Add books items at once, without a delivery. Both
 * ways end in Put, which merges an item with one already owned.
 */
using Google.Protobuf;
using LocalServer.Calls;

namespace LocalServer.Store;

/// <summary>What the caller owns, and the bundles that wait for his game to take them.</summary>
static class Inventory
{
    /// <summary>
    /// These words are stored in the kind column and compared in SQL. If one changes, old rows no
    /// longer match it, and Owned would list them as permanent.
    /// </summary>
    const string Consumable = "consumable";
    const string Expiring = "expiring";
    const string Permanent = "permanent";

    sealed class Item
    {
        public string Kind { get; init; } = "";
        public string Type { get; init; } = "";

        /// <summary>The quantity of a consumable, the time at which an expiring item ends, or 0 for a permanent one.</summary>
        public long Amount { get; init; }
    }

    /// <summary>Without what has expired.</summary>
    public static Wire.InventoryOwned Owned(Call call)
    {
        Wire.InventoryOwned owned = new();
        // An item that ends exactly now is already left out. Its row stays, and Put counts no
        // remaining time for it.
        foreach (Item item in call.List<Item>("""
            SELECT kind, type, amount FROM ownedItems WHERE user = @User AND (kind <> @Expiring OR amount > @Now) ORDER BY rowid
            """, new { call.User, Expiring, call.Now }))
        {
            if (item.Kind == Consumable) owned.Consumables[item.Type] = new() { Item = new() { ItemTypeId = item.Type, Quantity = item.Amount } };
            else if (item.Kind == Expiring) owned.Expiring[item.Type] = new() { ItemTypeId = item.Type, ExpiresAtUnix = item.Amount };
            else owned.Permanent[item.Type] = new() { ItemTypeId = item.Type };
        }
        return owned;
    }

    public static void Add(Call call, Wire.InventoryOwned items)
    {
        foreach ((string type, Wire.ConsumableInventoryItem item) in items.Consumables) AddConsumable(call, type, item.Item?.Quantity ?? 0);
        // The end time becomes a duration, because AddTime adds the current time again.
        foreach ((string type, Wire.OwnedExpiringInventoryItem item) in items.Expiring) AddTime(call, type, item.ExpiresAtUnix - call.Now);
        foreach (string type in items.Permanent.Keys) AddPermanent(call, type);
    }

    static void AddConsumable(Call call, string type, long quantity) => Put(call, Consumable, type, quantity);

    /// <summary>
    /// Put wants an end time. At 1000, 600 seconds give 1600; if the player's item would have run
    /// until 1300, the 300 seconds left are added and it ends at 1900. Had it ended at 900, the
    /// result is 1600.
    /// </summary>
    static void AddTime(Call call, string type, long seconds) => Put(call, Expiring, type, call.Now + seconds);

    static void AddPermanent(Call call, string type) => Put(call, Permanent, type, 0);

    /// <summary>Quantities add up, and so does the time of what hasn't expired yet.</summary>
    static void Put(Call call, string kind, string type, long amount) => call.Run("""
        INSERT INTO ownedItems (user, kind, type, amount) VALUES (@User, @kind, @type, @amount)
        ON CONFLICT DO UPDATE SET amount = CASE kind
            WHEN @Consumable THEN amount + excluded.amount
            WHEN @Expiring THEN excluded.amount + max(amount - @Now, 0)
            ELSE 0 END
        """, new { call.User, kind, type, amount, call.Now, Consumable, Expiring });

    public static IEnumerable<Wire.InventoryPendingDeliveryBundle> Deliveries(Call call) =>
        call.List<byte[]>("SELECT delivery FROM deliveries WHERE user = @User ORDER BY rowid", new { call.User })
            .Select(Wire.InventoryPendingDeliveryBundle.Parser.ParseFrom);

    public static void Deliver(Call call, Wire.InventoryPendingDeliveryBundle delivery)
    {
        delivery.Bundle ??= new();
        // The id must be set before the bundle is turned into bytes, so that the game reads the
        // same id that Take looks for. It is set on the caller's own object, which PurchaseService
        // then returns. An id that already waits for this player is replaced.
        if (delivery.Bundle.AckId.Length == 0) delivery.Bundle.AckId = Guid.NewGuid().ToString();
        call.Run("INSERT OR REPLACE INTO deliveries (user, id, delivery) VALUES (@User, @AckId, @Bytes)",
            new { call.User, delivery.Bundle.AckId, Bytes = delivery.ToByteArray() });
    }

    /// <summary>Makes a bundle the caller's own. The time of its expiring items starts now; a second time nothing happens.</summary>
    public static void Take(Call call, string id)
    {
        // Deleting and reading are one statement, so a repeated acknowledgement finds no row and
        // books nothing twice.
        byte[]? bytes = call.Find<byte[]>("DELETE FROM deliveries WHERE user = @User AND id = @id RETURNING delivery", new { call.User, id });
        if (bytes == null) return;
        // Bundle is never null here, as Deliver fills it in before storing.
        Wire.InventoryBundle bundle = Wire.InventoryPendingDeliveryBundle.Parser.ParseFrom(bytes).Bundle;
        foreach ((string type, Wire.ConsumableInventoryItem item) in bundle.Consumables) AddConsumable(call, type, item.Item?.Quantity ?? 0);
        foreach ((string type, Wire.PendingExpiringInventoryItem item) in bundle.Expiring) AddTime(call, type, item.DurationSeconds);
        foreach (string type in bundle.Permanent.Keys) AddPermanent(call, type);
    }
}
