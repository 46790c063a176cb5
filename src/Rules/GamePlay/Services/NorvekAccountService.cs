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
    // Whom the device signs in by itself, once he has gone over to his platform's account.
    const string OwnUserIdKey = "norvek.device.userId";

    // Who the platform said that he was then.
    const string PlatformPlayerKey = "norvek.platform.playerId";
    const int DeleteAccountTimeoutSeconds = 15, LastPushTimeoutMs = 3000;

    bool isDeleted;

    // Whose deletion the server was asked for without an answer.
    string? deletedWithoutAnswer;

    public string? UserId => Api.UserId;
    public NorvekLoginType PlatformLoginType => Api.PlatformLoginType;
    public bool IsPlatformLinked => Api.IsPlatformLinked;

    static INorvekApiService Api => NorvekPackage.ApiService;
    static IIdentityService Identity => QueltoPlimsaServices.Get<IIdentityService>();

    public async Task<bool> AuthenticateAsync(CancellationToken token)
    {
        await WaitForStorageServiceAsync(token);
        StorageModule.Api.OnContentReplaced -= TellOfNewContent;
        StorageModule.Api.OnContentReplaced += TellOfNewContent;
        string last = Preferences.GetText(UserIdKey);
        NorvekInitEventArgs result = await Api.InitializeAsync(token);
        if (result.IsSuccess && last != "" && last != UserId)
        {
            // The device may also have got a new player of its own: the account was deleted, or the server has lost it.
            if (UserId != Preferences.GetText(OwnUserIdKey)) Preferences.Delete(OwnUserIdKey);
            else if (await ReturnToPlatformAsync()) result = await Api.InitializeAsync(token);
        }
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
    /// After a long pause the server has forgotten the session at his platform's account, and the device has signed in its own player. That one's game would pass for
    /// his, so the platform is asked first. On a bad line it is asked again with the next try. Somebody else who has signed in there has a game of his own.
    /// </summary>
    static async Task<bool> ReturnToPlatformAsync()
    {
        try
        {
            UserAuthInfo? player = (await Identity.GetUserAuthInfoAsync()).UserAuthInfo;
            if (player != null && Preferences.GetText(PlatformPlayerKey, player.UserId) != player.UserId) return false;
            Session session = await Api.AuthenticateWithPlatformAsync(Api.PlatformLoginType, player?.Token);
            await Api.LogoutAsync(false);
            Api.SaveSessionInfo(session);
            return true;
        }
        catch (Exception exception) when (!AuthNetworkFailureClassifier.IsLikelyTransientNetworkFailure(exception))
        {
            DLog.Log("The platform knows the player no more: " + exception.Message);
            return false;
        }
    }

    public bool IsLoginTypeSupported(NorvekLoginType type) => hasPlatform && Api.IsLoginTypeSupported(type);

    public Task<bool> IsPlatformLinkedAsync() => Api.IsPlatformLinkedAsync();
    public Task<LinkResult> BindAsync(NorvekLoginType type) => Api.LinkAccountAsync(type);

    /// <summary>The player's platform leads to another account: he goes on with that one. What he has here stays with the old one.</summary>
    public async Task<bool> SwitchToPlatformAsync(NorvekLoginType type, Action? onAuthenticated)
    {
        // After a sign-out it is the device's own player whom he leaves.
        string oldUserId = string.IsNullOrEmpty(UserId) ? Preferences.GetText(UserIdKey) : UserId;
        try
        {
            Session session = await Api.AuthenticateWithPlatformAsync(type, null);
            string player = Identity.GetCachedUserId() ?? "";
            await PushLastAsync();
            onAuthenticated?.Invoke();
            await Api.LogoutAsync(false);
            Api.SaveSessionInfo(session);
            Preferences.SetText(PlatformPlayerKey, player);
        }
        catch (Exception exception)
        {
            DLog.Log($"DLog 切换平台账号失败/取消 ({type}): {exception.Message}");
            return false;
        }
        ClearLocalGameData(false, null);
        if (oldUserId != "") Preferences.SetText(OwnUserIdKey, oldUserId);
        Preferences.SetText(UserIdKey, UserId!);
        Preferences.Save();
        DLog.Log($"DLog 已切换到平台账号: old={oldUserId}, new={UserId}");
        SyncGamingId();
        MessageCenter.Broadcast(MessageConst.UserIdChanged, MessageCenter.NoArgs);
        return true;
    }

    public async Task LogoutAsync()
    {
        try
        {
            await PushLastAsync();
            await Api.LogoutAsync(false);
            // The device signs its own player in again: the next game is his, not that of the account that was left.
            if (Preferences.GetText(OwnUserIdKey) is { Length: > 0 } own) GameSaveManager.CurrentUserId = own;
            Preferences.Save();
        }
        finally
        {
            IsCloudReady = false;
            QueltoPlimsa.ClearGamingId();
        }
    }

    /// <summary>The session and the saves go with <see cref="UnbindAllAndLogoutAsync"/>, which follows.</summary>
    public async Task<bool> DeleteAccountAsync()
    {
        using CancellationTokenSource limit = new(TimeSpan.FromSeconds(DeleteAccountTimeoutSeconds));
        try
        {
            isDeleted = await AskAgain.UntilAnsweredAsync("The account's deletion", AskForDeletionAsync, limit.Token);
            if (isDeleted) DLog.Log("DLog 服务器账号已删除");
            else DLog.LogError("DLog 删除账号失败: 服务器返回失败结果");
            return isDeleted;
        }
        catch (Exception exception)
        {
            DLog.LogError(limit.IsCancellationRequested ? $"DLog 删除账号超时({DeleteAccountTimeoutSeconds}s)" : "DLog 删除账号异常: " + exception.Message);
            return false;
        }
    }

    /// <summary>The server knows nobody any more whom it has deleted.</summary>
    async Task<bool> AskForDeletionAsync(CancellationToken token)
    {
        bool wasAsked = deletedWithoutAnswer == UserId;
        deletedWithoutAnswer = UserId;
        bool isGone;
        try { isGone = (await NorvekPackage.AccountService!.DeleteCurrentAccountAsync(token)).Success; }
        catch (RpcException refused) when (refused.StatusCode == StatusCode.Unauthenticated) { isGone = wasAsked; }
        deletedWithoutAnswer = null;
        return isGone;
    }

    public async Task<bool> UnbindAllAndLogoutAsync(bool allowOrphan, bool resetDeviceIdentity)
    {
        if (!allowOrphan && !await HasNonDeviceCredentialAsync())
        {
            DLog.LogWarning("DLog 取消解绑: 当前账号没有其他登录凭证,强制解绑会产生无法找回的孤儿账号");
            return false;
        }
        string localSaveUserId = Preferences.GetText(UserIdKey);
        DLog.Log($"DLog 开始解绑, 旧账号 userId = {UserId}, platformLinked = {IsPlatformLinked}({PlatformLoginType})");
        bool isUnlinked = true;
        try
        {
            if (!isDeleted && await IsPlatformLinkedAsync()) isUnlinked = await Api.UnlinkAccountAsync(PlatformLoginType);
            await Api.LogoutAsync(true, resetDeviceIdentity: resetDeviceIdentity);
        }
        finally { ClearLocalGameData(true, localSaveUserId); }
        return isUnlinked;
    }

    /// <summary>Whether the player gets back to his account without this device.</summary>
    static async Task<bool> HasNonDeviceCredentialAsync()
    {
        try
        {
            Account account = await NorvekPackage.AccountService!.GetCurrentAccountAsync();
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
