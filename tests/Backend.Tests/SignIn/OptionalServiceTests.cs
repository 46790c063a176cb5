using Engine;
using Quelto.Identity;
using Quelto.Norvek;
using Quelto.Norvek.Internal;
using Quelto.Plimsa.Core;

namespace Backend.Tests.SignIn;

/// <summary>Inventory, purchases and notifications, which an application may add to the client.</summary>
public sealed class OptionalServiceTests : IDisposable
{
    readonly Home home = new();
    readonly Player player;
    readonly GrpcFcmClient push = new();
    readonly InventoryService inventory;
    readonly IapService purchases;

    public OptionalServiceTests()
    {
        player = new(home);
        INorvekServer server = QueltoPlimsaServices.Get<INorvekServer>();
        GrpcInventoryClient items = new();
        GrpcIapClient store = new();
        server.RegisterClient<IInventoryClient>(items);
        server.RegisterClient<IIapClient>(store);
        server.RegisterClient<IFcmClient>(push);
        inventory = new(items, QueltoPlimsaServices.Get<IIdentityService>());
        purchases = new(store, QueltoPlimsaServices.Get<IIdentityService>());
    }

    public void Dispose()
    {
        player.Dispose();
        home.Dispose();
    }

    [Fact]
    public void What_is_delivered_comes_again_until_the_game_has_taken_it()
    {
        Assert.Throws<InvalidOperationException>(() => player.Await(inventory.SyncInventoryAsync()));
        SignIn();
        player.Await(inventory.AddItemTypeDebug([new() { Id = "gems", Description = "Gems", ConsumptionType = ConsumptionType.Consumable }]));
        Assert.Equal("gems", Assert.Single(player.Await(inventory.GetItemTypes())).Id);
        Bundle gift = new() { AckId = "", Consumables = [new() { ItemTypeId = "gems", Quantity = 5 }], Expiring = [new() { ItemTypeId = "pass", DurationSeconds = 60 }] };
        player.Await(inventory.AddItemsDebug(new() { Permanent = [new() { ItemTypeId = "hat" }] },
            [null, new() { Bundle = gift, Source = Source.Gift, SourceReferenceId = "mail" }]));
        player.Await(inventory.SyncInventoryAsync());
        SyncResponse before = player.Await(inventory.SyncInventoryAsync());
        PendingDeliveryBundle delivery = Assert.Single(before.PendingDeliveries!);
        Assert.Equal((Source.Gift, "mail", 5, 60L), (delivery.Source, delivery.SourceReferenceId, delivery.Bundle!.Consumables![0].Quantity,
            delivery.Bundle.Expiring![0].DurationSeconds));
        player.Await(inventory.AcknowledgePendingDeliveryAsync([delivery.Bundle.AckId!]));
        SyncResponse after = player.Await(inventory.SyncInventoryAsync());
        Assert.Equal((0, 5L, "pass", "hat"), (after.PendingDeliveries!.Count, after.Owned!.Consumables![0].Quantity, after.Owned.Expiring![0].ItemTypeId,
            after.Owned.Permanent![0].ItemTypeId));
        player.Await(inventory.DeleteItemTypeDebug(["gems"]));
        player.Await(inventory.UnlockPendingDeliveriesDebug("somebody"));
    }

    [Fact]
    public void A_proof_of_payment_is_good_once_and_gives_what_the_server_sells()
    {
        SignIn();
        InAppPurchaseData chest = new()
        {
            ProductId = "chest",
            Intent = new() { OneTimePurchase = new() { Consumables = [new() { ItemTypeId = "gems", Quantity = 1000 }], Permanent = [new() { ItemTypeId = "hat" }] } },
        };
        CheckoutSessionData checkout = new() { VerificationData = new() { SessionData = new(), Context = new() { ["shop"] = 2 } } };
        string proof = player.Await(purchases.CreateCheckoutSession(chest, checkout, InAppPurchasePlatform.Android));
        ValidationResponseData paid = player.Await(purchases.ValidatePlayStoreReceipt(proof, "chest", PurchaseKind.OneTime));
        Assert.Equal((ValidationStatus.Success, 80L), (paid.Status, paid.Pending![0].Bundle!.Consumables![0].Quantity));
        Assert.Equal(ValidationStatus.Failure, player.Await(purchases.ValidatePlayStoreReceipt(proof, "chest", PurchaseKind.OneTime)).Status);
        proof = player.Await(purchases.CreateCheckoutSession(chest, null, InAppPurchasePlatform.Ios));
        Assert.Equal(ValidationStatus.Success, player.Await(purchases.ValidateAppStoreReceipt(proof)).Status);
        StripePurchaseData onPage = new() { ProductId = "chest", PriceId = "p1" };
        proof = player.Await(purchases.CreateStripeCheckoutSession(onPage, null, InAppPurchasePlatform.Android)).CheckoutSessionId!;
        Assert.Equal(ValidationStatus.Success, player.Await(purchases.ValidateStripeReceipt(proof)).Status);
        Assert.Equal("chest", Assert.Single(player.Await(purchases.GetStripeProducts(InAppPurchasePlatform.Android))).Sku);
        Assert.Equal(3, player.Await(inventory.SyncInventoryAsync()).PendingDeliveries!.Count);
    }

    [Fact]
    public void A_purchase_with_a_mistake_is_never_sent()
    {
        SignIn();
        Assert.StartsWith("Unsupported platform: 5", Refuse<ArgumentOutOfRangeException>(new(), (InAppPurchasePlatform)5));
        Assert.StartsWith("ProductId cannot be null or empty", Refuse<ArgumentException>(new()));
        InAppPurchaseIntent nameless = new() { OneTimePurchase = new() { Consumables = [new()] } }, odd = new() { Kind = (PurchaseKind)3 };
        Assert.StartsWith("Consumable.ItemTypeId cannot be null or empty", Refuse<ArgumentException>(new() { ProductId = "chest", Intent = nameless }));
        Assert.StartsWith("Unsupported kind value: 3", Refuse<ArgumentOutOfRangeException>(new() { ProductId = "chest", Intent = odd }));
        Assert.DoesNotContain(home.Calls, call => call.Contains("Checkout"));

        string Refuse<T>(InAppPurchaseData purchase, InAppPurchasePlatform platform = InAppPurchasePlatform.Android) where T : Exception =>
            Assert.Throws<T>(() => player.Await(purchases.CreateCheckoutSession(purchase, null, platform))).Message;
    }

    [Fact]
    public void The_backend_knows_the_push_token_while_somebody_is_signed_in()
    {
        using FcmTokenLifecycle lifecycle = new(push, player.Events, MobilePlatform.Android);
        lifecycle.TokenReceived("one");
        Assert.False(lifecycle.IsTokenRegistered);
        string id = SignIn();
        Assert.Equal(("one", true), (Registered(), lifecycle.IsTokenRegistered));
        lifecycle.TokenReceived("two");
        lifecycle.TokenReceived("three");
        lifecycle.TokenReceived("three");
        player.Settle();
        Assert.Equal(("three", 3), (Registered(), home.Calls.Count(call => call.Contains("FcmTokenUpdate"))));

        FcmSendEvent sent = player.Await(push.SendPushDebug(id, "Hello", null, new() { ["a"] = "b" }))!;
        Assert.Equal(FcmSendStatus.Success, sent.Status);
        player.Await(push.NotificationConsumed(sent.MessageId!, 7, FcmConsumptionType.Clicked));
        List<FcmNotificationConsumption> opened = [new() { MessageId = "unknown" }, new() { MessageId = sent.MessageId }];
        Assert.Equal([sent.MessageId!], player.Await(push.NotificationsConsumed(opened)));
        Assert.Equal(7, Assert.Single(player.Await(push.GetUserEventsDebug(id))).ConsumedEvent!.ClientUnix);
        Assert.Equal(("Hello", "b"), (player.Await(push.GetPushDebug(sent.MessageId!))!.Titles!["en"], player.Await(push.GetPushDebug(sent.MessageId!))!.Data!["a"]));

        player.Await(player.Api.LogoutAsync(false));
        Assert.False(lifecycle.IsTokenRegistered);
        SignIn();
        Assert.Equal("three", Registered());
        Assert.Contains(home.Calls, call => call.Contains("FcmTokenDelete"));
        Assert.DoesNotContain(player.Lines, line => line.Text.Contains("three"));

        string? Registered() => player.Await(push.GetToken())!.Token?.Token;
    }

    [Fact]
    public void A_token_that_did_not_arrive_goes_out_with_the_next_chance()
    {
        using FcmTokenLifecycle lifecycle = new(push, player.Events, MobilePlatform.Android);
        SignIn();
        home.Faults.Fail("FcmTokenUpdate");
        lifecycle.TokenReceived("one");
        player.Settle();
        Assert.EndsWith("pendingSend=True sending=False serverFcmUnsupported=False", lifecycle.Describe());
        lifecycle.TokenReceived("one");
        player.Settle();
        Assert.True(lifecycle.IsTokenRegistered);
        Assert.Empty(player.Logged(LogLevel.Error));
    }

    /// <summary>The test's runner waits for all that was started in a test, and only frames bring that to its end.</summary>
    string SignIn()
    {
        string id = player.SignIn();
        player.Settle();
        return id;
    }
}
