using Grpc.Core;

namespace GamePlay.Services;

// Whatever deletes, links, leaves or replaces an account goes through here, and so does each sign-in.
public sealed partial class NorvekAccountService
{
    // One at a time. Else somebody else might be signed in between two questions of a deletion.
    readonly SemaphoreSlim turns = new(1, 1);

    /// <summary>The player means the account whose game he sees. After a sign-out there is none on the screen.</summary>
    bool IsHis => !GameSaveManager.Instance.IsReadyForWrites || UserId == GameSaveManager.CurrentUserId;

    /// <summary>
    /// Gives the server's answer, whether it has done it or refuses. Without an answer in time this fails, as it does before the server is asked
    /// when another account than the player's is signed in: then nothing counts as done.
    /// </summary>
    async Task<T> ActAsync<T>(string what, int seconds, Func<CancellationToken, Task<T>> act)
    {
        using CancellationTokenSource limit = new(TimeSpan.FromSeconds(seconds));
        try
        {
            return await InTurnAsync(async () =>
            {
                if (!IsHis) throw new InvalidOperationException("The game on the screen is another account's than the one that is signed in.");
                try { return await act(limit.Token); }
                catch (RpcException refused) when (refused.StatusCode == StatusCode.Unauthenticated)
                {
                    LoseSession();
                    throw;
                }
            }, limit.Token);
        }
        catch (Exception exception) when (limit.IsCancellationRequested) { throw new TimeoutException($"{what}: no answer within {seconds} s.", exception); }
    }

    async Task<T> InTurnAsync<T>(Func<Task<T>> act, CancellationToken token)
    {
        await turns.WaitAsync(token);
        try { return await act(); }
        finally { turns.Release(); }
    }

    /// <summary>
    /// Asks the server anew who plays here, as it may know the session no more. Whoever acts on that session does this in his turn: the next one finds none in
    /// doubt.
    /// </summary>
    void LoseSession()
    {
        if (!IsCloudReady || !Api.IsUserAuthenticated) return;
        DLog.LogWarning("The server is asked anew who plays here");
        IsCloudReady = false;
        Api.Reset();
        GameSaveManager.Instance.LoseCloud();
    }

    /// <summary>Ends the session: it is over when this returns, whatever the server says and whoever has yet to hear of it.</summary>
    static async Task EndSessionAsync(bool unlinksDevice = false, bool resetsDevice = false)
    {
        using CancellationTokenSource limit = new(EndSessionLimitMs);
        Task end = Api.LogoutAsync(unlinksDevice, cancellationToken: limit.Token, resetDeviceIdentity: resetsDevice);
        try { await end.WaitAsync(TimeSpan.FromMilliseconds(3 * EndSessionLimitMs)); }
        catch (Exception exception) { DLog.LogWarning("The session has ended, but not everybody took it well: " + exception.Message); }
    }
}
