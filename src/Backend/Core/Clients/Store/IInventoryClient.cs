namespace Quelto.Norvek;

/// <summary>
/// What players own at the backend, and the bundles that it has yet to deliver to their games. Only a server for developers allows the debug calls.
/// </summary>
public interface IInventoryClient : INorvekClient, IInitializable
{
    Task<List<ItemType>> GetItemTypes(CancellationToken cancellationToken = default);
    Task<SyncResponse> Sync(string installationId, CancellationToken cancellationToken = default);
    Task AcknowledgeDelivery(List<string> acknowledgedIds, CancellationToken cancellationToken = default);
    Task AddItemsDebug(
        string installationId, Owned? ownedItems, List<PendingDeliveryBundle?>? pendingDeliveryBundles, CancellationToken cancellationToken = default);
    Task AddItemTypeDebug(List<ItemType> itemTypes, CancellationToken cancellationToken = default);
    Task DeleteItemTypeDebug(List<string> itemTypeIds, CancellationToken cancellationToken = default);
    Task UnlockPendingDeliveriesDebug(string targetUserId, CancellationToken cancellationToken = default);
}
