using Grpc.Core;
using Quelto.Identity;
using Quelto.Norvek;
using Quelto.Norvek.Internal;
using Quelto.Norvek.Services;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core;
using IAccountService = FrameWork.IAccountService;

namespace GamePlay.Services;

/// <summary>The player's account at the account server. The device itself signs him in, unless he has gone over to his platform's account.</summary>
/// <param name="hasPlatform">There is a platform that can vouch for him. Without one he is offered no way to an account but this device.</param>
public sealed partial class NorvekAccountService(bool hasPlatform) : AccountServiceBase, IAccountService
{
    // Nobody waits longer before a screen that he can't touch than 20 seconds for a deletion, 15 for a sign-out and 120 for a link, with all that belongs to
    // them.
    const int DeleteAccountTimeoutSeconds = 15, LinkTimeoutSeconds = 80, LogoutTimeoutSeconds = 4, LastPushTimeoutMs = 3000, EndSessionLimitMs = 2000;

    public string? UserId => Api.UserId;
    public NorvekLoginType PlatformLoginType => Api.PlatformLoginType;
    public bool IsPlatformLinked => Api.IsPlatformLinked;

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

    public bool IsLoginTypeSupported(NorvekLoginType type) => hasPlatform && Api.IsLoginTypeSupported(type);

    public Task<bool> IsPlatformLinkedAsync() => Api.IsPlatformLinkedAsync();

    public bool HasMetAccountWithoutGame { get; private set; }

    public Task<LinkResult> BindAsync(NorvekLoginType type, bool takesIn) => ActAsync("The link", LinkTimeoutSeconds, async token =>
    {
        // Whoever comes by the link, perhaps at once, finds the game there.
        await PushLastAsync();
        bool wasLinked = await IsLinkedAtServerAsync(type, token);
        LinkResult result = await LinkAsync(type, takesIn, token);
        token.ThrowIfCancellationRequested();
        // What has failed may be an answer that was lost. A link from before may be another player's, and tells nothing.
        return result == LinkResult.Fail && !wasLinked && await IsLinkedAtServerAsync(type, token) ? LinkResult.Success : result;
    });

    /// <summary>The player is asked about another account only when there is a game in it, or may be soon.</summary>
    async Task<LinkResult> LinkAsync(NorvekLoginType type, bool takesIn, CancellationToken token)
    {
        EmptyAccounts resolver = new(takesIn);
        LinkOrMergeResult result = await Api.LinkOrMergeAccountAsync(type, resolver, token);
        HasMetAccountWithoutGame = resolver.IsEmpty;
        return result.Status switch
        {
            LinkOrMergeStatus.Linked or LinkOrMergeStatus.Merged => LinkResult.Success,
            LinkOrMergeStatus.Aborted => resolver.HasQuestion ? LinkResult.AnotherAccountAlreadyExists : LinkResult.Cancel,
            _ => LinkResult.Fail,
        };
    }

    static async Task<bool> IsLinkedAtServerAsync(NorvekLoginType type, CancellationToken token)
    {
        if (NorvekAuthProviderMapping.ToIdentityGroup(type) is not { } group) return false;
        return NorvekAuthProviderMapping.IsGroupLinkedOnServer(group,
            await AskAgain.UntilAnsweredAsync("The account's links", Accounts.GetCurrentAccountAsync, token));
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
