/*
 * Checks how installations of one player take turns at saving objects. An installation calls
 * Synchronize to ask for the turn and Complete to finish taking it, and only then is Put accepted.
 * Held reads what is stored without naming an installation, so it shows the outcome of a call
 * whatever its answer said. Objects carry a sequence that has to rise, and support can lay an
 * override over one, which sends the installation back to Synchronize.
 */
using Google.Protobuf.WellKnownTypes;
using Grpc.Core;
using Norvek.Protobuf;
using CompleteStatus = Norvek.Protobuf.SyncedStorageCompleteSyncResp.Types.CompleteSyncStatus;
using Metadata = Grpc.Core.Metadata;
using PutStatus = Norvek.Protobuf.SyncedStoragePutObjectsAtomicResp.Types.PutObjectsStatus;
using SyncAnswer = Norvek.Protobuf.SyncedStorageSynchronizeResp.Types.SynchronizeStatus;

namespace Backend.Tests.Server;

public sealed class StorageTests : SignedInTests
{
    SyncedStorage.SyncedStorageClient Client => new(server.Invoker);

    [Fact]
    public async Task A_second_installation_gets_what_the_first_has_saved_and_writes_in_its_turn()
    {
        Assert.Equal(PutStatus.SyncRequired, Put("phone", ("money", 1)).Status);
        Assert.Equal(SyncAnswer.DeviceBecomingMaster, Synchronize("phone").SyncStatus);
        // Synchronizing alone isn't enough: saving stays closed until the phone has completed.
        Assert.Equal(PutStatus.SyncRequired, Put("phone", ("money", 1)).Status);
        Assert.Equal(CompleteStatus.Success, Complete("phone", ("money", 1)));
        // A new object may begin at any sequence, here 7. Money has to rise from 1.
        Assert.Equal(PutStatus.Success, Put("phone", ("money", 2), ("pets", 7)).Status);
        Assert.Equal(SyncAnswer.AlreadyMaster, Synchronize("phone").SyncStatus);
        await server.Restart();

        SyncedStorageSynchronizeResp takeover = Synchronize("tablet");
        Assert.Equal(Content("money", 2), takeover.DeviceBecomingMasterData.Objects["money"].Data);
        Assert.Equal([("money", 2L), ("pets", 7L)], takeover.Metadata.Select(held => (held.Key, held.Value.Sequence)).Order());
        // Completing succeeds although pets is sent with 6 and 7 is held. The lower one is passed
        // over, as the 7 read below shows.
        Assert.Equal(CompleteStatus.Success, Complete("tablet", ("money", 3), ("pets", 6)));
        Assert.Equal(PutStatus.SyncRequired, Put("phone", ("money", 9)).Status);
        Assert.False(Client.SyncedStorageDeleteObjects(new() { InstallationId = "phone", Keys = { "money" } }, Headers).Success);
        // Money 3 isn't above the 3 held, and that one mismatch refuses the whole put: pets stays
        // at 7 although 8 alone would have been in order.
        SyncedStoragePutObjectsAtomicResp refused = Put("tablet", ("money", 3), ("pets", 8));
        Assert.Equal((PutStatus.SequenceOutOfOrder, 3L), (refused.Status, Assert.Single(refused.SequenceMismatches).Value));
        Assert.Equal((3, 7), (Held("money")!.Sequence, Held("pets")!.Sequence));
        Assert.Equal(PutStatus.Success, Put("tablet", ("money", 4), ("pets", 8)).Status);
    }

    /// <summary>When the clock is set back, that hour is far away.</summary>
    [Theory]
    [InlineData(15)]
    [InlineData(-3600)]
    public void Who_synchronises_keeps_others_waiting_until_his_deadline(int seconds)
    {
        SyncedStorageSynchronizeResp first = Synchronize("phone");
        // Asking again while it is synchronizing gives the phone the very same answer, so a
        // repeated call is harmless to its turn.
        Assert.Equal(first, Synchronize("phone"));
        SyncedStorageSynchronizeResp waiting = Synchronize("tablet");
        Assert.Equal((SyncAnswer.OtherDeviceSyncing, "phone"), (waiting.SyncStatus, waiting.OtherDeviceSyncingData.ActiveSyncData.SyncingInstallationId));
        Assert.Equal(CompleteStatus.FailureNotSyncing, Complete("tablet", ("money", 1)));
        // After 15 seconds the phone's turn is over. A clock set back by an hour ends it too, or
        // the tablet would have to wait that hour and the 15 seconds.
        server.Pass(TimeSpan.FromSeconds(seconds));
        Assert.Equal(SyncAnswer.DeviceBecomingMaster, Synchronize("tablet").SyncStatus);
        // The phone has lost its turn and can no longer complete, so its late objects can't get in
        // between those of the tablet.
        Assert.Equal(CompleteStatus.FailureNotSyncing, Complete("phone", ("money", 1)));
        Assert.Equal(CompleteStatus.Success, Complete("tablet"));
        // Both refused completions sent money, and the successful one sent nothing, so nothing may
        // be stored.
        Assert.Null(Held("money"));
    }

    [Fact]
    public async Task A_gift_from_support_arrives_with_the_next_save()
    {
        Synchronize("phone");
        Complete("phone", ("money", 1));
        await server.Override(session.UserId, "money", Content("money", 1000));
        // The phone still has the turn and its sequence is in order. The waiting override alone
        // makes the server refuse the put.
        Assert.Equal(PutStatus.SyncRequired, Put("phone", ("money", 2)).Status);
        SyncedStorageSynchronizeResp answer = Synchronize("phone");
        SyncedStorageOverrideObject gift = answer.AlreadyMasterApplyOverridesData.ServerOverrides["money"];
        Assert.Equal((SyncAnswer.AlreadyMasterApplyOverrides, true, Content("money", 1000)), (answer.SyncStatus, answer.Metadata["money"].Override, gift.Data));

        // The token must be the one that came with the gift. With another, the object sent along
        // isn't saved either, and money stays at 1.
        SyncedStorageCompleteSyncReq done = new() { InstallationId = "phone", OverrideTokens = { ["money"] = "another" }, Objects = { Object("money", 3) } };
        Assert.Equal(CompleteStatus.FailureOverrideTokenMismatch, Client.SyncedStorageCompleteSync(done, Headers).Status);
        Assert.Equal(1, Held("money")!.Sequence);

        // The game couldn't use it: it may save, and is given the gift again at its next start.
        Assert.Equal(CompleteStatus.Success, Complete("phone"));
        Assert.Equal(PutStatus.Success, Put("phone", ("money", 2)).Status);
        Assert.Equal(SyncAnswer.AlreadyMasterApplyOverrides, Synchronize("phone").SyncStatus);
        // The same request now passes: the token is right, and sequence 3 is above the 2 saved in
        // between. That uses up the gift, so the next synchronize no longer offers it.
        done.OverrideTokens["money"] = gift.Token;
        Assert.Equal(CompleteStatus.Success, Client.SyncedStorageCompleteSync(done, Headers).Status);
        Assert.Equal(SyncAnswer.AlreadyMaster, Synchronize("phone").SyncStatus);
    }

    [Fact]
    public void A_lost_answer_leaves_the_object_saved()
    {
        Synchronize("phone");
        Complete("phone");
        server.Faults.Fail("SyncedStoragePutObjectsAtomic");
        Assert.Equal(StatusCode.Unavailable, TestServer.StatusOf(() => Put("phone", ("money", 1))));
        Assert.Null(Held("money"));
        // The caller sees Unavailable in both cases, and only Held tells them apart: a failed call
        // has saved nothing, whereas here the put was carried out. Sequence 1 can be sent again
        // because the first attempt left no trace.
        server.Faults.LoseAnswer("SyncedStoragePutObjectsAtomic");
        Assert.Equal(StatusCode.Unavailable, TestServer.StatusOf(() => Put("phone", ("money", 1))));
        Assert.Equal(1, Held("money")!.Sequence);
    }

    Metadata Headers => TestServer.Of(session);

    /// <summary>A map in an order that isn't the alphabet's, which the game compares as text.</summary>
    static Struct Content(string key, long value) => new() { Fields = { ["z"] = Value.ForString(key), ["a"] = Value.ForNumber(value) } };

    /// <summary>
    /// The sequence is also the number inside the data, so a test can tell from the content which
    /// save it is looking at.
    /// </summary>
    static SyncedStorageObject Object(string key, long sequence) => new() { Key = key, Sequence = sequence, Data = Content(key, sequence) };

    SyncedStorageSynchronizeResp Synchronize(string installation) => Client.SyncedStorageSynchronize(new() { InstallationId = installation }, Headers);

    /// <summary>
    /// Without objects this completes the turn and saves nothing.
    /// </summary>
    CompleteStatus Complete(string installation, params (string, long)[] objects) => Client.SyncedStorageCompleteSync(
        new() { InstallationId = installation, Objects = { objects.Select(saved => Object(saved.Item1, saved.Item2)) } }, Headers).Status;

    SyncedStoragePutObjectsAtomicResp Put(string installation, params (string, long)[] objects) => Client.SyncedStoragePutObjectsAtomic(
        new() { InstallationId = installation, Objects = { objects.Select(saved => Object(saved.Item1, saved.Item2)) } }, Headers);

    /// <summary>
    /// Null means that the server holds no object under this key.
    /// </summary>
    SyncedStorageObject? Held(string key) => Client.SyncedStorageGetObjects(new() { Keys = { key } }, Headers).Objects.GetValueOrDefault(key);
}
