using System.Globalization;
using Grpc.Core;
using Quelto.Identity;
using Quelto.Plimsa.Core.Extensions;

namespace Quelto.Norvek.Internal;

// A logout always comes through, whatever those do who want to say good-bye and whatever the backend answers.
public sealed partial class NorvekApiService
{
    static readonly TimeSpan PreLogoutTimeout = TimeSpan.FromSeconds(5);
    static readonly string PreLogoutSeconds = PreLogoutTimeout.TotalSeconds.ToString("0.###", CultureInfo.InvariantCulture);

    public async Task LogoutAsync(
        bool forceUnlinkDevice, bool suppressAutoAuthUntilExplicitLogin = false, CancellationToken cancellationToken = default, bool resetDeviceIdentity = false)
    {
        await InvokePreLogoutAsync(cancellationToken);
        if (forceUnlinkDevice || resetDeviceIdentity) await UnlinkForLogoutAsync(cancellationToken);
        if (suppressAutoAuthUntilExplicitLogin) Services.NorvekAutoAuthSuppress.SetSuppressed(true);
        authHandler.Logout(resetDeviceIdentity);
        ForgetPlayer();
        await OnLogout.InvokeAllAsync();
    }

    public Task<UnlinkDeviceResult> ForceUnlinkDeviceAsync(CancellationToken cancellationToken = default) =>
        ForceUnlinkDeviceAsync(identityService.GetDeviceId(settings) ?? "", cancellationToken);

    public async Task<UnlinkDeviceResult> ForceUnlinkDeviceAsync(string deviceId, CancellationToken cancellationToken = default) =>
        await Ready(accountClient).UnlinkDeviceAsync(deviceId, true, cancellationToken);

    async Task UnlinkForLogoutAsync(CancellationToken cancellationToken)
    {
        try { await ForceUnlinkDeviceAsync(cancellationToken); }
        catch (RpcException refused) when (refused.StatusCode == StatusCode.Unauthenticated)
        {
            NorvekLogger.Auth.Warn("ForceUnlinkDeviceAsync during logout: token already invalid, treating as logged out");
        }
        catch (Exception) when (cancellationToken.IsCancellationRequested)
        {
            NorvekLogger.Auth.Warn("ForceUnlinkDeviceAsync during logout: no answer in time, proceeding with logout");
        }
        catch (Exception exception) { NorvekLogger.Auth.Exception(exception, "ForceUnlinkDeviceAsync failed during logout, proceeding with logout"); }
    }

    async Task InvokePreLogoutAsync(CancellationToken cancellationToken)
    {
        if (OnPreLogout == null || cancellationToken.IsCancellationRequested) return;
        Task run = RunPreLogoutSubscribersAsync(cancellationToken);
        if (await Task.WhenAny(run, Task.Delay(PreLogoutTimeout, authHandler.Clock, CancellationToken.None)) != run)
            NorvekLogger.Auth.Info($"OnPreLogout still running after {PreLogoutSeconds}s; abandoning it and proceeding with logout");
    }

    async Task RunPreLogoutSubscribersAsync(CancellationToken cancellationToken)
    {
        using CancellationTokenSource timeout = new(PreLogoutTimeout, authHandler.Clock);
        using CancellationTokenSource limit = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken, timeout.Token);
        try { await OnPreLogout.InvokeAllAsync(limit.Token); }
        catch (Exception) when (cancellationToken.IsCancellationRequested) { NorvekLogger.Auth.Info("OnPreLogout cancelled; proceeding with logout"); }
        catch (Exception) when (timeout.IsCancellationRequested)
        {
            NorvekLogger.Auth.Info($"OnPreLogout timed out after {PreLogoutSeconds}s; proceeding with logout");
        }
        catch (Exception exception) { NorvekLogger.Auth.Exception(exception, "OnPreLogout subscriber failed; proceeding with logout"); }
    }
}
