using Quelto.Identity;
using Quelto.Plimsa.Core.Diagnostics;
using UserAuthProvider.Android;
using UserAuthProvider.Mock;

namespace UserAuthProvider.Factory;

/// <summary>All sign-ins of this platform, and those that the application adds. The first one is used unless somebody asks for another.</summary>
public sealed class UserAuthProviderSelector
{
    readonly OrderedDictionary<string, IUserAuthProvider> _providers = [];

    /// <param name="platform">The platform's games service; without one there is nobody to ask for a player.</param>
    public UserAuthProviderSelector(IPlayGames? platform, IEnumerable<AuthProviderType> configuredTypes, IEnumerable<IUserAuthProvider>? custom = null)
    {
        foreach (AuthProviderType type in configuredTypes)
        {
            IUserAuthProvider? provider = type switch
            {
                AuthProviderType.Google when platform != null => new AndroidUserAuthProvider(platform),
                AuthProviderType.Mock => new MockUserAuthProvider(),
                _ => null,
            };
            if (provider == null) Log.Warn($"Auth provider {type} is not available on the current platform, skipping.");
            else Add(provider, "");
        }
        foreach (IUserAuthProvider provider in custom ?? []) Add(provider, "custom ");
        if (_providers.Count == 0) Log.Error("No auth providers were created. Authentication will not be available.");
    }

    public static IReadOnlyList<AuthProviderType> DefaultPlatformProviders { get; } = [AuthProviderType.Google, AuthProviderType.GoogleSignIn];

    static LogCategory Log => IdentityLogger.Auth;

    public IUserAuthProvider GetPrimaryProvider() => _providers.Count > 0 ? _providers.GetAt(0).Value : new NullUserAuthProvider();
    public IUserAuthProvider? GetProvider(string providerId) => _providers.GetValueOrDefault(providerId);
    public IReadOnlyList<IUserAuthProvider> GetAllProviders() => _providers.Values;

    void Add(IUserAuthProvider provider, string kind)
    {
        if (_providers.TryAdd(provider.ProviderId, provider)) Log.Info($"Registering {kind}auth provider '{provider.ProviderId}'.");
        else Log.Warn($"Auth provider '{provider.ProviderId}' is already registered. Skipping duplicate.");
    }
}
