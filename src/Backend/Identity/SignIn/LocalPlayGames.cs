using Grpc.Core;
using Local.Protobuf;
using Quelto.Identity;
using Quelto.Norvek;
using Quelto.Plimsa.Core;

namespace UserAuthProvider.Android;

/// <summary>The games service of a machine that has none. Its player is named from outside, and the account server on this machine vouches for him.</summary>
/// <param name="player">Empty for one who never wants to sign in.</param>
public sealed class LocalPlayGames(string player) : IPlayGames
{
    public bool IsAuthenticated { get; private set; }
    public string? UserId => IsAuthenticated ? player : null;

    public void Activate() { }

    public Task<SignInStatus> ManuallyAuthenticateAsync()
    {
        IsAuthenticated = player != "";
        return Task.FromResult(IsAuthenticated ? SignInStatus.Success : SignInStatus.Canceled);
    }

    public async Task<string?> RequestServerSideAccessAsync()
    {
        INorvekServer server = QueltoPlimsaServices.Get<INorvekServer>();
        if (server.Channel is not { } channel) return null;
        try { return (await new Games.GamesClient(channel).GetCodeAsync(new() { Player = player }, server.GetServerMetadata().AsGrpcMetadata())).Code; }
        catch (RpcException exception)
        {
            IdentityLogger.Auth.Warn("The games service gives no code: " + exception.Message);
            return null;
        }
    }
}
