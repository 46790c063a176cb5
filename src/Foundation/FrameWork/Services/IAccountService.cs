using Quelto.Norvek;
using Quelto.Norvek.Storage;
using NorvekLoginType = Quelto.Norvek.Services.NorvekLoginType;

namespace FrameWork;

/// <summary>The player's account and his saves in the cloud.</summary>
public interface IAccountService
{
    /// <summary>Empty before the first sign-in and after a logout.</summary>
    string? UserId { get; }
    NorvekLoginType PlatformLoginType { get; }
    bool IsPlatformLinked { get; }
    Task<bool> IsPlatformLinkedAsync();
    bool IsLoginTypeSupported(NorvekLoginType type);

    /// <param name="takesIn">An account that has signed in but saved nothing becomes a part of this one.</param>
    Task<LinkResult> BindAsync(NorvekLoginType type, bool takesIn = false);

    /// <summary>After a link that met another account: it may be taken in.</summary>
    bool HasMetAccountWithoutGame { get; }
    Task<bool> SwitchToPlatformAsync(NorvekLoginType type, Action? onAuthenticated);
    Task LogoutAsync();

    /// <summary>Fails with a <see cref="TimeoutException"/> when nobody knows whether it is done.</summary>
    Task<bool> DeleteAccountAsync();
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
