namespace Quelto.Norvek.Services;

/// <summary>The player's account at the backend.</summary>
public interface IAccountService
{
    Task UpdateDisplayNameAsync(string displayName, CancellationToken cancellationToken);
}
