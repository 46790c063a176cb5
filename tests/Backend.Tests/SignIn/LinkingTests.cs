using System.Reflection;
using Engine;
using Quelto.Identity;
using Quelto.Norvek;
using Quelto.Norvek.Internal;
using Quelto.Norvek.Services;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core;

namespace Backend.Tests.SignIn;

/// <summary>Other ways to the same account, and what happens when they lead to another one.</summary>
public sealed class LinkingTests : IDisposable
{
    readonly Home home = new();

    public void Dispose() => home.Dispose();

    [Fact]
    public void A_player_links_his_platforms_account_and_takes_it_off_again()
    {
        using Player player = new(home, games: "nova");
        player.SignIn();
        List<LinkResult> results = [];
        player.Events.OnAccountLinked += results.Add;
        Assert.False(player.Await(player.Api.IsPlatformLinkedAsync()));
        Assert.Equal(LinkResult.Success, player.Await(player.Api.LinkPlatformAccountAsync()));
        Assert.True(player.Api.IsPlatformLinked);
        Assert.True(player.Await(player.Api.IsPlatformLinkedAsync()));
        LinkedProvidersSnapshot linked = player.Await(player.Api.GetLinkedProvidersAsync());
        Assert.Equal([NorvekLoginType.GooglePlayGames], linked.Providers);
        Assert.Equal([AuthIdentityGroup.Google], linked.LinkedGroups);
        Assert.Equal(LinkResult.Fail, player.Await(player.Api.LinkAccountAsync(NorvekLoginType.EmailCode)));
        Assert.True(player.Await(player.Api.UnlinkPlatformAccountAsync()));
        Assert.False(player.Api.IsPlatformLinked);
        Assert.Empty(player.Await(player.Api.GetLinkedProvidersAsync()).LinkedGroups);
        Assert.Equal([LinkResult.Success], results);
    }

    [Fact]
    public void Who_doesnt_want_to_sign_in_is_left_alone()
    {
        using Player player = new(home);
        player.SignIn();
        Assert.Equal(LinkResult.Cancel, player.Await(player.Api.LinkPlatformAccountAsync()));
        Assert.False(player.Api.IsPlatformLinked);
        Assert.Empty(player.Logged(LogLevel.Error));
    }

    [Fact]
    public void Who_has_linked_his_account_reads_so_without_a_server_too()
    {
        using (Player player = new(home, games: "nova"))
        {
            player.SignIn();
            player.Await(player.Api.LinkPlatformAccountAsync());
            home.StopServer();
            Assert.True(player.Await(player.Api.IsPlatformLinkedAsync()));
            Assert.Empty(player.Logged(LogLevel.Error));
        }
        using (Player player = new(home)) Assert.True(player.Await(player.Api.IsPlatformLinkedAsync()));
    }

    /// <summary>After each sign-in the game asks what is linked, and the player may press the button meanwhile.</summary>
    [Fact]
    public void An_answer_from_before_the_link_doesnt_take_it_back()
    {
        using Player player = new(home, games: "nova");
        player.SignIn();
        player.Settle();
        SlowAccounts line = SlowAccounts.Begin();
        Task<LinkedProvidersSnapshot> asked = player.Api.GetLinkedProvidersAsync();
        player.Await(line.Answered.Task);
        Assert.Equal(LinkResult.Success, player.Await(player.Api.LinkPlatformAccountAsync()));
        line.Arrives.SetResult();
        Assert.Equal([AuthIdentityGroup.Google], player.Await(asked).LinkedGroups);
        Assert.Equal([NorvekLoginType.GooglePlayGames], player.Api.GetCachedLinkedProviders().Providers);
    }

    [Fact]
    public void An_answer_about_one_player_says_nothing_of_the_next()
    {
        Norvek.Protobuf.Session next = home.SignInDevice("another device");
        using Player player = new(home, games: "nova");
        player.SignIn();
        player.Await(player.Api.LinkPlatformAccountAsync());
        player.Settle();
        SlowAccounts line = SlowAccounts.Begin();
        Task<LinkedProvidersSnapshot> asked = player.Api.GetLinkedProvidersAsync();
        player.Await(line.Answered.Task);
        player.Await(player.Api.LogoutAsync(false));
        player.Api.SaveSessionInfo(new() { UserId = next.UserId, Token = next.Token, RefreshToken = next.RefreshToken });
        player.SignIn();
        player.Await(StorageModule.Api.EnsureSyncedAsync());
        line.Arrives.SetResult();
        player.Await(asked);
        Assert.Empty(player.Await(StorageModule.Api.LoadAsync<LinkedAuthProvidersCache>()).LinkedGroups);
    }

    [Fact]
    public void Who_could_not_link_on_a_bad_line_can_do_it_later()
    {
        using Player player = new(home, games: "nova");
        IIdentityService identity = QueltoPlimsaServices.Get<IIdentityService>();
        Assert.Equal(identity.GetStickyId(), player.Await(identity.GetUserIdOrStickyIdAsync()));
        player.SignIn();
        home.Faults.Fail("GetCode", 2);
        Assert.Equal(identity.GetStickyId(), player.Await(identity.GetUserIdOrStickyIdAsync()));
        Assert.Equal(LinkResult.Fail, player.Await(player.Api.LinkPlatformAccountAsync()));
        Assert.Equal(LinkResult.Success, player.Await(player.Api.LinkPlatformAccountAsync()));
        Assert.Equal("nova", identity.GetUserIdOrStickyId());
    }

    /// <summary>Which of the two accounts remains, and who is signed in then.</summary>
    [Theory]
    [InlineData(AccountConflictChoice.KeepCurrentAccount, LinkOrMergeStatus.Merged, false)]
    [InlineData(AccountConflictChoice.SwitchToIncomingAccount, LinkOrMergeStatus.Merged, true)]
    [InlineData(AccountConflictChoice.KeepCurrentAccount, LinkOrMergeStatus.Merged, false, true)]
    [InlineData(AccountConflictChoice.SwitchToIncomingAccount, LinkOrMergeStatus.Merged, true, true)]
    [InlineData(AccountConflictChoice.Abort, LinkOrMergeStatus.Aborted, false)]
    public void Two_accounts_become_the_one_that_the_player_chooses(AccountConflictChoice choice, LinkOrMergeStatus status, bool isSwitch, bool isAnswerLost = false)
    {
        if (isAnswerLost) home.Faults.LoseAnswer("MergeAccount");
        string first = LinkFirst();
        using Player player = new(home, games: "nova", folder: home.GameFolder + "2");
        string own = player.SignIn();
        Assert.NotEqual(first, own);
        Chooser chooser = new(choice);
        string? announced = null;
        player.Events.OnAuthenticationCompleted += (userId, _) => announced = userId;
        LinkOrMergeResult result = player.Await(player.Api.LinkOrMergePlatformAccountAsync(chooser));
        Assert.Equal((status, choice), (result.Status, result.Choice));
        Assert.Equal((own, first), (chooser.Conflict!.Current.UserId, chooser.Seen!.UserId));
        Assert.Equal((isSwitch ? first : own, isSwitch ? first : null), (player.Api.UserId, announced));

        Account account = player.Await(NorvekPackage.AccountService!.GetCurrentAccountAsync());
        Assert.Equal(player.Api.UserId, account.User!.Id);
        bool isMerged = status == LinkOrMergeStatus.Merged;
        Assert.Equal((isMerged, isMerged ? 2 : 1), (account.User.GoogleId == "nova", account.Devices!.Count));
        string behind = player.Await(player.Api.AuthenticateWithPlatformAsync(null)).UserId!;
        Assert.Equal(isMerged ? player.Api.UserId : first, behind);
    }

    /// <summary>He reads which two accounts he has, and links an address meanwhile that leads to a third one.</summary>
    [Fact]
    public void A_decision_between_two_accounts_touches_no_third_one()
    {
        using (Player mira = new(home, folder: home.GameFolder + "3"))
        {
            mira.SignIn();
            mira.Await(mira.Api.RequestEmailLinkCodeAsync("mira@example.com"));
            Assert.Equal(LinkResult.Success, mira.Await(mira.Api.LinkEmailAccountWithCodeAsync("mira@example.com", home.LastMail!.Code)));
        }
        LinkFirst();
        using Player player = new(home, games: "nova", folder: home.GameFolder + "2");
        string own = player.SignIn();
        Chooser chooser = new(AccountConflictChoice.SwitchToIncomingAccount, async conflict =>
        {
            Assert.Equal(LinkResult.AnotherAccountAlreadyExists, await player.Api.LinkEmailAccountAsync("mira@example.com", "a password"));
            await Assert.ThrowsAsync<InvalidOperationException>(() => conflict.PreviewIncomingAsync());
            Assert.Equal(MergeFailureReason.MergeInProgress,
                (await player.Api.MergeAccountsAsync(new Decider(AccountMergeOption.KeepOther), player.Api.AuthToken)).FailureReason);
        });
        Assert.Equal(LinkOrMergeErrorCode.ConflictChanged, player.Await(player.Api.LinkOrMergePlatformAccountAsync(chooser)).ErrorCode);
        Assert.Equal((own, own), (player.Api.UserId, player.Await(NorvekPackage.AccountService!.GetCurrentAccountAsync()).User!.Id));
    }

    [Fact]
    public void A_merge_that_nobody_could_confirm_is_found_out_by_the_next_try()
    {
        string first = LinkFirst();
        using Player player = new(home, games: "nova", folder: home.GameFolder + "2");
        player.SignIn();
        Assert.Equal(LinkResult.AnotherAccountAlreadyExists, player.Await(player.Api.LinkPlatformAccountAsync()));
        home.Faults.LoseAnswer("MergeAccount");
        home.Faults.Fail("SessionRefresh", 99);
        Assert.Equal(MergeFailureReason.MergeRpcFailed, Merge());
        home.Faults.Fail("SessionRefresh", 0);
        Assert.Equal(MergeFailureReason.None, Merge());
        Assert.Equal((first, first), (player.Api.UserId, player.Await(NorvekPackage.AccountService!.GetCurrentAccountAsync()).User!.Id));

        MergeFailureReason Merge() =>
            player.Await(player.Api.MergeAccountsAsync(new Decider(AccountMergeOption.KeepOther), player.Api.AuthToken)).FailureReason;
    }

    [Fact]
    public void Without_somebody_to_decide_nothing_is_linked()
    {
        using Player player = new(home, games: "nova");
        player.SignIn();
        Assert.Equal(LinkOrMergeErrorCode.ResolverRequired, player.Await(player.Api.LinkOrMergePlatformAccountAsync()).ErrorCode);
        Assert.False(player.Await(player.Api.IsPlatformLinkedAsync()));
        Task<AccountMergeOption> waiting = player.Api.WaitForMergeCompletedAsync();
        Assert.Equal(MergeFailureReason.NoPendingConflict,
            player.Await(player.Api.MergeAccountsAsync(new Decider(AccountMergeOption.KeepCurrent), player.Api.AuthToken)).FailureReason);
        Assert.ThrowsAny<OperationCanceledException>(() => player.Await(waiting));
    }

    [Fact]
    public void An_address_with_a_password_leads_to_the_account_from_anywhere()
    {
        string own;
        using (Player player = new(home))
        {
            own = player.SignIn();
            player.Await(player.Api.RequestEmailLinkCodeAsync("nova@example.com"));
            Assert.Equal(LinkResult.Success, player.Await(player.Api.LinkEmailAccountWithCodeAsync("nova@example.com", home.LastMail!.Code)));
            Assert.Equal(LinkResult.Success, player.Await(player.Api.LinkEmailAccountAsync("nova@example.com", "secret password")));
            Assert.Equal([AuthIdentityGroup.Email], player.Await(player.Api.GetLinkedProvidersAsync()).LinkedGroups);
        }
        using (Player player = new(home, folder: home.GameFolder + "2"))
        {
            Assert.NotEqual(own, player.SignIn());
            Assert.Equal(LinkResult.AnotherAccountAlreadyExists, player.Await(player.Api.LinkEmailAccountAsync("nova@example.com", "another")));
            Assert.Equal(LinkResult.Fail, player.Await(player.Api.LinkEmailAccountWithCodeAsync("nova@example.com")));
        }
    }

    /// <summary>There are two ways to a Google account, and this version takes the other one.</summary>
    [Fact]
    public void What_an_older_version_has_linked_is_moved_to_the_present_way()
    {
        using Player player = new(home, games: "nova");
        player.SignIn();
        // Each sign-in looks by itself whether there is something to move. It must be through before there is.
        player.Settle();
        LinkedAuthProvidersCache known = player.Await(StorageModule.Api.LoadAsync<LinkedAuthProvidersCache>());
        Assert.True(known.GoogleReconcileCompleted);
        Assert.Equal(LinkResult.Success, player.Await(player.Api.LinkPlatformAccountAsync()));
        known.KnownProviders = [nameof(NorvekLoginType.GoogleSignIn)];
        player.Await(StorageModule.Api.Flush(known));
        Assert.True(player.Await(player.Api.RefreshProviderTransitionAsync(NorvekLoginType.GooglePlayGames)).IsProviderMismatch);
        Assert.Equal(new(GoogleMigrationStatus.Migrated, NorvekLoginType.GoogleSignIn, NorvekLoginType.GooglePlayGames),
            player.Await(player.Api.MigrateGoogleProviderAsync()));
        Assert.Equal([NorvekLoginType.GooglePlayGames], player.Await(player.Api.GetLinkedProvidersAsync()).Providers);
        Assert.Equal(GoogleMigrationStatus.NotNeeded, player.Await(player.Api.MigrateGoogleProviderAsync()).Status);
    }

    /// <summary>Another version may have written the other one.</summary>
    [Fact]
    public void A_sign_in_with_two_names_is_known_by_both()
    {
        LinkedAuthProvidersCache known = new() { KnownProviders = [nameof(NorvekLoginType.Google), nameof(NorvekLoginType.Email), "Later"] };
        Assert.Equal([NorvekLoginType.GooglePlayGames, NorvekLoginType.EmailPassword], known.MakeSnapshot().Providers);
        known.Remove(AuthIdentityGroup.Google);
        Assert.Equal([nameof(NorvekLoginType.Email), "Later"], known.KnownProviders);
    }

    string LinkFirst()
    {
        using Player player = new(home, games: "nova");
        string id = player.SignIn();
        Assert.Equal(LinkResult.Success, player.Await(player.Api.LinkPlatformAccountAsync()));
        return id;
    }

    /// <summary>Looks at the other account before it answers, or does something else meanwhile.</summary>
    sealed class Chooser(AccountConflictChoice choice, Func<AccountConflict, Task>? meanwhile = null) : IAccountConflictResolver
    {
        public AccountConflict? Conflict { get; private set; }
        public AccountConflictIncomingPreview? Seen { get; private set; }

        public async Task<AccountConflictChoice> ResolveAsync(AccountConflict conflict, CancellationToken cancellationToken)
        {
            Conflict = conflict;
            if (meanwhile != null) await meanwhile(conflict);
            else Seen = await conflict.PreviewIncomingAsync(cancellationToken);
            return choice;
        }
    }

    /// <summary>The first answer about the account stays on its way until the test lets it arrive.</summary>
    public class SlowAccounts : DispatchProxy
    {
        bool isAsked;

        public IAccountClient Client { get; set; } = null!;
        public TaskCompletionSource Answered { get; } = new();
        public TaskCompletionSource Arrives { get; } = new();

        public static SlowAccounts Begin()
        {
            INorvekServer server = QueltoPlimsaServices.Get<INorvekServer>();
            IAccountClient slow = Create<IAccountClient, SlowAccounts>();
            SlowAccounts line = (SlowAccounts)slow;
            line.Client = server.GetClient<IAccountClient>();
            server.RegisterClient(slow, true);
            return line;
        }

        protected override object? Invoke(MethodInfo? method, object?[]? args)
        {
            object? answer = method!.Invoke(Client, args);
            if (answer is not Task<Account> account || isAsked) return answer;
            isAsked = true;
            return Late(account);
        }

        async Task<Account> Late(Task<Account> account)
        {
            Account answer = await account;
            Answered.SetResult();
            await Arrives.Task;
            return answer;
        }
    }

    sealed class Decider(AccountMergeOption option) : INorvekAccountMergeHandler
    {
        public Task<AccountMergeOption> MergeAccounts(MergeClientData oldClient, MergeClientData newClient) => Task.FromResult(option);
    }
}
