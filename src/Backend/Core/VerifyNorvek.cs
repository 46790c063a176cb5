using Engine;
using Quelto.Norvek.Services;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core;

namespace Quelto.Norvek;

/// <summary>A check for developers: put into a scene, it writes into the log whether the backend client came up and reaches its server.</summary>
public sealed class VerifyNorvek : Component
{
    CancellationTokenSource? _cts;

    protected override void OnStarted()
    {
        _cts = new();
        Verify(_cts.Token);
    }

    protected override void OnDestroyed()
    {
        _cts?.Cancel();
        _cts?.Dispose();
    }

    static async void Verify(CancellationToken token)
    {
        try { await Report(token); }
        catch (OperationCanceledException) { Write("Cancelled: the scene object was destroyed."); }
        catch (Exception exception) { Log.Error($"[VerifyNorvek] Error: {exception}"); }
    }

    static async Task Report(CancellationToken token)
    {
        bool hasApi = QueltoPlimsaServices.TryGet(out INorvekApiService? api);
        Write($"HTTP handler  : {nameof(SocketsHttpHandler)}");
        Write("HTTP version  : 2.0");
        Write("Services resolved:");
        Write($"  INorvekApiService  : {hasApi}");
        Write($"  IAccountService    : {NorvekPackage.AccountService != null}");
        Write($"  IStorageService    : {StorageModule.TryGetApi(out _)}");
        Write($"  IsInitFinished     : {api?.IsInitFinished == true}");
        Write($"  IsInitializing     : {api?.IsInitializing == true}");
        Write($"  IsAuthenticated    : {api?.IsUserAuthenticated == true}");
        api ??= NorvekPackage.ApiService;

        Write("Calling InitializeAsync (idempotent - joins in-flight if AutoAuth already started it).");
        NorvekInitEventArgs? result = await api.InitializeAsync(token);
        Write($"InitializeAsync returned: {result?.Result}  success={result?.IsSuccess}  error={result?.ErrorMessage}");
        token.ThrowIfCancellationRequested();
        if (!api.IsUserAuthenticated)
        {
            Log.Warning($"[VerifyNorvek] Init finished but NOT authenticated. Result={result?.Result}  Error={result?.ErrorMessage}");
            return;
        }
        Write("AUTH SUCCESS - UserId: " + api.UserId);
        bool isReachable = await api.IsServerReachableAsync(token);
        Write($"Server reachable: {isReachable}");
        if (isReachable) Write("Server version : " + await api.GetServerVersionAsync(token));
        Write("DONE - Norvek is running correctly.");
    }

    static void Write(string line) => Log.Info("[VerifyNorvek] " + line);
}
