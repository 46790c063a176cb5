using Quelto.Identity;
using Quelto.Norvek.Services;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IInventoryService"/>
public sealed class InventoryService : IInventoryService, IInventoryDebugService
{
    readonly IInventoryClient _client;
    readonly IIdentityService _identityService;

    public InventoryService(IInventoryClient client, IIdentityService identityService)
    {
        ArgumentNullException.ThrowIfNull(client);
        ArgumentNullException.ThrowIfNull(identityService);
        (_client, _identityService) = (client, identityService);
    }

    public bool IsReady => _client.IsReady;

    public Task<List<ItemType>> GetItemTypes(CancellationToken cancellationToken = default) => _client.EnsureReady().GetItemTypes(cancellationToken);

    public Task<SyncResponse> SyncInventoryAsync(CancellationToken cancellationToken = default) =>
        _client.EnsureReady().Sync(_identityService.GetInstallationId(), cancellationToken);

    public Task AcknowledgePendingDeliveryAsync(List<string> ackIds, CancellationToken cancellationToken = default) =>
        _client.EnsureReady().AcknowledgeDelivery(ackIds, cancellationToken);

    public Task AddItemsDebug(Owned? ownedItems, List<PendingDeliveryBundle?>? pendingDeliveryBundles, CancellationToken cancellationToken = default) =>
        _client.EnsureReady().AddItemsDebug(_identityService.GetInstallationId(), ownedItems, pendingDeliveryBundles, cancellationToken);

    public Task AddItemTypeDebug(List<ItemType> itemTypes, CancellationToken cancellationToken = default) =>
        _client.EnsureReady().AddItemTypeDebug(itemTypes, cancellationToken);

    public Task DeleteItemTypeDebug(List<string> itemTypeIds, CancellationToken cancellationToken = default) =>
        _client.EnsureReady().DeleteItemTypeDebug(itemTypeIds, cancellationToken);

    public Task UnlockPendingDeliveriesDebug(string targetUserId, CancellationToken cancellationToken = default) =>
        _client.EnsureReady().UnlockPendingDeliveriesDebug(targetUserId, cancellationToken);
}
