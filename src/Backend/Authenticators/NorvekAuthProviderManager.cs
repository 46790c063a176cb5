using System.Reflection;
using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.Internal.Authenticators;

/// <summary>All ways to sign in: the client's own, and those that the application adds or puts in their place.</summary>
public sealed class NorvekAuthProviderManager
{
    readonly Dictionary<NorvekLoginType, INorvekAuthenticator> _authenticators = [];
    readonly OrderedDictionary<string, INorvekAuthenticator> _authenticatorsByStringId = [];

    /// <summary>Throws when the device has no id yet.</summary>
    public NorvekAuthProviderManager(INorvekSettings settings, IIdentityService identityService, IEnumerable<INorvekAuthenticator>? customAuthenticators = null)
    {
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(identityService);
        LinkCache emailLinkCache = new();
        foreach (NorvekLoginType loginType in NorvekAuthenticatorBuilder.BuiltIn)
        {
            INorvekAuthenticator authenticator = NorvekAuthenticatorBuilder.Create(loginType, settings, identityService, emailLinkCache);
            _authenticators[loginType] = _authenticatorsByStringId[authenticator.AuthenticatorId] = authenticator;
            Log.Info("Registered authenticator for " + loginType);
        }
        foreach (INorvekAuthenticator custom in customAuthenticators ?? []) Add(custom);
        GetAvailableAuthenticatorIds = [.. _authenticatorsByStringId.Keys];
    }

    public IReadOnlyList<string> GetAvailableAuthenticatorIds { get; }

    static LogCategory Log => NorvekLogger.Auth;

    public INorvekAuthenticator? GetAuthenticator(string authenticatorId) => _authenticatorsByStringId.GetValueOrDefault(authenticatorId);
    public INorvekAuthenticator? GetAuthenticator(NorvekLoginType loginType) => _authenticators.GetValueOrDefault(loginType);
    public bool IsSupported(NorvekLoginType loginType) => _authenticators.ContainsKey(loginType);

    /// <summary>What there will be once the device has an id.</summary>
    public static bool IsLoginTypeSupportedForPlatform(NorvekLoginType loginType) => NorvekAuthenticatorBuilder.BuiltIn.Contains(loginType);

    /// <inheritdoc cref="IsLoginTypeSupportedForPlatform"/>
    public static IReadOnlyList<string> AvailableAuthenticatorIdsForPlatform(IEnumerable<INorvekAuthenticator>? customAuthenticators) =>
    [
        .. NorvekAuthenticatorBuilder.BuiltIn.Select(static loginType => loginType.ToString())
            .Concat((customAuthenticators ?? []).Select(static custom => custom.AuthenticatorId).Where(static id => !string.IsNullOrEmpty(id))).Distinct(),
    ];

    /// <summary>Another player may be signed in now.</summary>
    public void InvalidateLinkedCaches()
    {
        foreach (INorvekAuthenticator authenticator in _authenticatorsByStringId.Values)
        {
            try { authenticator.InvalidateLinkedCache(); }
            catch (Exception exception)
            {
                Log.Exception(exception, $"InvalidateLinkedCache threw for authenticator '{authenticator.AuthenticatorId}'; continuing session reset.");
            }
        }
    }

    void Add(INorvekAuthenticator custom)
    {
        string name = custom.GetType().Name, id = custom.AuthenticatorId;
        if (string.IsNullOrEmpty(id))
        {
            Log.Warn($"Custom authenticator {name} has a null or empty AuthenticatorId, skipping.");
            return;
        }
        if (custom.GetType().GetCustomAttribute<AuthenticatorIdAttribute>(false)?.Id is { } shown && shown != id)
        {
            Log.Warn($"Custom authenticator {name}: [AuthenticatorId(\"{shown}\")] does not match AuthenticatorId property (\"{id}\"). " +
                $"Runtime will use \"{id}\"; the editor panel shows \"{shown}\". Fix the mismatch.");
        }
        if (_authenticatorsByStringId.ContainsKey(id))
            Log.Warn($"An authenticator with id '{id}' is already registered. The custom authenticator {name} will override it.");
        _authenticatorsByStringId[id] = custom;
        foreach (NorvekLoginType loginType in _authenticators.Keys)
            if (_authenticators[loginType].AuthenticatorId == id) _authenticators[loginType] = custom;
        Log.Info($"Registered custom authenticator '{id}' ({name})");
    }
}
