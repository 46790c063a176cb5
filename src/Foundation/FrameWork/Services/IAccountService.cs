using Quelto.Norvek;
using Quelto.Norvek.Storage;
using NorvekLoginType = Quelto.Norvek.Services.NorvekLoginType;

namespace FrameWork;

/// <summary>The player's account and his saves in the cloud.</summary>
public interface IAccountService
{
    /// <summary>Empty before the first sign-in and after a logout.</summary>
    string? UserId { get; }

    /// <summary>The platform, as a game service, whose sign-in this device has.</summary>
    NorvekLoginType PlatformLoginType { get; }

    /// <summary>The player can come back to his account by his platform's sign-in, also on another device.</summary>
    bool IsPlatformLinked { get; }
    Task<bool> IsPlatformLinkedAsync();
    bool IsLoginTypeSupported(NorvekLoginType type);

    /// <summary>Links the account to a platform's sign-in.</summary>
    /// <param name="type">The platform.</param>
    /// <param name="takesIn">True when an account to which that sign-in leads already, but without a game, becomes a part of this one.</param>
    Task<LinkResult> BindAsync(NorvekLoginType type, bool takesIn = false);

    /// <summary>After a link that met another account: it may be taken in.</summary>
    bool HasMetAccountWithoutGame { get; }

    /// <summary>Leaves this account for the one to which a platform's sign-in leads.</summary>
    /// <param name="type">The platform.</param>
    /// <param name="onAuthenticated">Called when the other account has answered, before anything ends here. What it throws stops the switch.</param>
    Task<bool> SwitchToPlatformAsync(NorvekLoginType type, Action? onAuthenticated);
    Task LogoutAsync();

    /// <summary>Fails with a <see cref="TimeoutException"/> when nobody knows whether it is done.</summary>
    Task<bool> DeleteAccountAsync();

    /// <summary>Takes every sign-in off the account, and its saves off this device.</summary>
    /// <param name="allowOrphan">Does so, too, when nothing else leads back to the account; else the answer is false then.</param>
    /// <param name="resetDeviceIdentity">The device passes for a new one from now on.</param>
    Task<bool> UnbindAllAndLogoutAsync(bool allowOrphan, bool resetDeviceIdentity);

    /// <summary>Signed in, and the cloud storage can be written.</summary>
    bool IsCloudReady { get; }
    event Action? OnCloudReady;
    Task WaitForStorageServiceAsync(CancellationToken token);
    Task<bool> AuthenticateAsync(CancellationToken token);
    Task<Dictionary<Type, IStorageObject>> LoadAllCloudDataAsync(Type[] types, CancellationToken token);
    Task<bool> MarkDirtyAsync(IStorageObject data);
    Task<bool> FlushDirtyAsync();

    /// <summary>True only when the cloud has all of it.</summary>
    Task<bool> FlushManyAsync(List<IStorageObject> datas);

    /// <summary>Ends this player's game on the device, and deletes his saves if that is wanted.</summary>
    /// <param name="deleteLocalSaves">Else they stay for his next sign-in.</param>
    /// <param name="localSaveUserId">Whose saves they are; null for whoever played last.</param>
    void ClearLocalGameData(bool deleteLocalSaves, string? localSaveUserId);
}
