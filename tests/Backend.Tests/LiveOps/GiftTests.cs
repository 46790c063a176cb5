using Backend.Tests.Client;
using Backend.Tests.SignIn;
using Engine;
using Quelto.Norvek.Gifts;
using Quelto.Norvek.Gifts.Client;
using Quelto.Norvek.Gifts.Client.Models;
using Quelto.Norvek.Gifts.Internal;
using Quelto.Norvek.Gifts.Internal.Grpc;
using Quelto.Norvek.Gifts.Services;

namespace Backend.Tests.LiveOps;

public sealed class GiftTests : IDisposable
{
    readonly Home home = new();
    readonly Purse purse = new();

    public void Dispose() => home.Dispose();

    static IGiftsService Service => GiftsModule.Api;

    [Fact]
    public void A_new_player_finds_one_gift_and_gets_it_once()
    {
        using LiveGame game = new LiveGame(home, new()).SignIn();
        GiftClaimResult result = game.Await(Service.ClaimAllPendingAndGrantAsync(purse));
        Assert.True(result.IsFullSuccess);
        Assert.Equal(("Welcome!", 300, 50), (result.GrantedGifts[0].Message, purse.Items["2"], purse.Items["6"]));
        Assert.Empty(game.Await(Service.ClaimAllPendingAndGrantAsync(purse)).ClaimedGifts);
        game.SignInAsAnother();
        Assert.Single(game.Await(Service.GetPendingGiftsAsync()));
    }

    [Fact]
    public void What_could_not_be_given_is_given_later_without_claiming_it_again()
    {
        using LiveGame game = new LiveGame(home, new()).SignIn();
        string[] ids = Send(game, "a", "b", "c");
        purse.Refuses = "b";
        GiftClaimResult result = game.Await(Service.ClaimAndGrantAsync([ids[2], ids[1], ids[0], ids[0], "gone"], purse));
        Assert.Equal(["a", "c"], Messages(result.GrantedGifts));
        Assert.Equal(("b", "gone"), (result.GrantFailures.Single().Gift.Message, result.NotFoundGiftIds.Single()));
        Assert.Equal(["a", "c", "b"], Messages(result.ClaimedGifts));
        purse.Refuses = null;
        Assert.Same(result, game.Await(Service.RetryGrantFailuresAsync(result, purse)));
        Assert.Equal(["a", "c", "b"], Messages(result.GrantedGifts));
        Assert.False(result.HasFailures);
        Assert.Equal(["a", "c", "b"], purse.Given);
        Assert.Contains(game.Logged(LogLevel.Info), line => line.EndsWith("Grant retry: 1 recovered, 0 still failing, cancelled=False."));
        Assert.StartsWith("giftIds contains a null or empty entry at index 1.",
            Assert.Throws<ArgumentException>(() => game.Await(Service.ClaimAndGrantAsync(["x", ""], purse))).Message);
    }

    /// <summary>The first claim is lost on its way; before the second another device takes the gift.</summary>
    [Fact]
    public void A_gift_that_the_server_does_not_hand_out_is_not_given()
    {
        using LiveGame game = new LiveGame(home, new()).SignIn();
        string[] ids = Send(game, "a", "b", "c");
        home.Faults.Fail("ClaimGifts");
        purse.OnGive = gift => gift.Message == "b" ? Service.ClaimGiftsAsync([ids[2]]) : Task.CompletedTask;
        GiftClaimResult result = game.Await(Service.ClaimAndGrantAsync(ids, purse));
        Assert.Equal(["b"], purse.Given);
        Assert.Equal(["a", "c"], Messages(result.ClaimFailures.Select(failure => failure.Gift)));
        Assert.Contains(game.Await(Service.GetPendingGiftsAsync()), gift => gift.Id == ids[0]);
    }

    [Fact]
    public void Who_signs_in_before_the_answer_comes_does_not_get_what_the_last_player_has_claimed()
    {
        using ClientWorld world = new();
        GrpcGiftsClient client = new();
        world.Server.RegisterClient<IGiftsClient>(client);
        world.Connect().SignIn("device A");
        TaskCompletionSource asked = new(), answered = new();
        world.Wire.BeforeAnswer = call =>
        {
            if (!call.EndsWith("/ClaimGifts", StringComparison.Ordinal)) return Task.CompletedTask;
            asked.SetResult();
            return answered.Task;
        };
        Task<GiftClaimResult> claim = new GiftsService(client).ClaimAllPendingAndGrantAsync(purse);
        world.Await(asked.Task);
        world.SignIn("device B");
        answered.SetResult();
        world.WaitFor(() => claim.IsCompleted);
        Assert.Empty(purse.Given);
    }

    [Fact]
    public void Who_stops_between_two_gifts_keeps_the_others_for_later()
    {
        using LiveGame game = new LiveGame(home, new()).SignIn();
        string[] ids = Send(game, "a", "b", "c");
        using CancellationTokenSource stop = new();
        purse.OnGive = _ => stop.CancelAsync();
        GiftClaimResult result = game.Await(Service.ClaimAndGrantAsync(ids, purse, stop.Token));
        Assert.Equal(["a"], Messages(result.GrantedGifts));
        Assert.Equal(["b", "c"], Messages(result.UnprocessedGifts));
        Assert.True(result is { WasCancelled: true, IsFullSuccess: false });
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void Gifts_are_announced_after_a_sign_in_if_somebody_wants_to_know(bool isWanted, int expected)
    {
        GiftsModule.AutoFetchPendingGiftsOnAuth = isWanted;
        try
        {
            using LiveGame game = new(home, new());
            int announced = 0;
            Service.OnPendingGiftsAfterAuth += gifts => announced += gifts.Count;
            game.SignIn();
            Assert.Equal(expected, announced);
        }
        finally { GiftsModule.AutoFetchPendingGiftsOnAuth = false; }
    }

    [Fact]
    public void Testers_say_what_there_is_to_give()
    {
        using LiveGame game = new LiveGame(home, new()).SignIn();
        IGiftsDebugService debug = LiveGame.Get<IGiftsDebugService>();
        Assert.Equal(7, game.Await(debug.AddRewardItemsAsync([new() { Identifier = "7", Description = "medals" }])).Count);
        Assert.DoesNotContain(game.Await(debug.DeleteRewardItemsAsync(["2"])), item => item.Identifier == "2");
        Assert.Equal("medals", game.Await(debug.SetRewardItemsAsync([new() { Identifier = "7", Description = "medals" }])).Single().Description);
        game.Await(debug.DeleteAllRewardItemsAsync());
    }

    static string[] Messages(IEnumerable<Gift> gifts) => [.. gifts.Select(static gift => gift.Message)];

    static string[] Send(LiveGame game, params string[] messages) =>
        [.. game.Await(LiveGame.Get<IGiftsDebugService>().SendGiftsAsync(messages.Select(static message => new GiftContent { Message = message }),
            null)).Select(static gift => gift.Id)];

    sealed class Purse : IGiftItemGrantHandler
    {
        public Dictionary<string, int> Items { get; } = [];
        public List<string> Given { get; } = [];
        public string? Refuses { get; set; }
        public Func<Gift, Task>? OnGive { get; set; }

        public async Task GrantItemsAsync(Gift gift, CancellationToken cancellationToken)
        {
            if (gift.Message == Refuses) throw new InvalidOperationException("The purse is closed.");
            if (OnGive != null) await OnGive(gift);
            Given.Add(gift.Message);
            foreach ((string item, int count) in gift.Items) Items[item] = Items.GetValueOrDefault(item) + count;
        }
    }
}
