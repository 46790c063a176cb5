using Quelto.Norvek.Gifts.Client.Models;

namespace Quelto.Norvek.Gifts.Client;

/// <summary>The game's part in a gift: gives the player what is in it.</summary>
public interface IGiftItemGrantHandler
{
    /// <summary>Called when the backend has handed the gift out. It ends when the player has everything, and fails when he has nothing.</summary>
    Task GrantItemsAsync(Gift gift, CancellationToken cancellationToken);
}
