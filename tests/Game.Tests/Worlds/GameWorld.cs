using Boot;
using Quelto.Norvek;
using Quelto.Norvek.Storage;
using NorvekLoginType = Quelto.Norvek.Services.NorvekLoginType;

namespace Game.Tests.Worlds;

/// <summary>A running engine with the services that the data managers stand on, and the game's real tables.</summary>
class GameWorld : IDisposable
{
    public GameWorld(string? dataFolder = null)
    {
        Host = new(dataFolder);
        GameEnd.ComesWithHost();
        new SceneObject("timers").Add<TimerMgr>();
        LocalSaveService.EncryptKey = "abcdefghijklmnopqrstuvwxyz";
    }

    public HeadlessHost Host { get; }

    /// <summary>Errors since the start.</summary>
    public string[] Errors => Host.Errors;

    public void Dispose() => Host.Dispose();
}

/// <summary>A cloud that does what the test says.</summary>
sealed class FakeCloud : IAccountService
{
    public Dictionary<Type, IStorageObject> Records { get; } = [];
    public List<IStorageObject> Pushed { get; } = [];
    public int Pushes { get; private set; }
    public bool IsBroken { get; set; }
    public bool IsOffline { get; set; }

    /// <summary>The records come when it ends.</summary>
    public Task Loading { get; set; } = Task.CompletedTask;

    /// <summary>What becomes of a link.</summary>
    public Task<LinkResult> Linking { get; set; } = Task.FromResult(LinkResult.Success);

    public string? UserId { get; set; } = "u1";
    public NorvekLoginType PlatformLoginType => NorvekLoginType.GooglePlayGames;
    public bool IsPlatformLinked { get; set; }
    public bool IsCloudReady { get; private set; }
    public event Action? OnCloudReady;

    public Task<bool> AuthenticateAsync(CancellationToken token)
    {
        if (IsOffline) return Task.FromResult(false);
        IsCloudReady = true;
        OnCloudReady?.Invoke();
        return Task.FromResult(true);
    }

    public async Task<Dictionary<Type, IStorageObject>> LoadAllCloudDataAsync(Type[] types, CancellationToken token)
    {
        await Loading;
        return new(Records);
    }

    public Task<bool> FlushManyAsync(List<IStorageObject> datas)
    {
        Pushes++;
        if (IsBroken) return Task.FromResult(false);
        Pushed.AddRange(datas);
        foreach (IStorageObject data in datas) data.Sequence++;
        return Task.FromResult(true);
    }

    public Task<bool> IsPlatformLinkedAsync() => Task.FromResult(IsPlatformLinked);
    public bool IsLoginTypeSupported(NorvekLoginType type) => type == PlatformLoginType;
    public bool HasMetAccountWithoutGame { get; set; }
    public Task<LinkResult> BindAsync(NorvekLoginType type, bool takesIn) => Linking;
    public Task<bool> SwitchToPlatformAsync(NorvekLoginType type, Action? onAuthenticated) => throw new NotSupportedException();
    public Task LogoutAsync() => throw new NotSupportedException();
    public Task<bool> DeleteAccountAsync() => throw new NotSupportedException();
    public Task<bool> UnbindAllAndLogoutAsync(bool allowOrphan, bool resetDeviceIdentity) => throw new NotSupportedException();
    public Task WaitForStorageServiceAsync(CancellationToken token) => Task.CompletedTask;
    public Task<bool> MarkDirtyAsync(IStorageObject data) => throw new NotSupportedException();
    public Task<bool> FlushDirtyAsync() => throw new NotSupportedException();
    public void ClearLocalGameData(bool deleteLocalSaves, string? localSaveUserId) => throw new NotSupportedException();
}
