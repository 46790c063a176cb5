using Quelto.Norvek.Gifts.Client.Models;

namespace Quelto.Norvek.Gifts.Client;

/// <summary>The game's side: gives the player what is in a gift.</summary>
public interface IGiftItemGrantHandler
{
    /// <summary>Called when the backend has let the gift go. It ends when the player has everything, and fails when he has nothing.</summary>
    Task GrantItemsAsync(Gift gift, CancellationToken cancellationToken);
}
