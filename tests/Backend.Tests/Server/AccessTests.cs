using Google.Protobuf.Reflection;
using Grpc.Core;
using Norvek.Protobuf;
using Metadata = Grpc.Core.Metadata;

namespace Backend.Tests.Server;

public sealed class AccessTests : IAsyncLifetime
{
    readonly TestServer server = new();

    public Task InitializeAsync() => server.InitializeAsync();
    public Task DisposeAsync() => server.DisposeAsync();

    static readonly FileDescriptor[] Files =
    [
        NorvekReflection.Descriptor, AccountsReflection.Descriptor, UsersReflection.Descriptor, PlayerprofileReflection.Descriptor,
        PresenceReflection.Descriptor, UpdatecheckReflection.Descriptor, QueltotuneReflection.Descriptor, Local.Protobuf.LocalReflection.Descriptor,
        SyncedStorageReflection.Descriptor, InventoryReflection.Descriptor, IapReflection.Descriptor, FcmReflection.Descriptor,
    ];

    static readonly string[] ForAnybody = ["Echo", "Version", "ServerTime"];
    static readonly string[] ForOperators =
    [
        "AddUpdateCheckRule", "RemoveUpdateCheckRule", "ClearAllUpdateCheckRules", "UpdateCompetitiveEventsMinVersion", "ResetCompetitiveEventsMinVersion",
    ];

    /// <summary>Each call of each service with an empty request, which no handler may see before the caller has been checked.</summary>
    [Fact]
    public void Every_call_asks_who_calls()
    {
        Session session = server.SignInDevice("device A");
        Session gone = server.SignInDevice("device B");
        server.Accounts.DeleteAccount(new(), TestServer.Of(gone));
        Metadata[] strangers = [[], TestServer.Bearer(""), TestServer.Bearer("made up"), TestServer.Bearer(session.RefreshToken), TestServer.Of(gone)];
        List<string> wrong = [];
        foreach (MethodDescriptor method in Files.SelectMany(file => file.Services).SelectMany(service => service.Methods))
        {
            bool takesKey = method.Service.Name is "Norvek" or "Games" && method.Name != "OnSessionInit";
            if (ForAnybody.Contains(method.Name)) Expect(method, [], StatusCode.OK);
            else if (takesKey) Expect(method, TestServer.Of(session), StatusCode.Unauthenticated);
            else Expect(method, TestServer.ServerKey, StatusCode.Unauthenticated);
            if (!ForAnybody.Contains(method.Name))
                foreach (Metadata stranger in strangers) Expect(method, stranger, StatusCode.Unauthenticated);
            if (method.Name.Contains("Debug") || ForOperators.Contains(method.Name)) Expect(method, TestServer.Of(session), StatusCode.PermissionDenied);
        }
        Assert.Empty(wrong);

        void Expect(MethodDescriptor method, Metadata headers, StatusCode expected)
        {
            StatusCode status = Call(method, headers);
            if (status != expected) wrong.Add($"{method.FullName} with '{headers.GetValue("authorization")}': {status}");
        }
    }

    /// <summary>Whatever a stranger asks for with his own session, what is the player's stays hidden and as it was.</summary>
    [Fact]
    public void Nobody_reads_or_changes_what_is_another_players()
    {
        Session player = server.SignInDevice("device A"), stranger = server.SignInDevice("device B");
        SyncedStorage.SyncedStorageClient storage = new(server.Invoker);
        InAppPurchase.InAppPurchaseClient store = new(server.Invoker);
        Inventory.InventoryClient inventory = new(server.Invoker);
        UserService.UserServiceClient users = new(server.Invoker);
        Metadata his = TestServer.Of(player), own = TestServer.Of(stranger);

        server.SignIn.OnSessionInit(new() { Platform = "android", Version = "1.0" }, his);
        storage.SyncedStorageSynchronize(new() { InstallationId = "phone" }, his);
        SyncedStorageObject[] saved = [new() { Key = "money", Data = new() }, new() { Key = "shown", Data = new() }];
        storage.SyncedStorageCompleteSync(new() { InstallationId = "phone", Objects = { saved } }, his);
        string paid = Buy(), open = Buy();
        string delivery = store.ValidateStripeReceipt(new() { CheckoutSessionId = paid, InstallationId = "phone" }, his)
            .ValidationResponseData.RewardData.Pending[0].Bundle.AckId;
        string before = Snapshot();

        SyncedStorageGetObjectsPublicReq reads = new() { Ids = { saved.Select(one => new UserObjectId { UserId = player.UserId, Key = one.Key }) } };
        Assert.Equal("shown", Assert.Single(storage.SyncedStorageGetObjectsPublic(reads, own).Objects).Id.Key);
        Assert.Empty(storage.SyncedStorageGetObjects(new() { Keys = { "money" } }, own).Objects);
        Assert.Empty(storage.SyncedStorageSynchronize(new() { InstallationId = "phone" }, own).DeviceBecomingMasterData.Objects);
        storage.SyncedStorageCompleteSync(new() { InstallationId = "phone", Objects = { new SyncedStorageObject { Key = "money", Sequence = 99 } } }, own);
        storage.SyncedStorageDeleteObjects(new() { InstallationId = "phone", Keys = { "money" } }, own);
        inventory.AckDelivery(new() { AckIds = { delivery } }, own);
        Assert.Empty(inventory.Sync(new() { InstallationId = "phone" }, own).Owned.Consumables);
        Assert.Equal(ValidationResponseData.Types.ValidationStatus.Failure,
            store.ValidateStripeReceipt(new() { CheckoutSessionId = open, InstallationId = "phone" }, own).ValidationResponseData.Status);
        (StatusCode, Action)[] refused =
        [
            (StatusCode.AlreadyExists, () => server.Accounts.LinkDevice(new() { Id = "device A" }, own)),
            (StatusCode.InvalidArgument, () => server.Accounts.MergeAccount(new() { FromAccountSessionToken = player.UserId }, own)),
            (StatusCode.InvalidArgument, () => server.Accounts.MergeAccount(new() { FromAccountSessionToken = player.RefreshToken }, own)),
            (StatusCode.Unauthenticated, () => server.SignIn.SessionRefresh(new() { Token = player.Token }, TestServer.ServerKey)),
            (StatusCode.PermissionDenied, () => users.DeleteUserClientAttributes(new() { UserId = player.UserId }, own)),
        ];
        Assert.All(refused, attempt => Assert.Equal(attempt.Item1, TestServer.StatusOf(attempt.Item2)));
        Assert.Equal(UnlinkDeviceV2Resp.Types.UnlinkDeviceV2Status.FailureIdNotFound,
            server.Accounts.UnlinkDeviceV2(new() { Id = "device A", Force = true }, own).Status);
        Assert.Equal(before, Snapshot());

        string Buy() => store.CreateStripeCheckoutSession(
            new() { InstallationId = "phone", Purchase = new() { StoreProductId = "chest" } }, his).CheckoutSessionId;
        string Snapshot() => string.Join('\n',
            server.Accounts.GetAccount(new(), his), storage.SyncedStorageGetObjects(new() { Keys = { "money" } }, his),
            inventory.Sync(new() { InstallationId = "phone" }, his), server.Profiles.GetPlayerProfile(new(), his),
            users.GetUserClientAttributes(new() { UserId = player.UserId }, his));
    }

    StatusCode Call(MethodDescriptor method, Metadata headers)
    {
        Marshaller<byte[]> plain = Marshallers.Create<byte[]>(bytes => bytes, bytes => bytes);
        Method<byte[], byte[]> call = new(MethodType.Unary, method.Service.FullName, method.Name, plain, plain);
        return TestServer.StatusOf(() => server.Invoker.BlockingUnaryCall(call, null, new(headers), []));
    }
}
