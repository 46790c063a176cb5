using Quelto.Norvek;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core;

namespace GamePlay.Services;

/// <summary>
/// Decides about another account that belongs to the player's platform when he links his own to it. An empty one becomes a part of his, and he isn't
/// asked: the server makes an account for each player of the platform whom it doesn't know, also for one who has just deleted his.
/// </summary>
/// <param name="takesBegun">The player wants this also for an account in which a game has begun, as long as nothing is saved there.</param>
sealed class EmptyAccounts(bool takesBegun) : IAccountConflictResolver
{
    /// <summary>The player has to be asked what becomes of the other account.</summary>
    public bool HasQuestion { get; private set; }

    /// <summary>Nothing is saved in the other account, and its player has no other way to it.</summary>
    public bool IsEmpty { get; private set; }

    public async Task<AccountConflictChoice> ResolveAsync(AccountConflict conflict, CancellationToken cancellationToken)
    {
        AccountConflictIncomingPreview other = await conflict.PreviewIncomingAsync(cancellationToken);
        INorvekServer server = QueltoPlimsaServices.Get<INorvekServer>();
        Account account = await server.GetClient<IAccountClient>().GetAccountAsync(cancellationToken, other.SessionToken);
        UserClientAttributes known = await server.GetClient<IUserClient>().GetUserClientAttributesAsync(other.UserId, cancellationToken);
        bool hasOtherWayIn = account.Devices is { Count: > 0 } || !string.IsNullOrEmpty(account.Email);
        IsEmpty = !hasOtherWayIn && !await HasSavesAsync(server.GetClient<ISyncedStorageClient>(), other.SessionToken, cancellationToken);
        // Somebody's game may not have come to the cloud yet.
        bool hasBegun = known.Attributes?.Version != null;
        HasQuestion = !IsEmpty || hasBegun && !takesBegun;
        return HasQuestion ? AccountConflictChoice.Abort : AccountConflictChoice.KeepCurrentAccount;
    }

    static async Task<bool> HasSavesAsync(ISyncedStorageClient storage, string session, CancellationToken token)
    {
        IEnumerable<string> keys = GameSaveManager.GetSaveDataTypes().Select(static type => StorageObjectDefinition.Of(type).Key);
        return (await storage.GetObjectsAsync(keys, token, session)).Objects.Count > 0;
    }
}
