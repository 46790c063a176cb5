using Engine;
using Grpc.Core;
using Quelto.Norvek;
using Quelto.Norvek.Internal;
using Quelto.Norvek.Internal.Authenticators;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Packages;

namespace Backend.Tests.SignIn;

public sealed class AuthenticatorTests
{
    /// <summary>The application may add ways to sign in, or put its own in the place of ours.</summary>
    [Fact]
    public void An_application_adds_its_own_ways_to_sign_in()
    {
        using SdkWorld world = new();
        world.Resources["NorvekSettings"] = "{}";
        Quelto.Identity.IdentityPackage.RegisterPackage();
        NorvekPackage.RegisterPackage();
        Own device = new("GooglePlayGames"), extra = new("Lan");
        foreach (Own? one in (Own?[])[device, null, new(""), new("Lan"), extra]) NorvekPackage.RegisterAuthenticator(one);
        QueltoPlimsaServices.Get<IPackageRegistry>().Initialize();
        INorvekApiService api = NorvekPackage.ApiService;
        Assert.True(api.AreAuthenticatorsReady);
        Assert.Equal(["GooglePlayGames", "EmailPassword", "EmailCode", "Lan"], api.GetAvailableAuthenticatorIds());
        Assert.Equal((device, extra, null), (api.GetAuthenticator("GooglePlayGames"), api.GetAuthenticator("Lan"), api.GetAuthenticator("lan")));
        Assert.Equal((true, false), (api.IsLoginTypeSupported(NorvekLoginType.Google), api.IsLoginTypeSupported(NorvekLoginType.Apple)));
        Assert.Equal("GoogleSignIn", NorvekAuthenticatorFactory.Create(
            NorvekLoginType.GoogleSignIn, NorvekSettings.Load()!, QueltoPlimsaServices.Get<Quelto.Identity.IIdentityService>()).AuthenticatorId);
        string[] warnings = world.Logged(LogLevel.Warning);
        Assert.Equal(3, warnings.Count(line => line.Contains("will override it") || line.Contains("null or empty AuthenticatorId")));
        Assert.Equal("Authenticator for Apple is not available.", Assert.Throws<InvalidOperationException>(
            () => world.Await(api.AuthenticateWithPlatformAsync(NorvekLoginType.Apple, "token"))).Message);
    }

    public static TheoryData<Exception?, string, bool> Failures => new()
    {
        { null, "AuthFailed", false },
        { new RpcException(new(StatusCode.Unknown, "odd")), "AuthFailed", true },
        { new RpcException(new(StatusCode.DeadlineExceeded, "")), "ConnectionTimeout", true },
        { new RpcException(new(StatusCode.Unavailable, "")), "NetworkUnavailable", true },
        { new RpcException(new(StatusCode.Unauthenticated, "")), "AuthFailed", false },
        { new InvalidOperationException("DNS and timed out"), "DnsLookupFailed", true },
        { new InvalidOperationException("odd", new HttpRequestException("odd")), "NetworkUnavailable", true },
        { new InvalidOperationException("odd", new OperationCanceledException()), "AuthFailed", false },
    };

    [Theory, MemberData(nameof(Failures))]
    public void Failures_are_told_apart(Exception? failure, string code, bool isTransient)
    {
        Assert.Equal((code, isTransient),
            (AuthNetworkFailureClassifier.NormalizeErrorCode(failure), AuthNetworkFailureClassifier.IsLikelyTransientNetworkFailure(failure)));
        Assert.False(GrpcCallCancellation.IsCancellation(failure));
    }

    [Fact]
    public void A_failure_is_told_in_one_short_line()
    {
        Assert.Equal("IOException: first", AuthNetworkFailureClassifier.Summarize(new InvalidOperationException("outer", new IOException("first\r\nsecond"))));
        Assert.Equal(200, AuthNetworkFailureClassifier.Summarize(new IOException(new('a', 300))).Length);
        Assert.Equal("Failed to connect to the Norvek server.",
            new NorvekInitEventArgs(NorvekInitResult.ConnectionFailed, NorvekEnvironment.Development, ErrorMessage: " ").ErrorMessage);
        Assert.Null(new NorvekInitEventArgs(NorvekInitResult.Cancelled, NorvekEnvironment.Development).ErrorMessage);
    }

    sealed class Own(string id) : INorvekAuthenticator
    {
        public string AuthenticatorId => id;
        public bool IsLinked => false;

        public Task<Session> AuthenticateAsyncWithDeviceId(INorvekApiClient client, CancellationToken cancellationToken) => throw new NotSupportedException();

        public Task<Session> AuthenticateAsync(INorvekApiClient client, NorvekAuthenticatorInfo info, CancellationToken cancellationToken) =>
            throw new NotSupportedException();

        public Task<LinkResult> LinkAsync(IAccountClient accountClient, NorvekAuthenticatorInfo? info, CancellationToken cancellationToken) =>
            throw new NotSupportedException();

        public Task<bool> UnlinkAsync(IAccountClient accountClient, NorvekAuthenticatorInfo? info, CancellationToken cancellationToken) =>
            throw new NotSupportedException();

        public Task<bool> IsLinkedAsync(IAccountClient accountClient, CancellationToken cancellationToken) => throw new NotSupportedException();
    }
}
