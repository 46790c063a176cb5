using Grpc.Core;
using Quelto.Identity;
using Quelto.Norvek;
using Quelto.Norvek.Internal;
using Quelto.Norvek.Services;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core;
using UserAuthProvider;
using IAccountService = FrameWork.IAccountService;

namespace GamePlay.Services;

/// <summary>The player's account at the account server. The device itself signs him in, unless he has gone over to his platform's account.</summary>
/// <param name="hasPlatform">Else nobody could vouch for him, and he is offered no way to an account but this device.</param>
public sealed partial class NorvekAccountService(bool hasPlatform) : AccountServiceBase, IAccountService
{
    // Whom the device would sign in by itself, once the player has gone over to his platform's account.
    const string OwnUserIdKey = "norvek.device.userId";

    // Who the platform said that he was then.
    const string PlatformPlayerKey = "norvek.platform.playerId";

    // Nobody waits longer before a screen that he can't touch than 20 seconds for a deletion, 15 for a sign-out and 120 for a link, with all that belongs to them.
    const int DeleteAccountTimeoutSeconds = 15, LinkTimeoutSeconds = 80, LogoutTimeoutSeconds = 4, LastPushTimeoutMs = 3000, EndSessionLimitMs = 2000;

    bool isDeleted;

    public string? UserId => Api.UserId;
    public NorvekLoginType PlatformLoginType => Api.PlatformLoginType;
    public bool IsPlatformLinked => Api.IsPlatformLinked;

    static bool HasGoneOver => Preferences.GetText(OwnUserIdKey) is { Length: > 0 } own && own != GameSaveManager.CurrentUserId;
    static INorvekApiService Api => NorvekPackage.ApiService;
    static IIdentityService Identity => QueltoPlimsaServices.Get<IIdentityService>();
    static Quelto.Norvek.Services.IAccountService Accounts => NorvekPackage.AccountService!;

    public async Task<bool> AuthenticateAsync(CancellationToken token)
    {
        await WaitForStorageServiceAsync(token);
        Api.SignInInstead = SignInAtPlatformAsync;
        StorageModule.Api.OnContentReplaced -= TellOfNewContent;
        StorageModule.Api.OnContentReplaced += TellOfNewContent;
        return await InTurnAsync(() => SignInAsync(token), token);
    }

    async Task<bool> SignInAsync(CancellationToken token)
    {
        NorvekInitEventArgs result = await Api.InitializeAsync(token);
        if (!result.IsSuccess)
        {
            DLog.LogError($"Norvek auth failed: {result.Result} — {result.ErrorMessage}");
            return false;
        }
        token.ThrowIfCancellationRequested();
        SyncGamingId();
        MessageCenter.Broadcast(MessageConst.UserIdChanged, MessageCenter.NoArgs);
        if (!StorageModule.Api.IsSynced) await SynchronizeAsync(token);
        token.ThrowIfCancellationRequested();
        SetCloudReady();
        return true;
    }

    /// <summary>After a sign-in without an answer the last session counts, which the server may know no more. Then the next try signs in anew.</summary>
    static async Task SynchronizeAsync(CancellationToken token)
    {
        try { await StorageModule.Api.SynchronizeAsync(token); }
        catch (RpcException refused) when (refused.StatusCode == StatusCode.Unauthenticated)
        {
            Api.Reset();
            throw;
        }
    }

    /// <summary>
    /// After a long pause the server has forgotten the session at his platform's account, and the device alone would lead to the game that he has left. Without an answer
    /// he plays on, and is signed in as nobody, until the platform has one. Somebody else who has signed in there has a game of his own.
    /// </summary>
    static async Task<Session?> SignInAtPlatformAsync(CancellationToken token)
    {
        if (HasGoneOver)
        {
            UserAuthInfoResult found = await Identity.GetUserAuthInfoAsync(token);
            if (found.UserAuthInfo is { } player && Preferences.GetText(PlatformPlayerKey, player.UserId) == player.UserId)
                return await Api.AuthenticateWithPlatformAsync(Api.PlatformLoginType, player.Token, token);
            token.ThrowIfCancellationRequested();
            if (!found.Success && !NorvekAuthProviderMapping.IsUserCancelled(found.Error)) throw new IOException("The platform gives no answer: " + found.Error);
            DLog.Log("The platform knows the player no more");
        }
        Preferences.Delete(OwnUserIdKey);
        return null;
    }

    public bool IsLoginTypeSupported(NorvekLoginType type) => hasPlatform && Api.IsLoginTypeSupported(type);

    public Task<bool> IsPlatformLinkedAsync() => Api.IsPlatformLinkedAsync();

    public Task<LinkResult> BindAsync(NorvekLoginType type) => ActAsync("The link", LinkTimeoutSeconds, async token =>
    {
        LinkResult result = await Api.LinkAccountAsync(type, token);
        token.ThrowIfCancellationRequested();
        // What has failed may be an answer that was lost.
        return result == LinkResult.Fail && await IsLinkedAtServerAsync(type, token) ? LinkResult.Success : result;
    });

    static async Task<bool> IsLinkedAtServerAsync(NorvekLoginType type, CancellationToken token) => NorvekAuthProviderMapping.ToIdentityGroup(type) is { } group
        && NorvekAuthProviderMapping.IsGroupLinkedOnServer(group, await AskAgain.UntilAnsweredAsync("The account's links", Accounts.GetCurrentAccountAsync, token));

    /// <summary>The player's platform leads to another account: he goes on with that one. What he has here stays with the old one.</summary>
    public async Task<bool> SwitchToPlatformAsync(NorvekLoginType type, Action? onAuthenticated)
    {
        // After a sign-out it is the device's own player whom he leaves.
        string oldUserId = string.IsNullOrEmpty(UserId) ? Preferences.GetText(UserIdKey) : UserId;
        try
        {
            return await ActAsync("Going over", LinkTimeoutSeconds, async token =>
            {
                Session session = await Api.AuthenticateWithPlatformAsync(type, null, token);
                string player = Identity.GetCachedUserId() ?? "";
                await PushLastAsync();
                onAuthenticated?.Invoke();
                await EndSessionAsync();
                Api.SaveSessionInfo(session);
                GoOver(oldUserId, player);
                return true;
            });
        }
        catch (Exception exception)
        {
            DLog.Log($"DLog 切换平台账号失败/取消 ({type}): {exception.Message}");
            return false;
        }
    }

    void GoOver(string oldUserId, string player)
    {
        ClearLocalGameData(false, null);
        if (oldUserId != "" && !HasGoneOver) Preferences.SetText(OwnUserIdKey, oldUserId);
        Preferences.SetText(PlatformPlayerKey, player);
        Preferences.SetText(UserIdKey, UserId!);
        Preferences.Save();
        DLog.Log($"DLog 已切换到平台账号: old={oldUserId}, new={UserId}");
        SyncGamingId();
        MessageCenter.Broadcast(MessageConst.UserIdChanged, MessageCenter.NoArgs);
    }

    public Task LogoutAsync() => ActAsync("Signing out", LogoutTimeoutSeconds, async _ =>
    {
        await PushLastAsync();
        await EndSessionAsync();
        IsCloudReady = false;
        QueltoPlimsa.ClearGamingId();
        // The device signs its own player in again: the next game is his, not that of the account that was left.
        if (Preferences.GetText(OwnUserIdKey) is { Length: > 0 } own) GameSaveManager.CurrentUserId = own;
        Preferences.Delete(OwnUserIdKey);
        Preferences.Save();
        return true;
    });

    /// <summary>The session and the saves go with <see cref="UnbindAllAndLogoutAsync"/>, which follows.</summary>
    public async Task<bool> DeleteAccountAsync()
    {
        try
        {
            isDeleted = await ActAsync("The account's deletion", DeleteAccountTimeoutSeconds,
                static token => AskAgain.UntilAnsweredAsync("The account's deletion", AskForDeletionAsync, token));
            if (isDeleted) DLog.Log("DLog 服务器账号已删除");
            else DLog.LogError("DLog 删除账号失败: 服务器返回失败结果");
            return isDeleted;
        }
        catch (Exception exception)
        {
            DLog.LogError(exception is TimeoutException ? $"DLog 删除账号超时({DeleteAccountTimeoutSeconds}s)" : "DLog 删除账号异常: " + exception.Message);
            return false;
        }
    }

    /// <summary>
    /// The server knows nobody any more whom it has deleted, nor those whose sessions it has forgotten. The device's sign-in tells which: it leads to the same account again,
    /// or to a new one. Of somebody who has gone over it can't tell.
    /// </summary>
    static async Task<bool> AskForDeletionAsync(CancellationToken token)
    {
        string? userId = Api.UserId;
        try { return (await Accounts.DeleteCurrentAccountAsync(token)).Success; }
        catch (RpcException refused) when (refused.StatusCode == StatusCode.Unauthenticated && !HasGoneOver)
        {
            Session session = await Api.GetAuthenticator(NorvekAuthenticatorIds.GooglePlayGames)!
                .AuthenticateAsyncWithDeviceId(QueltoPlimsaServices.Get<INorvekServer>().GetClient<INorvekApiClient>(), token);
            if (session.UserId != userId) return true;
            Api.SaveSessionInfo(session);
            return (await Accounts.DeleteCurrentAccountAsync(token)).Success;
        }
    }

    public async Task<bool> UnbindAllAndLogoutAsync(bool allowOrphan, bool resetDeviceIdentity)
    {
        string localSaveUserId = Preferences.GetText(UserIdKey);
        if (isDeleted)
        {
            // Nothing at the server leads here any more. Should it be silent now, or the game be closed, the saves are gone all the same.
            ClearLocalGameData(true, localSaveUserId);
            Preferences.Delete(OwnUserIdKey);
            Preferences.Save();
            await EndSessionAsync(true, resetDeviceIdentity);
            return true;
        }
        if (!allowOrphan && !await HasNonDeviceCredentialAsync())
        {
            DLog.LogWarning("DLog 取消解绑: 当前账号没有其他登录凭证,强制解绑会产生无法找回的孤儿账号");
            return false;
        }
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

    /// <summary>Whether the player gets back to his account without this device.</summary>
    static async Task<bool> HasNonDeviceCredentialAsync()
    {
        try
        {
            Account account = await Accounts.GetCurrentAccountAsync();
            User? user = account.User;
            bool hasEmail = !string.IsNullOrEmpty(account.Email);
            bool hasGoogle = !string.IsNullOrEmpty(user?.GoogleId), hasApple = !string.IsNullOrEmpty(user?.AppleId);
            bool hasOther = hasEmail || hasGoogle || hasApple || !string.IsNullOrEmpty(user?.FacebookId) || !string.IsNullOrEmpty(user?.GameCenterId);
            DLog.Log($"DLog 账号凭证检查: email={hasEmail}, google={hasGoogle}, apple={hasApple}, hasOther={hasOther}");
            return hasOther;
        }
        catch (Exception exception)
        {
            DLog.LogError("DLog 账号凭证检查失败,按无其他凭证处理: " + exception.Message);
            return false;
        }
    }

    /// <summary>What the player has done in the last seconds follows him to other devices, too, unless the server takes long.</summary>
    static Task PushLastAsync() => Task.WhenAny(GameSaveManager.Instance.FlushAllToCloud(), Task.Delay(LastPushTimeoutMs));

    static void SyncGamingId()
    {
        if (Api.UserId is not { Length: > 0 } userId)
        {
            DLog.LogWarning("DLog 跳过 gaming_id 设置: userId 为空(认证未完成)");
            return;
        }
        QueltoPlimsa.SetGamingId(userId);
        DLog.Log("DLog 已设置 gaming_id = " + userId);
    }
}
