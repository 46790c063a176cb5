using Norvek.Protobuf;
using Status = Norvek.Protobuf.ValidationResponseData.Types.ValidationStatus;

namespace Backend.Tests.Server;

public sealed class StoreTests : SignedInTests
{
    [Fact]
    public void A_purchase_gives_what_the_product_says_once()
    {
        InAppPurchase.InAppPurchaseClient store = new(server.Invoker);
        InAppPurchaseIntent greedy = new() { OneTimePurchase = new() { Items = new() { Consumables = { ["gems"] = new() { Quantity = 1_000_000 } } } } };
        string proof = store.CreatePlayStoreCheckoutSession(
            new() { InstallationId = "phone", Purchase = new() { StoreProductId = "chest", Intent = greedy } }, TestServer.Of(session)).CheckoutSessionId;
        Assert.Equal(Status.Failure, Validate("tablet").Status);
        ValidationResponseData bought = Validate("phone");
        Assert.Equal(Status.Success, bought.Status);
        Assert.Equal(Status.Failure, Validate("phone").Status);

        server.Pass(TimeSpan.FromDays(1));
        Assert.Equal(bought.RewardData.Pending, Sync().PendingDeliveries.Purchases);
        Take(bought);
        Take(bought);
        InventorySyncResp taken = Sync();
        Assert.Empty(taken.PendingDeliveries.Purchases);
        Assert.Equal(80, taken.Owned.Consumables["gems"].Item.Quantity);
        Assert.Equal("no adverts", Assert.Single(taken.Owned.Expiring).Key);
        server.Pass(TimeSpan.FromHours(1));
        Assert.Empty(Sync().Owned.Expiring);

        ValidationResponseData Validate(string installation) => store.ValidatePlayStoreReceipt(
            new() { PurchaseToken = proof, StoreProductId = "chest", InstallationId = installation }, TestServer.Of(session)).ValidationResponseData;
    }

    void Take(ValidationResponseData bought) =>
        new Inventory.InventoryClient(server.Invoker).AckDelivery(new() { AckIds = { bought.RewardData.Pending[0].Bundle.AckId } }, TestServer.Of(session));

    InventorySyncResp Sync() => new Inventory.InventoryClient(server.Invoker).Sync(new() { InstallationId = "phone" }, TestServer.Of(session));

    [Fact]
    public async Task A_tester_fills_catalogue_and_inventory()
    {
        await server.Restart(debug: true);
        Inventory.InventoryClient client = new(server.Invoker);
        InventoryItemType[] types = [new() { Id = "gems", Description = "Gems" }, new() { Id = "hat" }, new() { Id = "old" }];
        client.AddInventoryItemTypeDebug(new() { ItemTypes = { types } }, TestServer.Of(session));
        client.DeleteInventoryItemTypeDebug(new() { ItemTypeIds = { "old", "unknown" } }, TestServer.Of(session));
        Assert.Equal(types[..2], client.GetItemTypes(new(), TestServer.Of(session)).ItemTypes);

        InventoryOwned owned = new() { Permanent = { ["hat"] = new() { ItemTypeId = "hat" } } };
        InventoryPendingDeliveryBundle gift = new() { Source = InventoryPendingDeliveryBundle.Types.Source.Gift };
        client.AddInventoryItemsDebug(new() { Owned = owned, PendingDeliveries = new() { Purchases = { gift, gift } } }, TestServer.Of(session));
        Assert.Equal(owned, Sync().Owned);
        Assert.Equal(2, Sync().PendingDeliveries.Purchases.DistinctBy(delivery => delivery.Bundle.AckId).Count());
    }

    [Fact]
    public async Task A_device_notifies_the_player_who_uses_it_now()
    {
        await server.Restart(debug: true);
        Fcm.FcmClient pushes = new(server.Invoker);
        Session other = server.SignInDevice("device B");
        Assert.Null(pushes.FcmTokenGet(new(), TestServer.Of(session)).Data.Token);
        Assert.Equal(FcmTokenAction.Types.TokenActionType.Create, Update(session));
        Assert.Equal(FcmTokenAction.Types.TokenActionType.Resend, Update(session));
        string message = Send(FcmSendEvent.Types.SendStatus.Success);
        Assert.Equal(FcmTokenAction.Types.TokenActionType.Create, Update(other));
        Send(FcmSendEvent.Types.SendStatus.NoToken);

        FcmNotificationsConsumedReq opened = new();
        foreach (string id in (string[])[message, "never sent"]) opened.Consumptions.Add(new FcmNotificationConsumption { MessageId = id });
        Assert.Empty(pushes.FcmNotificationsConsumed(opened, TestServer.Of(other)).AckedMessageIds);
        Assert.Equal([message], pushes.FcmNotificationsConsumed(opened, TestServer.Of(session)).AckedMessageIds);
        var events = pushes.FcmDebugUserEventsGet(new() { UserId = session.UserId }, TestServer.Of(session)).Pushes;
        Assert.Equal([true, false], events.Select(push => push.ConsumedEvent != null));

        FcmTokenAction.Types.TokenActionType Update(Session who) =>
            pushes.FcmTokenUpdate(new() { Token = "this device" }, TestServer.Of(who)).Data.LastAction.ActionType;
        string Send(FcmSendEvent.Types.SendStatus expected)
        {
            FcmSendEvent sent = pushes.FcmDebugSendPush(new() { UserId = session.UserId, Title = "Come back" }, TestServer.Of(session)).Event;
            Assert.Equal(expected, sent.Status);
            return sent.MsgId;
        }
    }
}
