using Quelto.Norvek;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core;

namespace Backend.Tests.SignIn;

/// <summary>Players who show a code that they got by e-mail. The application asks them for it.</summary>
public sealed class EmailCodeTests : IDisposable, IEmailCodeVerifier, IAccountConflictResolver
{
    const string Address = "nova@example.com";

    readonly Home home = new();
    bool givesUp, needsFreshCode;

    public void Dispose() => home.Dispose();

    Task<string> IEmailCodeVerifier.GetVerificationCodeAsync(string email, CancellationToken cancellationToken) =>
        Task.FromResult(givesUp ? "" : home.LastMail!.Code);

    Task<AccountConflictChoice> IAccountConflictResolver.ResolveAsync(AccountConflict conflict, CancellationToken cancellationToken)
    {
        needsFreshCode = conflict.RequiresFreshEmailCode;
        return Task.FromResult(AccountConflictChoice.SwitchToIncomingAccount);
    }

    [Fact]
    public void An_address_leads_to_the_account_until_it_is_taken_off()
    {
        using Player player = Start();
        string id = player.SignIn();
        givesUp = true;
        Assert.Equal(LinkResult.Cancel, player.Await(player.Api.LinkEmailAccountWithCodeAsync(Address)));
        givesUp = false;
        Assert.Equal(LinkResult.Success, player.Await(player.Api.LinkEmailAccountWithCodeAsync(Address)));
        Assert.Equal(id, SignInByCode(player));
        Assert.False(player.Await(player.Api.UnlinkEmailAccountAsync()));
        Assert.Equal(id, SignInByCode(player));
        Assert.True(player.Await(player.Api.UnlinkEmailAccountAsync(Address)));
        Assert.NotEqual(id, SignInByCode(player));
        Assert.Equal(id, player.Api.UserId);
    }

    [Fact]
    public void A_second_device_goes_over_to_the_account_of_the_address_with_another_code()
    {
        string first;
        using (Player player = Start())
        {
            first = player.SignIn();
            Assert.Equal(LinkResult.Success, player.Await(player.Api.LinkEmailAccountWithCodeAsync(Address)));
        }
        using (Player player = Start(home.GameFolder + "2"))
        {
            Assert.NotEqual(first, player.SignIn());
            LinkOrMergeResult result = player.Await(player.Api.LinkOrMergeEmailAccountWithCodeAsync(Address, this));
            Assert.Equal((LinkOrMergeStatus.Merged, true, first), (result.Status, needsFreshCode, player.Api.UserId));
            player.Settle();
        }
    }

    string SignInByCode(Player player)
    {
        player.Await(player.Api.RequestEmailAuthenticationCodeAsync(Address));
        return player.Await(player.Api.AuthenticateWithEmailCodeAsync(Address, home.LastMail!.Code)).UserId!;
    }

    Player Start(string? folder = null)
    {
        Player player = new(home, folder: folder);
        QueltoPlimsaServices.Add<IEmailCodeVerifier>(this);
        return player;
    }
}
