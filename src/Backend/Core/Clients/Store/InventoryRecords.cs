namespace Quelto.Norvek;

public enum ConsumptionType { Consumable, NonConsumable }

/// <summary>Where a delivery comes from.</summary>
public enum Source { InAppPurchase, Gift }

/// <summary>An entry of the backend's catalogue of things that players can own.</summary>
public class ItemType
{
    public string? Id { get; set; }
    public string? Description { get; set; }
    public ConsumptionType ConsumptionType { get; set; }
}

public class Item
{
    public string? ItemTypeId { get; set; }
}

public class ConsumableItem : Item
{
    public long Quantity { get; set; }
}

/// <summary>An item whose time begins when the game takes it.</summary>
public class PendingExpiringItem : Item
{
    public long DurationSeconds { get; set; }
}

public class OwnedExpiringItem : Item
{
    public long ExpiresAtUnix { get; set; }
}

public class PermanentItem : Item;

/// <summary>What a player has.</summary>
public class Owned
{
    public List<ConsumableItem>? Consumables { get; set; }
    public List<OwnedExpiringItem>? Expiring { get; set; }
    public List<PermanentItem>? Permanent { get; set; }
}

/// <summary>Items that are delivered together.</summary>
public class Bundle
{
    public List<ConsumableItem>? Consumables { get; set; }
    public List<PendingExpiringItem>? Expiring { get; set; }
    public List<PermanentItem>? Permanent { get; set; }

    /// <summary>With it the game says that it has taken the bundle.</summary>
    public string? AckId { get; set; }
}

/// <summary>Something bought or given that the player's game has yet to take.</summary>
public class PendingDeliveryBundle
{
    public Bundle? Bundle { get; set; }
    public Source Source { get; set; }

    /// <summary>The delivery's name at its source: after a purchase, the product's.</summary>
    public string? SourceReferenceId { get; set; }
}

public class SyncResponse
{
    public Owned? Owned { get; set; }

    /// <summary>Bundles that come again until the game has acknowledged them.</summary>
    public List<PendingDeliveryBundle>? PendingDeliveries { get; set; }
}
