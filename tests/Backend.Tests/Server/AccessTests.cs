/*
 * Checks who may call the server, that a player can't reach what belongs to another, and that
 * overlong lists are refused. The first test takes the methods from the protobuf descriptors,
 * works out from their names which refusal is due and compares it with what Ask gets over plain
 * HTTP/2. The other two go through generated gRPC clients with the sessions of signed-in devices.
 * xUnit makes a new instance for each test, so each has its own server, started and stopped by
 * InitializeAsync and DisposeAsync.
 */
using Google.Protobuf.Reflection;
using Grpc.Core;
using Norvek.Protobuf;
using Metadata = Grpc.Core.Metadata;

namespace Backend.Tests.Server;

public sealed class AccessTests : IAsyncLifetime
{
    readonly TestServer server = new();
    readonly HttpClient http = new();

    public Task InitializeAsync() => server.InitializeAsync();

    public Task DisposeAsync()
    {
        http.Dispose();
        return server.DisposeAsync();
    }

    /// <summary>
    /// The first test tries the services of these descriptors and no others. A new proto file has
    /// to be added here, or its methods go unchecked.
    /// </summary>
    static readonly FileDescriptor[] Files =
    [
        NorvekReflection.Descriptor, AccountsReflection.Descriptor, UsersReflection.Descriptor, PlayerprofileReflection.Descriptor,
        PresenceReflection.Descriptor, UpdatecheckReflection.Descriptor, QueltotuneReflection.Descriptor, Local.Protobuf.LocalReflection.Descriptor,
        SyncedStorageReflection.Descriptor, InventoryReflection.Descriptor, IapReflection.Descriptor, FcmReflection.Descriptor,
        FeatureInstanceReflection.Descriptor, DailyRewardReflection.Descriptor, GiftsReflection.Descriptor, LavaQuestReflection.Descriptor,
        StreakTournamentReflection.Descriptor, BattlePassReflection.Descriptor,
    ];

    /// <summary>
    /// These names decide what the first test expects. A method in neither list and without "Debug"
    /// in its name is expected to need the server key or a session, so a new method is held to the
    /// strict rule until it is entered here.
    /// </summary>
    static readonly string[] ForAnybody = ["Echo", "Version", "ServerTime"];
    static readonly string[] ForOperators =
    [
        "AddUpdateCheckRule", "RemoveUpdateCheckRule", "ClearAllUpdateCheckRules", "UpdateCompetitiveEventsMinVersion", "ResetCompetitiveEventsMinVersion",
        "FeatureInstanceUpsertConfig", "FeatureInstanceDeleteConfig",
    ];

    /// <summary>Ways to write a path that lead to the same method.</summary>
    static readonly Func<string, string>[] Writings =
    [
        path => path, path => path.ToLowerInvariant(), path => path.ToUpperInvariant(), path => path + "/",
        path => string.Concat(path.Select(one => one == '/' ? "/" : $"%{(int)one:X2}")), path => path.ToLowerInvariant().Replace("e", "%45") + "/",
    ];

    /// <summary>
    /// Compared letter by letter with the server's grpc-message, so a new wording on the server has
    /// to be repeated here.
    /// </summary>
    const string NoKey = "wrong server key", NoSession = "no living session", NoDebugging = "the server wasn't started with --debug";

    /// <summary>Each method of each service with an empty request, which no handler may see before the caller has been checked.</summary>
    [Fact]
    public async Task Every_call_asks_who_calls_however_it_is_written()
    {
        // This session has to be made before the clock moves on, so that the sixty days end it.
        // The others are made afterwards: one loses its account, and of the last just the refresh
        // token is used, which must not pass for a session.
        Session expired = server.SignInDevice("device A");
        server.Pass(TimeSpan.FromDays(60));
        Session gone = server.SignInDevice("device B");
        server.Accounts.DeleteAccount(new(), TestServer.Of(gone));
        string refresh = server.SignInDevice("device C").RefreshToken;
        Metadata[] strangers = [[], TestServer.Of(expired), TestServer.Of(gone), TestServer.Bearer(refresh), TestServer.Bearer("made up"), TestServer.Bearer("")];
        List<string> wrong = [];
        foreach (MethodDescriptor method in Files.SelectMany(file => file.Services).SelectMany(service => service.Methods))
        {
            // The pattern covers both service names, and the condition after && applies to both.
            // So the methods of Norvek and Games want the server key, except OnSessionInit, which
            // wants a session like those of the other services.
            string? withoutAny = ForAnybody.Contains(method.Name) ? null
                : method.Service.Name is "Norvek" or "Games" && method.Name != "OnSessionInit" ? NoKey : NoSession;
            // The server runs without --debug, so debugging and operators' methods are refused
            // even to a signed-in player. A session doesn't replace the server key either;
            // whatever else there is lets the player through.
            string? asPlayer = method.Name.Contains("Debug") || ForOperators.Contains(method.Name) ? NoDebugging : withoutAny == NoKey ? NoKey : null;
            foreach (Func<string, string> write in Writings)
            {
                // For example, the fifth writing turns /a.B/C into /%61%2E%42/%43 and leaves the
                // slashes as they are. The sixth lowers the path, writes each e as %45, which is a
                // capital E, and adds a slash.
                string path = write($"/{method.Service.FullName}/{method.Name}");
                // The plain path is tried with all six strangers, the other writings with the
                // first two: no header at all and the expired session. That keeps the number of
                // requests down.
                foreach (Metadata stranger in write == Writings[0] ? strangers : strangers[..2]) await Expect(path, stranger, withoutAny);
                // The server key opens the methods that ask for it and those open to anybody, but
                // it is no session.
                await Expect(path, TestServer.ServerKey, withoutAny == NoKey ? null : withoutAny);
                // Signed in anew for each writing, because a call that gets through may end the
                // session: DeleteAccount does so even with an empty request.
                await Expect(path, TestServer.Of(server.SignInDevice("device D")), asPlayer);
            }
        }
        Assert.Empty(wrong);

        async Task Expect(string path, Metadata headers, string? refusal)
        {
            string? told = await Ask(path, headers);
            // Collected instead of asserted at once, so that one run names each path that answers
            // wrongly.
            if (told != refusal) wrong.Add($"{path} with '{headers.GetValue("authorization")}': {told ?? "done"}");
        }
    }

    /// <summary>Why the call was refused before a method saw it; null when it got through. Written to the wire as it stands, which no gRPC client does.</summary>
    async Task<string?> Ask(string path, Metadata headers)
    {
        using HttpRequestMessage request = new(HttpMethod.Post, new Uri(server.Address + path, new UriCreationOptions { DangerousDisablePathAndQueryCanonicalization = true }));
        request.Version = new(2, 0);
        // gRPC needs HTTP/2, so the client must not fall back to an older version.
        request.VersionPolicy = HttpVersionPolicy.RequestVersionExact;
        // One byte that says "not compressed" and four for a length of zero: a whole gRPC frame
        // with an empty message.
        request.Content = new ByteArrayContent(new byte[5]);
        request.Content.Headers.ContentType = new("application/grpc");
        request.Headers.TE.ParseAdd("trailers");
        // Added without validation, so that odd values such as an empty bearer token are sent too.
        foreach (Metadata.Entry header in headers) request.Headers.TryAddWithoutValidation(header.Key, header.Value);
        using HttpResponseMessage response = await http.SendAsync(request);
        // A refusal without a body carries the message in its headers, other answers carry it in
        // the trailers. The trailers are there because SendAsync by default returns after the body
        // has been read.
        string? message = response.Headers.Concat(response.TrailingHeaders).FirstOrDefault(header => header.Key == "grpc-message").Value?.Single();
        // Any other message comes from behind the check and counts as having got through. The last
        // text is in no expectation, so a method that answers with it is listed as wrong.
        return message is NoKey or NoSession or NoDebugging or "nobody may call this" ? message : null;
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
        // Two objects, because they differ for others: "shown" may be read by anyone with a
        // session, "money" by its owner alone.
        SyncedStorageObject[] saved = [new() { Key = "money", Data = new() }, new() { Key = "shown", Data = new() }];
        storage.SyncedStorageCompleteSync(new() { InstallationId = "phone", Objects = { saved } }, his);
        // One purchase is validated and leaves a delivery that waits to be acknowledged. The other
        // stays open, so that the stranger can try to have it validated for himself.
        string paid = Buy(), open = Buy();
        string delivery = store.ValidateStripeReceipt(new() { CheckoutSessionId = paid, InstallationId = "phone" }, his)
            .ValidationResponseData.RewardData.Pending[0].Bundle.AckId;
        // Taken after the player's own calls and before the stranger's first, so any difference at
        // the end is the stranger's doing.
        string before = Snapshot();

        SyncedStorageGetObjectsPublicReq reads = new() { Ids = { saved.Select(one => new UserObjectId { UserId = player.UserId, Key = one.Key }) } };
        Assert.Equal("shown", Assert.Single(storage.SyncedStorageGetObjectsPublic(reads, own).Objects).Id.Key);
        Assert.Empty(storage.SyncedStorageGetObjects(new() { Keys = { "money" } }, own).Objects);
        Assert.Empty(storage.SyncedStorageSynchronize(new() { InstallationId = "phone" }, own).DeviceBecomingMasterData.Objects);
        // These calls are not refused. They work on the stranger's own storage and deliveries,
        // even with the same installation id, the same key and a higher sequence.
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
        // A merge wants the other account's living session token, so neither its user id nor its
        // refresh token will do. In the same way a session token can't be used for a refresh.
        Assert.All(refused, attempt => Assert.Equal(attempt.Item1, TestServer.StatusOf(attempt.Item2)));
        // Force doesn't reach beyond the caller's own devices: one that belongs to another account
        // is simply not found.
        Assert.Equal(UnlinkDeviceV2Resp.Types.UnlinkDeviceV2Status.FailureIdNotFound,
            server.Accounts.UnlinkDeviceV2(new() { Id = "device A", Force = true }, own).Status);
        Assert.Equal(before, Snapshot());

        string Buy() => store.CreateStripeCheckoutSession(
            new() { InstallationId = "phone", Purchase = new() { StoreProductId = "chest" } }, his).CheckoutSessionId;
        // Joins the player's account, money, inventory, profile and attributes into one text. The
        // delivery still has to wait in the inventory, which shows that the stranger's
        // acknowledgement did nothing.
        string Snapshot() => string.Join('\n',
            server.Accounts.GetAccount(new(), his), storage.SyncedStorageGetObjects(new() { Keys = { "money" } }, his),
            inventory.Sync(new() { InstallationId = "phone" }, his), server.Profiles.GetPlayerProfile(new(), his),
            users.GetUserClientAttributes(new() { UserId = player.UserId }, his));
    }

    /// <summary>Millions of entries fit into one call, and nobody else had an answer for half a minute.</summary>
    [Fact]
    public void Nobody_holds_up_the_others_by_an_endless_list()
    {
        Metadata own = TestServer.Of(server.SignInDevice("device A"));
        // A thousand ids pass and one more is refused. They are all the same name, so the limit
        // counts entries, not different players.
        GetPlayerProfilesReq request = new() { UserIds = { Enumerable.Repeat("somebody", 1000) } };
        server.Profiles.GetPlayerProfiles(request, own);
        request.UserIds.Add("one more");
        Assert.Equal(StatusCode.InvalidArgument, TestServer.StatusOf(() => server.Profiles.GetPlayerProfiles(request, own)));
        // The numbers 0 to 1000 make 1001 different keys, one above the limit.
        PresencePingReq ping = new() { Metadata = { Enumerable.Range(0, 1001).ToDictionary(static number => $"{number}", static _ => "") } };
        Assert.Equal(StatusCode.InvalidArgument, TestServer.StatusOf(() => new Presence.PresenceClient(server.Invoker).PresencePing(ping, own)));
    }
}
