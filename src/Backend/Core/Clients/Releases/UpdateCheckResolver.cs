using Engine;
using Quelto.Norvek.Internal;

namespace Quelto.Norvek;

public enum UpdateCheckResolution { Proceed, Block }

/// <summary>Decides what the game does when the backend wants it updated.</summary>
public interface IUpdateCheckResolver
{
    Task<UpdateCheckResolution> Resolve(UpdateCheckResponse? response, CancellationToken cancellationToken);
}

/// <summary>The game's one resolver. Without one nobody asks for updates.</summary>
public static class UpdateCheckResolverRegistry
{
    public static IUpdateCheckResolver? Resolver { get; private set; }

    public static void Register(IUpdateCheckResolver? resolver) => Resolver = RegisteredHook.Replace(Resolver, resolver);
}

/// <summary>Opens the update's page and lets the game go on unless it must be updated.</summary>
public sealed class OpenUrlUpdateCheckResolver : IUpdateCheckResolver
{
    public Task<UpdateCheckResolution> Resolve(UpdateCheckResponse? response, CancellationToken cancellationToken)
    {
        if (!string.IsNullOrEmpty(response?.UpdateUrl)) App.OpenUrl(response.UpdateUrl);
        return Task.FromResult(response?.Action == UpdateCheckAction.Force ? UpdateCheckResolution.Block : UpdateCheckResolution.Proceed);
    }
}
