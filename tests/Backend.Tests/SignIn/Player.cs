/*
 * Runs the game's client inside a test, on a headless host that works in the home's game folder
 * unless another is given. The constructor puts the settings in place, registers the identity
 * package and then the Norvek package, and initializes them last. A test then signs in, awaits
 * calls through the host, and calls Settle when work that nobody awaits has to be over.
 */
using Engine;
using Quelto.Identity;
using Quelto.Identity.StickyId.Android;
using Quelto.Norvek;
using Quelto.Norvek.Internal;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Packages;
using UserAuthProvider.Android;

namespace Backend.Tests.SignIn;

/// <summary>The game's side from one start to its end.</summary>
sealed class Player : SdkWorld
{
    /// <summary>
    /// Retry delays of 2 to 20 milliseconds, so that planted failures cost a test hardly any time.
    /// </summary>
    public const string Quick = "\"_authRetryBaseDelayMs\": 2, \"_authRetryMaxDelayMs\": 20";

    public Player(Home home, string settings = Quick, TimeProvider? clock = null, string? address = null, int pingSeconds = 30,
        string? storage = null, string games = "", string? folder = null, INativeIds? device = null)
        : base(new HeadlessHost(folder ?? home.GameFolder))
    {
        // Has to be there before Initialize below. With two dollar signs a single brace is JSON
        // and a double one takes a value; settings is pasted in as bare members, without braces of
        // its own.
        Resources["NorvekSettings"] = $$"""{"_devServer": {"host": "{{address ?? home.Address}}", "serverKey": "{{Home.Key}}"}, {{settings}}}""";
        if (storage != null) Resources["CloudStorageSettings"] = storage;
        IdentityPackage.RegisterPackage(new LocalPlayGames(games), device);
        IPackageRegistry packages = QueltoPlimsaServices.Get<IPackageRegistry>();
        packages.AddPackage(new NorvekPackage
        {
            Clock = clock ?? TimeProvider.System,
            Channels = new GrpcChannelFactory(GrpcChannelFactory.CreateNativeHandler(TimeSpan.FromSeconds(pingSeconds), TimeSpan.FromSeconds(pingSeconds))),
        });
        NorvekPackage.RegisterPackage();
        packages.Initialize();
    }

    public INorvekApiService Api => NorvekPackage.ApiService;
    public INorvekApiEvents Events => (INorvekApiEvents)Api;

    /// <summary>Signs in, and gives the user's id.</summary>
    public string SignIn()
    {
        NorvekInitEventArgs result = Await(Api.InitializeAsync());
        // The log goes into the message, because the result alone does not show the steps that led
        // to it.
        if (!result.IsSuccess) Assert.Fail($"{result}\n{string.Join('\n', Lines)}");
        Assert.Equal(result.UserId, Api.UserId);
        return result.UserId!;
    }

    /// <summary>A line that was cut takes a moment to come back.</summary>
    public void WaitForServer()
    {
        while (!Await(Api.IsServerReachableAsync())) Host.Frame();
    }

    /// <summary>Lets all end that was started and is awaited by nobody.</summary>
    public void Settle() => Host.Settle(Frame);
}
