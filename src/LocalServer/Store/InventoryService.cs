/*
 * Lets the game read its player's items, take waiting deliveries and, through the debug calls,
 * change both as well as the catalogue of item types. Sync shows a delivery each time until
 * AckDelivery names its id; only then do its contents become owned. The work on items and
 * deliveries is done by Inventory, while the catalogue is read and written here and is the same
 * for all players.
 */
using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Store;

/// <summary>Items that the server itself keeps for players, apart from their saved games.</summary>
sealed class InventoryService(Call call) : Wire.Inventory.InventoryBase
{
    /// <summary>
    /// One row of itemTypes. Its properties bear the names of the columns, and the select takes
    /// whole rows.
    /// </summary>
    sealed class ItemType
    {
        public string Id { get; init; } = "";
        public string Description { get; init; } = "";
        public Wire.InventoryItemType.Types.ConsumptionType Consumption { get; init; }
    }

    public override Task<Wire.InventoryGetItemTypesResp> GetItemTypes(Wire.InventoryGetItemTypesReq request, ServerCallContext context)
    {
        Wire.InventoryGetItemTypesResp response = new();
        foreach (ItemType type in call.List<ItemType>("SELECT * FROM itemTypes ORDER BY rowid"))
            response.ItemTypes.Add(new Wire.InventoryItemType { Id = type.Id, Description = type.Description, ConsumptionType = type.Consumption });
        return Task.FromResult(response);
    }

    public override Task<Wire.InventorySyncResp> Sync(Wire.InventorySyncReq request, ServerCallContext context) => Task.FromResult(new Wire.InventorySyncResp
    {
        Owned = Inventory.Owned(call),
        PendingDeliveries = new() { Purchases = { Inventory.Deliveries(call) } },
    });

    public override Task<Wire.InventoryAckDeliveryResp> AckDelivery(Wire.InventoryAckDeliveryReq request, ServerCallContext context)
    {
        // Unknown or already taken ids are passed over, so a game that lost the answer can send
        // the same list again.
        foreach (string id in request.AckIds) Inventory.Take(call, id);
        return Task.FromResult(new Wire.InventoryAckDeliveryResp());
    }

    public override Task<Wire.AddInventoryItemsDebugResp> AddInventoryItemsDebug(Wire.AddInventoryItemsDebugReq request, ServerCallContext context)
    {
        // Owned items count at once, whereas the pending ones below wait for an acknowledgement
        // like a purchase.
        if (request.Owned != null) Inventory.Add(call, request.Owned);
        foreach (Wire.InventoryPendingDeliveryBundle delivery in request.PendingDeliveries?.Purchases ?? []) Inventory.Deliver(call, delivery);
        return Task.FromResult(new Wire.AddInventoryItemsDebugResp());
    }

    public override Task<Wire.InventoryAddItemTypeDebugResp> AddInventoryItemTypeDebug(Wire.InventoryAddItemTypeDebugReq request, ServerCallContext context)
    {
        // The placeholders are named after the properties of the request's item types, so they
        // can't be renamed freely. A type with a known id is replaced.
        call.Run("INSERT OR REPLACE INTO itemTypes (id, description, consumption) VALUES (@Id, @Description, @ConsumptionType)", request.ItemTypes);
        return Task.FromResult(new Wire.InventoryAddItemTypeDebugResp());
    }

    public override Task<Wire.InventoryDeleteItemTypeDebugResp> DeleteInventoryItemTypeDebug(
        Wire.InventoryDeleteItemTypeDebugReq request, ServerCallContext context)
    {
        call.Run("DELETE FROM itemTypes WHERE id IN @ItemTypeIds", request);
        return Task.FromResult(new Wire.InventoryDeleteItemTypeDebugResp());
    }

    /// <summary>Here no delivery is ever locked to one installation, with which it would be lost. So there is nothing to unlock.</summary>
    public override Task<Wire.UnlockPendingDeliveriesDebugResp> UnlockPendingDeliveriesDebug(
        Wire.UnlockPendingDeliveriesDebugReq request, ServerCallContext context) => Task.FromResult(new Wire.UnlockPendingDeliveriesDebugResp());
}
