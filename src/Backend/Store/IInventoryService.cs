namespace Quelto.Norvek.Services;

/// <summary>
/// What the player owns at the backend, for this installation. It isn't among the services that start by themselves: an application makes its own.
/// </summary>
public interface IInventoryService
{
    bool IsReady { get; }
    Task<List<ItemType>> GetItemTypes(CancellationToken cancellationToken = default);
    Task<SyncResponse> SyncInventoryAsync(CancellationToken cancellationToken = default);

    /// <summary>Call it when the player has what was delivered: it isn't sent again.</summary>
    Task AcknowledgePendingDeliveryAsync(List<string> ackIds, CancellationToken cancellationToken = default);
}

/// <summary>Changes for tests what the player owns, and what there is to own. Only a server for developers allows it.</summary>
public interface IInventoryDebugService
{
    Task AddItemsDebug(Owned? ownedItems, List<PendingDeliveryBundle?>? pendingDeliveryBundles, CancellationToken cancellationToken = default);
    Task AddItemTypeDebug(List<ItemType> itemTypes, CancellationToken cancellationToken = default);
    Task DeleteItemTypeDebug(List<string> itemTypeIds, CancellationToken cancellationToken = default);
    Task UnlockPendingDeliveriesDebug(string targetUserId, CancellationToken cancellationToken = default);
}
