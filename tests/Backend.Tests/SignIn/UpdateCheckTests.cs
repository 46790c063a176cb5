/*
 * Checks how a version rule of the backend decides the end of a sign-in. The class registers
 * itself as the resolver that the client asks: it notes the action in asked, waits for thinking,
 * and gives answer, or throws when that is null. Each test first calls SetRule, which signs in a
 * developer on another platform to add the rule, and then starts a Player on Android. The platform
 * is global state, so Dispose sets it back.
 */
using Quelto.Norvek;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace Backend.Tests.SignIn;

/// <summary>Versions that the backend wants updated, on a platform for which it has rules.</summary>
public sealed class UpdateCheckTests : IDisposable, IUpdateCheckResolver
{
    readonly Home home = new();
    readonly FakeTimeProvider clock = new(Home.Morning);
    readonly List<UpdateCheckAction> asked = [];
    /// <summary>
    /// Null makes the resolver throw, as a game with a broken dialog would.
    /// </summary>
    UpdateCheckResolution? answer = UpdateCheckResolution.Proceed;
    Task thinking = Task.CompletedTask;

    public UpdateCheckTests()
    {
        PlatformUtils.Platform = AppPlatform.Android;
        UpdateCheckResolverRegistry.Register(this);
    }

    public void Dispose()
    {
        PlatformUtils.Platform = AppPlatform.Other;
        home.Dispose();
    }

    async Task<UpdateCheckResolution> IUpdateCheckResolver.Resolve(UpdateCheckResponse? response, CancellationToken cancellationToken)
    {
        // Noted before the wait, so a test can see that the question was put while the answer is
        // still open.
        asked.Add(response!.Action);
        await thinking;
        return answer ?? throw new InvalidOperationException("planted");
    }

    /// <summary>
    /// A recommendation ends as the game says, and lets the player in if the resolver throws. A
    /// forced update blocks him whatever the resolver says.
    /// </summary>
    [Theory]
    [InlineData(UpdateCheckAction.Recommend, UpdateCheckResolution.Proceed, NorvekInitResult.Success)]
    [InlineData(UpdateCheckAction.Recommend, UpdateCheckResolution.Block, NorvekInitResult.UpdateRequired)]
    [InlineData(UpdateCheckAction.Recommend, null, NorvekInitResult.Success)]
    [InlineData(UpdateCheckAction.Force, UpdateCheckResolution.Proceed, NorvekInitResult.UpdateRequired)]
    [InlineData(UpdateCheckAction.Force, null, NorvekInitResult.UpdateRequired)]
    public void The_game_decides_but_not_over_a_forced_update(UpdateCheckAction action, UpdateCheckResolution? resolution, NorvekInitResult expected)
    {
        answer = resolution;
        SetRule(action);
        using Player player = new(home, Player.Quick, clock);
        NorvekInitEventArgs result = player.Await(player.Api.InitializeAsync());
        Assert.Equal((expected, action), (result.Result, Assert.Single(asked)));
        // The check comes after the sign-in, so the player is authenticated even where the result
        // is UpdateRequired.
        Assert.True(player.Api.IsUserAuthenticated);
    }

    [Fact]
    public void The_last_answer_counts_for_an_hour_and_whenever_the_server_is_gone()
    {
        SetRule(UpdateCheckAction.Force);
        int post = 0;
        using Player player = new(home, Player.Quick, clock);
        player.Events.OnPostAuthentication += (_, _) => Task.FromResult(post++);
        // Start runs before Checks is read, as a tuple is evaluated from left to right. The second
        // start adds no call, so the kept answer was used.
        Assert.Equal((NorvekInitResult.UpdateRequired, 1), (Start(), Checks));
        Assert.Equal((NorvekInitResult.UpdateRequired, 1), (Start(), Checks));
        clock.Advance(TimeSpan.FromSeconds(3601));
        Assert.Equal((NorvekInitResult.UpdateRequired, 2), (Start(), Checks));
        clock.Advance(TimeSpan.FromSeconds(3601));
        // The kept answer is too old by now, but with the check failing it still counts: no way in
        // by cutting the connection.
        home.Faults.Fail("UpdateCheck");
        Assert.Equal(NorvekInitResult.UpdateRequired, Start());

        // A clock that was ahead must not lock the game until then.
        clock.AdjustTime(clock.GetUtcNow().AddSeconds(-9999));
        // The clock now stands 2797 seconds before the first start (3601 + 3601 - 9999), so the
        // kept answer lies in the future. The success below shows that it was dropped and the
        // server asked.
        player.Await(QueltoPlimsaServices.Get<INorvekServer>().GetClient<IUpdateCheckClient>().ClearAllUpdateCheckRules());
        Assert.Equal(0, post);
        Assert.Equal(NorvekInitResult.Success, Start());
        // The handler ran only for the start that got through. Of two sign-ins in all one is the
        // developer's, so five starts took the player just one.
        Assert.Equal((1, 1), (post, home.SignIns.Length - 1));

        NorvekInitResult Start() => player.Await(player.Api.InitializeAsync()).Result;
    }

    [Fact]
    public void A_logout_is_no_way_around_a_forced_update()
    {
        SetRule(UpdateCheckAction.Force);
        using Player player = new(home, Player.Quick + ", \"_updateCheckOncePerVersion\": false", clock);
        TaskCompletionSource decided = new();
        thinking = decided.Task;
        _ = player.Api.InitializeAsync();
        // The first sign-in now hangs in the resolver. The logout and a second sign-in overtake it
        // before the answer comes.
        player.Host.WaitFor(() => asked.Count == 1);
        player.Await(player.Api.LogoutAsync(false));
        Task<NorvekInitEventArgs> second = player.Api.InitializeAsync();
        player.Host.Run(1);
        decided.SetResult();
        Assert.Equal(NorvekInitResult.UpdateRequired, player.Await(second).Result);
    }

    /// <summary>
    /// Service and method together, as the bare name would also match calls such as
    /// AddUpdateCheckRule.
    /// </summary>
    int Checks => home.Calls.Count(call => call.Contains("UpdateCheck/UpdateCheck"));

    void SetRule(UpdateCheckAction action)
    {
        // On this platform the developer is not asked about updates himself, so asked and Checks
        // still start from nothing.
        PlatformUtils.Platform = AppPlatform.Other;
        using Player developer = new(home);
        developer.SignIn();
        developer.Await(QueltoPlimsaServices.Get<INorvekServer>().GetClient<IUpdateCheckClient>().AddUpdateCheckRule(MobilePlatform.Android, "0.0", "9.0", action));
        developer.Settle();
        PlatformUtils.Platform = AppPlatform.Android;
    }
}
