using Engine;
using Quelto.Identity;
using Quelto.Identity.StickyId.Android;
using Quelto.Norvek;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;
using Wire = Norvek.Protobuf;

namespace Backend.Tests.SignIn;

/// <summary>Players of versions that made the device's id of its hardware.</summary>
public sealed class LegacyMigrationTests : IDisposable, INativeIds, ILegacyDeviceMigrator
{
    static readonly string OldId = StickyIdHash.Sha256Hex("com.kestrune:gsf:17");

    readonly FakeTimeProvider serverClock = new(Home.Morning);
    readonly Home home;
    LegacyMigrationChoice choice;
    LegacyAccountConflict? asked;
    bool isDone;

    public LegacyMigrationTests() => home = new(clock: serverClock);

    public byte[]? MediaDrmId => null;
    public string? GsfId => "17";
    public string? AndroidId => null;
    public string DeviceId => "";

    bool ILegacyDeviceMigrator.IsMigrationComplete => isDone;

    public void Dispose()
    {
        LegacyDeviceMigratorRegistry.Migrator = null;
        home.Dispose();
    }

    [Fact]
    public void Who_is_known_by_his_devices_old_id_keeps_his_account()
    {
        Wire.Session old = home.SignInDevice(OldId);
        using (Player player = Start(old))
        {
            List<LegacyMigrationResult> heard = [];
            player.Events.OnLegacyMigrationAttempted += attempt => heard.Add(attempt.Result);
            Assert.Equal(old.UserId, player.SignIn());
            Assert.Equal([LegacyMigrationResult.Migrated], heard);
            string now = QueltoPlimsaServices.Get<IIdentityService>().GetStickyId()!;
            Assert.Equal([now], player.Await(Debug.GetLinkedDeviceIdsAsync()));
            Assert.Equal((now, null, true), (Debug.StickyMigratedTo, Debug.PendingUnlinkLegacyId, Debug.IsLegacyMigrationComplete));
            Assert.DoesNotContain(player.Lines, line => line.Text.Contains(OldId) || line.Text.Contains(now));
            Assert.Empty(player.Logged(LogLevel.Error));
        }
        using (Player player = Start(null)) Assert.Equal(old.UserId, player.SignIn());
        Assert.NotEqual(old.UserId, home.SignInDevice(OldId).UserId);
    }

    /// <summary>The old id may be another device's, too.</summary>
    [Fact]
    public void Two_accounts_stay_apart_when_nobody_can_tell_whose_they_are()
    {
        string own;
        using (Player player = new(home)) own = player.SignIn();
        string other = home.SignInDevice(OldId).UserId;
        serverClock.Advance(TimeSpan.FromHours(1));
        using (Player player = Start(null))
        {
            Assert.Equal(own, player.SignIn());
            Assert.Equal((LegacyMigrationResult.Aborted, LegacyAccountConflictReason.DeviceIdOwnedByAnotherAccount, other),
                (Debug.LastAttempt!.Result, Debug.LastAttempt.ConflictReason, Debug.LastAttempt.LegacyUserId));
        }
        int calls = home.SignIns.Length;
        using (Player player = Start(null)) Assert.Equal(own, player.SignIn());
        Assert.Single(home.SignIns[calls..]);
        Assert.Equal(other, home.SignInDevice(OldId).UserId);
    }

    /// <summary>Nobody has the old id, and the line is bad at the first start.</summary>
    [Fact]
    public void Whoever_has_gone_over_keeps_the_account_of_his_device()
    {
        string own;
        Session session;
        using (Player player = new(home, games: "nova"))
        {
            own = player.SignIn();
            session = player.Await(player.Api.AuthenticateWithPlatformAsync(null));
            player.Api.SaveSessionInfo(session);
            player.Settle();
        }
        serverClock.Advance(TimeSpan.FromHours(1));
        home.Faults.Fail("LinkDevice");
        for (int start = 1; start <= 2; start++)
            using (Player player = new(home, device: this)) Assert.Equal(session.UserId, player.SignIn());
        Assert.Contains(own, home.Users().Keys);
    }

    /// <summary>Signing in makes an account for an id that nobody has. It must not take the place of the player's.</summary>
    [Theory]
    [InlineData(true, "norvek.refresh_token", "made up")]
    [InlineData(true, "norvek.token_created_at", "long ago")]
    [InlineData(false, "norvek.refresh_token", "made up")]
    [InlineData(false, "norvek.token_created_at", "long ago")]
    public void A_lost_session_leads_to_the_account_that_the_player_had(bool isKnownByPresentId, string lost, string value)
    {
        string own = "";
        Wire.Session? old = isKnownByPresentId ? null : home.SignInDevice(OldId);
        if (isKnownByPresentId)
            using (Player player = new(home)) own = player.SignIn();
        serverClock.Advance(TimeSpan.FromHours(1));
        using (Player player = Start(old))
        {
            QueltoPlimsaServices.Get<IKeychainService>().SetString(lost, value);
            Assert.Equal(old?.UserId ?? own, player.SignIn());
            Assert.Equal(LegacyMigrationResult.Migrated, Debug.LastAttempt!.Result);
        }
        using (Player player = Start(null)) Assert.Equal(old?.UserId ?? own, player.SignIn());
    }

    [Fact]
    public void A_fresh_installation_never_tries_the_old_id()
    {
        string other = home.SignInDevice(OldId).UserId;
        using Player player = Start(null);
        Assert.NotEqual(other, player.SignIn());
        Assert.Null(Debug.LastAttempt);
        Assert.Equal(2, home.SignIns.Length);
    }

    /// <summary>The game knows ids that the client doesn't, and decides itself.</summary>
    [Theory]
    [InlineData(LegacyMigrationChoice.KeepLegacyAccount)]
    [InlineData(LegacyMigrationChoice.KeepActiveAccount)]
    public void The_game_may_make_one_account_of_two(LegacyMigrationChoice decision)
    {
        choice = decision;
        string own, other = home.SignInDevice("an id of the game's own").UserId;
        using (Player player = new(home)) own = player.SignIn();
        serverClock.Advance(TimeSpan.FromHours(1));
        LegacyDeviceMigratorRegistry.Register(this);
        using (Player player = new(home))
        {
            string remaining = decision == LegacyMigrationChoice.KeepLegacyAccount ? other : own;
            Assert.Equal(remaining, player.SignIn());
            Assert.Equal((own, other), (asked!.ActiveAccount.UserId, asked.LegacyAccount.UserId));
            Assert.Equal(LegacyMigrationResult.Migrated, Debug.LastAttempt!.Result);
            Assert.Equal(2, player.Await(Debug.GetLinkedDeviceIdsAsync()).Count);
            Assert.Equal(remaining, player.Await(Debug.EnsureAccountForDeviceIdAsync("an id of the game's own")));
        }
    }

    /// <summary>An old id of an account that isn't there any more.</summary>
    [Fact]
    public void What_cant_be_taken_off_an_account_is_given_up_after_some_launches()
    {
        for (int launch = 1; launch <= 5; launch++)
        {
            using Player player = new(home);
            if (launch == 1)
            {
                Preferences.SetText("norvek.sticky_id.unlink_pending", OldId);
                Preferences.SetText("norvek.sticky_id.unlink_pending_user", "somebody");
            }
            player.SignIn();
            Assert.Equal(launch < 5 ? (OldId, null) : (null, OldId), (Debug.PendingUnlinkLegacyId, Debug.AbandonedUnlinkLegacyId));
            player.Settle();
        }
    }

    static ILegacyMigrationDebugService Debug => NorvekPackage.LegacyMigrationDebugService;

    /// <param name="stored">The session that an older version has left.</param>
    Player Start(Wire.Session? stored)
    {
        Player player = new(home, device: this);
        if (stored == null) return player;
        IKeychainService keychain = QueltoPlimsaServices.Get<IKeychainService>();
        keychain.SetString("norvek.token", stored.Token);
        keychain.SetString("norvek.refresh_token", stored.RefreshToken);
        keychain.SetString("norvek.token_created_at", DateTime.UtcNow.ToBinary().ToString());
        return player;
    }

    void ILegacyDeviceMigrator.SetMigrationComplete(bool complete) => isDone = complete;
    string? ILegacyDeviceMigrator.GetLegacyDeviceId() => "an id of the game's own";
    void ILegacyDeviceMigrator.SetLegacyDeviceId(string? deviceId) { }
    void ILegacyDeviceMigrator.OnMigrationFinished(LegacyMigrationResult result) => isDone = result == LegacyMigrationResult.Migrated;

    Task<LegacyMigrationChoice> ILegacyDeviceMigrator.ResolveConflictAsync(LegacyAccountConflict conflict, CancellationToken cancellationToken)
    {
        asked = conflict;
        return Task.FromResult(choice);
    }
}
