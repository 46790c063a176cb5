using Backend.Tests.SignIn;
using Engine;
using Google.Protobuf.WellKnownTypes;
using Grpc.Net.Client;
using Norvek.Protobuf;
using Quelto.Identity;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core;
using Metadata = Grpc.Core.Metadata;

namespace Backend.Tests.Storage;

/// <summary>A player's device with its storage, and another installation of his that only speaks with the server.</summary>
sealed class StorageWorld : IDisposable
{
    const string Other = "tablet";

    readonly Home home;
    readonly Player player;
    readonly GrpcChannel channel;

    public StorageWorld(Home home, string settings = "\"_retryBaseDelayMs\": 2", bool isOnline = true, IConflictResolver? resolver = null)
    {
        this.home = home;
        StorageModule.Types = new StorageTypeRegistry(
            static () => StorageModule.OwnTypes.GetTypes().Concat(new[] { typeof(Chest), typeof(TreasureMap), typeof(Diary) }.Select(StorageObjectDefinition.Of)),
            static () => [], () => resolver ?? new RemoteConflictResolver());
        player = new(home, storage: $$"""{"_autoSyncOnAuth": false, "_syncRetryBaseDelayMs": 2, {{settings}}}""");
        channel = GrpcChannel.ForAddress(home.Address);
        if (!isOnline) return;
        player.SignIn();
        Await(Storage.SynchronizeAsync());
    }

    public IStorageService Storage => StorageModule.Api;
    public string UserId => player.Api.UserId!;
    public HeadlessHost Host => player.Host;
    public string[] Errors => player.Logged(LogLevel.Error);

    public T Load<T>() where T : class, IStorageObject => Await(Storage.LoadAsync<T>());
    public T Await<T>(Task<T> task) => player.Await(task);
    public void Await(Task task) => player.Await(task);
    public FlushStatus Save(params IStorageObject[] objects) => Await(Storage.FlushMany(objects)).Status;

    /// <summary>Somebody else takes this device; nobody has logged out.</summary>
    public void SignInAs(string name)
    {
        player.Api.SaveSessionInfo(Await(player.Api.AuthenticateWithPlatformAsync(home.PlatformCode(name))));
        Await(Storage.EnsureSyncedAsync());
    }

    public void SignOut() => Await(player.Api.LogoutAsync(false));

    /// <summary>The other installation becomes the master, and writes if it has something.</summary>
    public void TakeOver(params (string Key, string Member, int Value)[] changes)
    {
        SyncedStorage.SyncedStorageClient client = new(channel);
        SyncedStorageSynchronizeResp all = BeginTakeOver();
        SyncedStorageCompleteSyncReq done = new() { InstallationId = Other };
        foreach (Norvek.Protobuf.SyncedStorageObject held in all.DeviceBecomingMasterData.Objects.Values)
        {
            held.Sequence++;
            done.Objects.Add(held);
        }
        client.SyncedStorageCompleteSync(done, Headers);
        Put(Other, done.Objects, changes);
    }

    /// <summary>Another program writes that has this installation's name.</summary>
    public void PutAsThisDevice(params (string Key, string Member, int Value)[] changes)
    {
        SyncedStorageGetObjectsReq all = new() { Keys = { changes.Select(static change => change.Key) } };
        Put(QueltoPlimsaServices.Get<IIdentityService>().GetInstallationId(),
            new SyncedStorage.SyncedStorageClient(channel).SyncedStorageGetObjects(all, Headers).Objects.Values, changes);
    }

    void Put(string installation, IEnumerable<Norvek.Protobuf.SyncedStorageObject> objects, (string Key, string Member, int Value)[] changes)
    {
        foreach ((string key, string member, int value) in changes)
        {
            Norvek.Protobuf.SyncedStorageObject changed = objects.FirstOrDefault(held => held.Key == key) ?? new() { Key = key, Data = new() };
            changed.Sequence++;
            changed.Data.Fields[member] = Value.ForNumber(value);
            SyncedStoragePutObjectsAtomicResp answer = new SyncedStorage.SyncedStorageClient(channel)
                .SyncedStoragePutObjectsAtomic(new() { InstallationId = installation, Objects = { changed } }, Headers);
            Assert.Equal(SyncedStoragePutObjectsAtomicResp.Types.PutObjectsStatus.Success, answer.Status);
        }
    }

    /// <summary>Everybody else has to wait.</summary>
    public SyncedStorageSynchronizeResp BeginTakeOver() =>
        new SyncedStorage.SyncedStorageClient(channel).SyncedStorageSynchronize(new() { InstallationId = Other }, Headers);

    /// <summary>What the server holds of a record: its number and one member.</summary>
    public (long Sequence, double Value) Held(string key, string member)
    {
        Norvek.Protobuf.SyncedStorageObject? held =
            new SyncedStorage.SyncedStorageClient(channel).SyncedStorageGetObjects(new() { Keys = { key } }, Headers).Objects.GetValueOrDefault(key);
        return held == null ? (0, 0) : (held.Sequence, held.Data.Fields.GetValueOrDefault(member)?.NumberValue ?? 0);
    }

    public string FileOf(string key) => Path.Combine(home.GameFolder, "CloudStorage", Quelto.Plimsa.Core.Extensions.HashExtensions.ToSha1(key) + ".dat");

    Metadata Headers => new() { { "authorization", "Bearer " + player.Api.AuthToken } };

    public void Dispose()
    {
        channel.Dispose();
        player.Dispose();
    }
}
