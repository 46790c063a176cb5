using Stub = Norvek.Protobuf.Inventory.InventoryClient;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IInventoryClient"/>
public sealed class GrpcInventoryClient() : GrpcClient<Stub>(static channel => new(channel)), IInventoryClient
{
    public async Task<List<ItemType>> GetItemTypes(CancellationToken cancellationToken = default) =>
    [
        .. (await Rpc.GetItemTypesAsync(new(), UserHeaders(), cancellationToken: cancellationToken)).ItemTypes.Select(GrpcInventoryProtoMapper.MapItemType),
    ];

    public async Task<SyncResponse> Sync(string installationId, CancellationToken cancellationToken = default)
    {
        Require(installationId, nameof(installationId), nameof(installationId));
        return GrpcInventoryProtoMapper.MapSyncResponse(
            await Rpc.SyncAsync(new() { InstallationId = installationId }, UserHeaders(), cancellationToken: cancellationToken));
    }

    public async Task AcknowledgeDelivery(List<string> acknowledgedIds, CancellationToken cancellationToken = default)
    {
        RequireSome(acknowledgedIds, nameof(acknowledgedIds));
        await Rpc.AckDeliveryAsync(new() { AckIds = { acknowledgedIds } }, UserHeaders(), cancellationToken: cancellationToken);
    }

    public async Task AddItemsDebug(
        string installationId, Owned? ownedItems, List<PendingDeliveryBundle?>? pendingDeliveryBundles, CancellationToken cancellationToken = default)
    {
        Require(installationId, nameof(installationId), nameof(installationId));
        if (ownedItems == null && pendingDeliveryBundles is not { Count: > 0 })
            throw new ArgumentException("You should have at least 1 owned item or pending delivery", nameof(ownedItems));
        PendingDeliveryBundle[] deliveries = [.. (pendingDeliveryBundles ?? []).OfType<PendingDeliveryBundle>()];
        if (deliveries.Any(static delivery => delivery.Bundle == null))
            throw new ArgumentException("pendingDelivery.Bundle cannot be null", nameof(pendingDeliveryBundles));
        await Rpc.AddInventoryItemsDebugAsync(new()
        {
            InstallationId = installationId,
            Owned = ownedItems == null ? null : GrpcInventoryProtoMapper.MapOwned(ownedItems),
            PendingDeliveries = new() { Purchases = { deliveries.Select(GrpcInventoryProtoMapper.MapDelivery) } },
        }, UserHeaders(), cancellationToken: cancellationToken);
    }

    public async Task AddItemTypeDebug(List<ItemType> itemTypes, CancellationToken cancellationToken = default)
    {
        RequireSome(itemTypes, nameof(itemTypes));
        await Rpc.AddInventoryItemTypeDebugAsync(
            new() { ItemTypes = { itemTypes.Select(GrpcInventoryProtoMapper.MapItemType) } }, UserHeaders(), cancellationToken: cancellationToken);
    }

    public async Task DeleteItemTypeDebug(List<string> itemTypeIds, CancellationToken cancellationToken = default)
    {
        RequireSome(itemTypeIds, nameof(itemTypeIds));
        await Rpc.DeleteInventoryItemTypeDebugAsync(new() { ItemTypeIds = { itemTypeIds } }, UserHeaders(), cancellationToken: cancellationToken);
    }

    public async Task UnlockPendingDeliveriesDebug(string targetUserId, CancellationToken cancellationToken = default)
    {
        Require(targetUserId, nameof(targetUserId), nameof(targetUserId));
        await Rpc.UnlockPendingDeliveriesDebugAsync(new() { TargetUserId = targetUserId }, UserHeaders(), cancellationToken: cancellationToken);
    }

    static void RequireSome<T>(List<T>? list, string parameter)
    {
        if (list is not { Count: > 0 }) throw new ArgumentException(parameter + " cannot be null or empty", parameter);
    }
}
