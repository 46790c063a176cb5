using Backend.Tests.SignIn;
using Engine;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace Backend.Tests.LiveOps;

/// <summary>A player's game from one start to its end, at a server whose clock can be moved. Home and clock go on over several starts.</summary>
sealed class LiveGame : IDisposable
{
    static readonly string[] Modules = ["FeatureInstance", "DailyRewards", "Gifts", "BattlePass", "LavaQuest", "StreakTournament"];

    readonly FakeTimeProvider clock;
    readonly Player player;

    public LiveGame(Home home, FakeTimeProvider clock)
    {
        this.clock = clock;
        StorageModule.Types = StorageModule.OwnTypes;
        player = new(home);
    }

    public string UserId => player.Api.UserId!;
    public HeadlessHost Host => player.Host;

    public static T Get<T>() where T : class => QueltoPlimsaServices.Get<T>();

    public string[] Logged(LogLevel level) => player.Logged(level);

    /// <summary>The warnings and errors of the live events.</summary>
    public string[] Troubles => [.. Logged(LogLevel.Warning).Concat(Logged(LogLevel.Error)).Where(static line => Array.Exists(Modules, line.StartsWith))];
    public T Await<T>(Task<T> task) => player.Await(task);
    public void Await(Task task) => player.Await(task);

    /// <summary>Lets all end that was started and is awaited by nobody.</summary>
    public void Settle() => player.Settle();

    /// <summary>As the game does it: the storage follows the session.</summary>
    public LiveGame SignIn()
    {
        player.SignIn();
        if (!StorageModule.Api.IsSynced) Await(StorageModule.Api.SynchronizeAsync());
        Settle();
        return this;
    }

    /// <summary>Somebody new takes the device.</summary>
    public LiveGame SignInAsAnother()
    {
        string last = UserId;
        Await(player.Api.LogoutAsync(false, resetDeviceIdentity: true));
        SignIn();
        Assert.NotEqual(last, UserId);
        return this;
    }

    public void WaitForServer() => player.WaitForServer();

    /// <summary>Moves the server's clock, and the player's with it.</summary>
    public void Pass(double seconds)
    {
        clock.Advance(TimeSpan.FromSeconds(seconds));
        ((TrustedTimeService)Get<ITrustedTimeService>()).Sync(clock.GetUtcNow().ToUnixTimeSeconds());
    }

    public void Dispose() => player.Dispose();
}
