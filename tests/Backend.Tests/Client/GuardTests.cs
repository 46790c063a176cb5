using Engine;
using Quelto.Norvek;
using Quelto.Norvek.Internal;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core.Platform;

namespace Backend.Tests.Client;

/// <summary>The small things on which clients and modules stand.</summary>
public sealed class GuardTests : IDisposable
{
    readonly SdkWorld world = new();
    readonly List<string> heard = [];

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_client_tells_once_that_it_is_ready()
    {
        Client client = new();
        client.OnIsReady += () => heard.Add("early");
        client.Finish();
        client.Finish();
        client.OnIsReady += () => heard.Add("late");
        Assert.Equal(["early", "late"], heard);
    }

    [Fact]
    public void Work_that_goes_on_is_joined_and_can_be_done_again()
    {
        InFlightTaskGuard guard = new();
        TaskCompletionSource first = new();
        Task running = guard.RunOrJoin(() => Run(first.Task));
        Assert.Empty(heard);
        Assert.Same(running, guard.RunOrJoin(() => Run(Task.CompletedTask)));
        world.Host.Frame();
        guard.Reset();
        world.Await(guard.RunOrJoin(() => Run(Task.CompletedTask)));
        first.SetException(new InvalidDataException());
        Assert.Throws<InvalidDataException>(() => world.Await(running));
        world.Await(guard.RunOrJoin(() => Run(Task.CompletedTask)));
        Assert.Equal(3, heard.Count);

        Task Run(Task work)
        {
            heard.Add("run");
            return work;
        }
    }

    [Theory]
    [InlineData(NetworkState.Connected, 30_000)]
    [InlineData(NetworkState.Disconnected, 200)]
    public void Who_waits_for_the_network_leaves_when_it_comes_or_the_time_is_up(NetworkState later, int timeoutMs)
    {
        Network network = new();
        Task waiting = ConnectivityAwaiter.WaitForConnectedAsync(network, timeoutMs, default);
        Assert.Equal(1, network.Listeners);
        network.Become(later);
        world.Await(waiting);
        Assert.Equal(0, network.Listeners);
        using CancellationTokenSource over = new();
        over.Cancel();
        Assert.ThrowsAny<OperationCanceledException>(() => world.Await(ConnectivityAwaiter.WaitForConnectedAsync(network, 1, over.Token)));
        Assert.True(ConnectivityAwaiter.WaitForConnectedAsync(null, 1000, default).IsCompleted);
        Assert.Equal(0, ConnectivityAwaiter.RemainingMs(DateTime.UtcNow.AddSeconds(-1)));
    }

    [Fact]
    public void A_tracker_that_fails_keeps_no_event_from_the_others()
    {
        Registry registry = new(heard);
        Tracker[] trackers = [new(heard), new(heard) { Failure = new InvalidDataException("odd") }, new(heard)];
        foreach (Tracker tracker in trackers) registry.Register(tracker);
        registry.Register(trackers[0]);
        Assert.Equal($"Registry: tracker '{typeof(Tracker).FullName}' already registered; ignoring duplicate.", heard[0]);
        registry.Tell();
        Assert.Equal(2, heard.Count(line => line == "told"));
        Assert.Single(heard, line => line.StartsWith(typeof(Tracker).FullName + " failed on Tell: System.IO.InvalidDataException: odd"));
        trackers[1].Failure = new OutOfMemoryException();
        Assert.Throws<OutOfMemoryException>(registry.Tell);

        NorvekTrackerRegistry sessions = new();
        foreach (Tracker tracker in trackers) sessions.Register(tracker);
        heard.Clear();
        sessions.NotifyAccountLinkFailed(NorvekLoginType.Google);
        Assert.Equal(["GooglePlayGames", "GooglePlayGames"], heard);
        Assert.StartsWith("NorvekLogger.Linking: NorvekEventTracker failed on TrackAccountLinkFailed", Assert.Single(world.Logged(LogLevel.Error)));
    }

    [Fact]
    public void The_beginning_of_time_is_no_date_of_an_account()
    {
        DateTime epoch = DateTime.UnixEpoch, soon = new(1970, 1, 1, 0, 0, 1, DateTimeKind.Unspecified);
        Assert.Equal([null, null, soon], new[] { AccountCreatedAt.ToNullable(null), AccountCreatedAt.ToNullable(epoch), AccountCreatedAt.ToNullable(soon) });
        Assert.Null(AccountCreatedAt.ToNullable(epoch.ToLocalTime()));
    }

    sealed class Client : NorvekClientBase
    {
        public void Finish() => MarkReady();
    }

    sealed class Network : IConnectivityService
    {
        public event Action<NetworkState>? OnConnectivityChanged;
        public NetworkState CurrentState { get; private set; }
        public int Listeners => OnConnectivityChanged?.GetInvocationList().Length ?? 0;
        public void Become(NetworkState state) => OnConnectivityChanged?.Invoke(state);
        public void StartMonitoring() { }
        public void StopMonitoring() { }
    }

    sealed class Registry(List<string> heard) : TrackerRegistryBase<Tracker>
    {
        public void Tell() => Dispatch(tracker => tracker.Hear("told"), nameof(Tell));
        protected override void LogWarning(string message) => heard.Add(message);
    }

    /// <summary>All of them are equal, and still not the same.</summary>
    sealed record Tracker(List<string> Heard) : INorvekEventTracker
    {
        public Exception? Failure { get; set; }

        public void Hear(string what)
        {
            if (Failure != null) throw Failure;
            Heard.Add(what);
        }

        public void TrackAuthStarted(NorvekLoginType authType, bool isFirstLaunch) => Hear("started");
        public void TrackAuthSuccess(NorvekLoginType authType, int durationMs, string userId, bool isNewUser) => Hear("success");
        public void TrackNorvekUserIdReceived(string serverUserID, NorvekLoginType authType, bool isNewUser) => Hear("id");
        public void TrackAuthFailed(NorvekLoginType authType, string errorCode, string errorMessage, int retryCount) => Hear("failed");
        public void TrackAccountLinkSuccess(NorvekLoginType authType) => Hear("linked");
        public void TrackAccountLinkFailed(NorvekLoginType authType) => Hear(authType == NorvekLoginType.GooglePlayGames ? "GooglePlayGames" : "");
    }
}
