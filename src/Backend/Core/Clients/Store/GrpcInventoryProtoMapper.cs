using Consumption = Norvek.Protobuf.InventoryItemType.Types.ConsumptionType;
using Origin = Norvek.Protobuf.InventoryPendingDeliveryBundle.Types.Source;

namespace Quelto.Norvek.Internal;

/// <summary>Items from the wire and to it. What the backend leaves out counts as nothing.</summary>
static class GrpcInventoryProtoMapper
{
    public static ItemType MapItemType(Wire.InventoryItemType source) => new()
    {
        Id = source.Id,
        Description = source.Description,
        ConsumptionType = WireEnum.Known((ConsumptionType)source.ConsumptionType, "consumptionType"),
    };

    public static Wire.InventoryItemType MapItemType(ItemType source) => new()
    {
        Id = source.Id,
        Description = source.Description,
        ConsumptionType = (Consumption)WireEnum.Known(source.ConsumptionType, "consumptionType"),
    };

    public static SyncResponse MapSyncResponse(Wire.InventorySyncResp source) => new()
    {
        Owned = new()
        {
            Consumables = Consumables(source.Owned?.Consumables.Values),
            Expiring = [.. (source.Owned?.Expiring.Values ?? []).Select(static item =>
                new OwnedExpiringItem { ItemTypeId = item.ItemTypeId, ExpiresAtUnix = item.ExpiresAtUnix })],
            Permanent = [.. (source.Owned?.Permanent.Values ?? []).Select(static item => new PermanentItem { ItemTypeId = item.ItemTypeId })],
        },
        PendingDeliveries = MapDeliveries(source.PendingDeliveries?.Purchases),
    };

    public static List<PendingDeliveryBundle> MapDeliveries(IEnumerable<Wire.InventoryPendingDeliveryBundle>? source) => [.. (source ?? []).Select(MapDelivery)];

    public static PendingDeliveryBundle MapDelivery(Wire.InventoryPendingDeliveryBundle source) => new()
    {
        Bundle = new()
        {
            Consumables = Consumables(source.Bundle?.Consumables.Values),
            Expiring = [.. (source.Bundle?.Expiring.Values ?? []).Select(static item =>
                new PendingExpiringItem { ItemTypeId = item.ItemTypeId, DurationSeconds = item.DurationSeconds })],
            Permanent = [.. (source.Bundle?.Permanent.Values ?? []).Select(static item => new PermanentItem { ItemTypeId = item.ItemTypeId })],
            AckId = source.Bundle?.AckId ?? "",
        },
        Source = WireEnum.Known((Source)source.Source, "source"),
        SourceReferenceId = source.SourceReferenceId,
    };

    public static Wire.InventoryOwned MapOwned(Owned source)
    {
        Wire.InventoryOwned owned = new();
        foreach (ConsumableItem item in source.Consumables ?? []) owned.Consumables[item.ItemTypeId!] = MapConsumable(item);
        foreach (OwnedExpiringItem item in source.Expiring ?? [])
            owned.Expiring[item.ItemTypeId!] = new() { ItemTypeId = item.ItemTypeId, ExpiresAtUnix = item.ExpiresAtUnix };
        foreach (PermanentItem item in source.Permanent ?? []) owned.Permanent[item.ItemTypeId!] = new() { ItemTypeId = item.ItemTypeId };
        return owned;
    }

    public static Wire.InventoryPendingDeliveryBundle MapDelivery(PendingDeliveryBundle source) => new()
    {
        Bundle = MapBundle(source.Bundle!),
        Source = (Origin)WireEnum.Known(source.Source, "source"),
        SourceReferenceId = source.SourceReferenceId,
    };

    static Wire.InventoryBundle MapBundle(Bundle source)
    {
        Wire.InventoryBundle bundle = new() { AckId = source.AckId };
        foreach (ConsumableItem item in source.Consumables ?? []) bundle.Consumables[item.ItemTypeId!] = MapConsumable(item);
        foreach (PendingExpiringItem item in source.Expiring ?? [])
            bundle.Expiring[item.ItemTypeId!] = new() { ItemTypeId = item.ItemTypeId, DurationSeconds = item.DurationSeconds };
        foreach (PermanentItem item in source.Permanent ?? []) bundle.Permanent[item.ItemTypeId!] = new() { ItemTypeId = item.ItemTypeId };
        return bundle;
    }

    static List<ConsumableItem> Consumables(IEnumerable<Wire.ConsumableInventoryItem>? source) =>
    [
        .. (source ?? []).Where(static entry => entry.Item != null)
            .Select(static entry => new ConsumableItem { ItemTypeId = entry.Item.ItemTypeId, Quantity = entry.Item.Quantity }),
    ];

    static Wire.ConsumableInventoryItem MapConsumable(ConsumableItem source) => new() { Item = new() { ItemTypeId = source.ItemTypeId, Quantity = source.Quantity } };
}
