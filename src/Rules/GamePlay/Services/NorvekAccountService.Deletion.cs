using Grpc.Core;
using Quelto.Norvek;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core;

namespace GamePlay.Services;

// The player deletes his account. With it ends his session, so the writes that follow are those of any other change of players.
public sealed partial class NorvekAccountService
{
    // Whom the server has deleted since this game began.
    string? deletedUserId;

    /// <summary>The session and the saves go with <see cref="UnbindAllAndLogoutAsync"/>, which follows.</summary>
    public async Task<bool> DeleteAccountAsync()
    {
        try
        {
            string userId = GameSaveManager.CurrentUserId;
            if (!await ActAsync("The account's deletion", DeleteAccountTimeoutSeconds, AskUntilAnsweredAsync))
            {
                DLog.LogError("DLog 删除账号失败: 服务器返回失败结果");
                return false;
            }
            DLog.Log("DLog 服务器账号已删除");
            deletedUserId = userId;
            // Who had gone over to it goes back to his own game, to which the device leads. Everybody else begins anew.
            GoBack();
            // Nothing of the deleted one goes to the server any more, which would take it for a lost session.
            IsCloudReady = false;
            return true;
        }
        catch (TimeoutException) when (GameSaveManager.AwaitsDeletion)
        {
            DLog.LogError($"DLog 删除账号超时({DeleteAccountTimeoutSeconds}s)");
            throw;
        }
        catch (Exception exception)
        {
            DLog.LogError("DLog 删除账号异常: " + exception.Message);
            return false;
        }
    }

    /// <summary>
    /// Asks the server to delete the player. Without an answer it stays open until the next sign-in tells whether he is gone. Whoever has waited for
    /// his turn signs in anew, too.
    /// </summary>
    async Task<bool> AskUntilAnsweredAsync(CancellationToken token)
    {
        GameSaveManager.AwaitsDeletion = true;
        bool isDeleted = false;
        try { return isDeleted = await AskAgain.UntilAnsweredAsync("The account's deletion", AskForDeletionAsync, token); }
        finally
        {
            GameSaveManager.AwaitsDeletion = isDeleted || token.IsCancellationRequested;
            if (!isDeleted && token.IsCancellationRequested) LoseSession();
        }
    }

    /// <summary>
    /// The server knows nobody any more whom it has deleted, nor those whose sessions it has forgotten. A new sign-in tells which: it leads to the same account
    /// again, or to another one. It is the platform's when the player has gone over to its account, else the device's.
    /// </summary>
    static async Task<bool> AskForDeletionAsync(CancellationToken token)
    {
        string? userId = Api.UserId;
        try { return (await Accounts.DeleteCurrentAccountAsync(token)).Success; }
        catch (RpcException refused) when (refused.StatusCode == StatusCode.Unauthenticated)
        {
            Session session = !HasGoneOver ? await SignInDeviceAsync(token)
                : await FindAtPlatformAsync(token) ?? throw new IOException("Only the platform could tell, and it doesn't know the player.");
            if (session.UserId != userId) return true;
            Api.SaveSessionInfo(session);
            return (await Accounts.DeleteCurrentAccountAsync(token)).Success;
        }
    }

    static Task<Session> SignInDeviceAsync(CancellationToken token) => Api.GetAuthenticator(NorvekAuthenticatorIds.GooglePlayGames)!
        .AuthenticateAsyncWithDeviceId(QueltoPlimsaServices.Get<INorvekServer>().GetClient<INorvekApiClient>(), token);

    public async Task<bool> UnbindAllAndLogoutAsync(bool allowOrphan, bool resetDeviceIdentity)
    {
        if (deletedUserId is { } deleted) return await InTurnAsync(() => LeaveDeletedAsync(deleted, resetDeviceIdentity), default);
        if (!allowOrphan && !await HasNonDeviceCredentialAsync())
        {
            DLog.LogWarning("DLog 取消解绑: 当前账号没有其他登录凭证,强制解绑会产生无法找回的孤儿账号");
            return false;
        }
        string localSaveUserId = Preferences.GetText(PlayerKeys.UserId);
        DLog.Log($"DLog 开始解绑, 旧账号 userId = {UserId}, platformLinked = {IsPlatformLinked}({PlatformLoginType})");
        return await ActAsync("Unlinking", DeleteAccountTimeoutSeconds, async token =>
        {
            try
            {
                bool isUnlinked = !await Api.IsPlatformLinkedAsync(token) || await Api.UnlinkAccountAsync(PlatformLoginType, token);
                await EndSessionAsync(true, resetDeviceIdentity);
                return isUnlinked;
            }
            finally { ClearLocalGameData(true, localSaveUserId); }
        });
    }

    /// <summary>
    /// Clears away what a deleted account has left here, also when the server is silent. This device keeps its link when the player is back in his own game.
    /// </summary>
    async Task<bool> LeaveDeletedAsync(string userId, bool resetDeviceIdentity)
    {
        bool isNewPlayer = GameSaveManager.CurrentUserId == userId;
        ClearLocalGameData(true, userId);
        // Saves that another program has open go when the server has told the next start who plays there.
        GameSaveManager.AwaitsDeletion = isNewPlayer && LocalSaveService.HasLocalData(userId);
        await EndSessionAsync(isNewPlayer, isNewPlayer && resetDeviceIdentity);
        return true;
    }
}
