using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.Internal.Authenticators;

/// <summary>
/// Whether a way to sign in is linked to the account, as far as is known here. Two ways share one when they are one link at the backend, as an e-mail address
/// with a password and with a code.
/// </summary>
public sealed class LinkCache
{
    public bool IsLinked { get; set; }
}

/// <summary>The base of the client's own ways to sign in. Besides its own way, each can sign in the device by its id.</summary>
public abstract class DeviceNorvekAuthenticator : INorvekAuthenticator
{
    readonly string _deviceId;
    readonly LinkCache _linkCache;

    protected DeviceNorvekAuthenticator(INorvekSettings settings, IIdentityService identityService, LinkCache? linkCache = null)
    {
        ArgumentNullException.ThrowIfNull(identityService);
        (IdentityService, _linkCache) = (identityService, linkCache ?? new());
        _deviceId = identityService.GetDeviceId(settings) is { } id && !string.IsNullOrWhiteSpace(id)
            ? id
            : throw new MissingDeviceIdException(settings.UseStickyId, nameof(settings));
        Log.InfoTag(LogTag, "Initialized with deviceId: " + NorvekLogger.Shorten(_deviceId));
    }

    public abstract string AuthenticatorId { get; }
    public bool IsLinked => _linkCache.IsLinked;

    protected static LogCategory Log => NorvekLogger.Auth;
    protected IIdentityService IdentityService { get; }
    protected string LogTag => GetType().Name;

    /// <summary>What the player links, for the log.</summary>
    protected abstract string Title { get; }

    /// <summary>Where the backend keeps what is linked.</summary>
    protected abstract AuthIdentityGroup Group { get; }

    public Task<Session> AuthenticateAsyncWithDeviceId(INorvekApiClient client, CancellationToken cancellationToken = default)
    {
        Log.InfoTag(LogTag, "Authenticating with device ID: " + NorvekLogger.Shorten(_deviceId));
        return client.AuthenticateDeviceAsync(_deviceId, IdentityService.GetQueltoId(), cancellationToken);
    }

    public abstract Task<Session> AuthenticateAsync(INorvekApiClient client, NorvekAuthenticatorInfo info, CancellationToken cancellationToken = default);

    public async Task<LinkResult> LinkAsync(IAccountClient accountClient, NorvekAuthenticatorInfo? info, CancellationToken cancellationToken = default)
    {
        try
        {
            LinkResult result = await TryLinkAsync(accountClient, info, cancellationToken);
            if (result == LinkResult.Success) MarkLinked();
            return result;
        }
        catch (Exception exception) when (ResultOf(exception) is { } result) { return result; }
        catch (Exception exception)
        {
            Log.ErrorTag(LogTag, $"Failed to link {Title}: {exception.Message}");
            throw;
        }
    }

    public virtual async Task<bool> UnlinkAsync(IAccountClient accountClient, NorvekAuthenticatorInfo? info, CancellationToken cancellationToken = default)
    {
        try
        {
            await UnlinkAsync(accountClient, cancellationToken);
            InvalidateLinkedCache();
            return true;
        }
        catch (Exception exception)
        {
            Log.ErrorTag(LogTag, $"Failed to unlink {Title}: {exception.Message}");
            return false;
        }
    }

    public async Task<bool> IsLinkedAsync(IAccountClient accountClient, CancellationToken cancellationToken = default)
    {
        try { return _linkCache.IsLinked = NorvekAuthProviderMapping.IsGroupLinkedOnServer(Group, await accountClient.GetAccountAsync(cancellationToken)); }
        catch (Exception exception)
        {
            Log.ExceptionTag(LogTag, exception, $"Failed to check {Title} link status");
            return IsLinked;
        }
    }

    public void InvalidateLinkedCache() => _linkCache.IsLinked = false;
    public void MarkLinked() => _linkCache.IsLinked = true;

    /// <summary>Links the player's sign-in. The caller takes care of what the backend refuses, so that may be thrown.</summary>
    protected abstract Task<LinkResult> TryLinkAsync(IAccountClient accountClient, NorvekAuthenticatorInfo? info, CancellationToken cancellationToken);
    protected abstract Task UnlinkAsync(IAccountClient accountClient, CancellationToken cancellationToken);

    /// <summary>What a failure says about the link; null for one that says nothing, such as a lost network.</summary>
    protected static LinkResult? ResultOf(Exception exception) =>
        GrpcCallCancellation.IsCancellation(exception) ? LinkResult.Cancel
        : exception is Grpc.Core.RpcException { StatusCode: Grpc.Core.StatusCode.AlreadyExists } ? LinkResult.AnotherAccountAlreadyExists
        : null;
}
