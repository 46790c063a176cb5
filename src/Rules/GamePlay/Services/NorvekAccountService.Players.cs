using Quelto.Norvek;
using Quelto.Norvek.Internal;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core;
using UserAuthProvider;

namespace GamePlay.Services;

// Who plays here; PlayerKeys tells what the preferences say of it. The game may die between any two writes, so each change of players makes them in one order:
// the old session ends, the preferences say at one stroke who comes next, and only then does his session begin. What the old one leaves here is cleared away
// last. So no session ever lies beside the name of somebody else.
public sealed partial class NorvekAccountService
{
    static bool HasGoneOver => Preferences.GetText(PlayerKeys.OwnUserId) is { Length: > 0 } own && own != GameSaveManager.CurrentUserId;

    /// <summary>The player's platform leads to another account: he goes on with that one. What he has here stays with the old one.</summary>
    public async Task<bool> SwitchToPlatformAsync(NorvekLoginType type, Action? onAuthenticated)
    {
        try
        {
            return await ActAsync("Going over", LinkTimeoutSeconds, async token =>
            {
                Session session = await Api.AuthenticateWithPlatformAsync(type, null, token);
                string player = Identity.GetCachedUserId() ?? "";
                await PushLastAsync();
                await BeginAsync(session, token);
                onAuthenticated?.Invoke();
                await EndSessionAsync();
                GoOver(session, player);
                return true;
            });
        }
        catch (Exception exception)
        {
            DLog.Log($"DLog 切换平台账号失败/取消 ({type}): {exception.Message}");
            return false;
        }
    }

    void GoOver(Session session, string player)
    {
        string oldUserId = Preferences.GetText(PlayerKeys.UserId);
        if (!HasGoneOver) Preferences.SetText(PlayerKeys.OwnUserId, oldUserId);
        Preferences.SetText(PlayerKeys.PlatformPlayer, player);
        Preferences.SetText(PlayerKeys.UserId, session.UserId!);
        Preferences.Save();
        Api.SaveSessionInfo(session);
        ClearLocalGameData(false, null);
        DLog.Log($"DLog 已切换到平台账号: old={oldUserId}, new={UserId}");
        SyncGamingId();
        MessageCenter.Broadcast(MessageConst.UserIdChanged, MessageCenter.NoArgs);
    }

    public Task LogoutAsync() => ActAsync("Signing out", LogoutTimeoutSeconds, async _ =>
    {
        await PushLastAsync();
        await EndSessionAsync();
        GoBack();
        IsCloudReady = false;
        QueltoPlimsa.ClearGamingId();
        return true;
    });

    /// <summary>The device signs its own player in again: the next game is his, not that of the account that was left.</summary>
    static void GoBack()
    {
        if (Preferences.GetText(PlayerKeys.OwnUserId) is { Length: > 0 } own) GameSaveManager.CurrentUserId = own;
        Preferences.Delete(PlayerKeys.OwnUserId);
        Preferences.Save();
    }

    /// <summary>
    /// Signs in a player who has gone over, through his platform. After a long pause the server has forgotten that session, and the device alone would
    /// lead to the game that he has left. Without an answer he plays on, and is signed in as nobody, until the platform has one. Somebody else who
    /// has signed in there has a game of his own. Whoever has deleted the account goes back to his own game.
    /// </summary>
    static async Task<Session?> SignInAtPlatformAsync(CancellationToken token)
    {
        if (HasGoneOver)
        {
            Session? session = await FindAtPlatformAsync(token);
            // Where somebody else is signed in nobody can tell whether he is gone.
            if (session == null) GameSaveManager.AwaitsDeletion = false;
            bool isDeleted = GameSaveManager.AwaitsDeletion && session?.UserId != GameSaveManager.CurrentUserId;
            if (session != null && !isDeleted)
            {
                await BeginAsync(session, token);
                return session;
            }
            DLog.Log("The platform doesn't lead to the player's account any more");
        }
        Preferences.Delete(PlayerKeys.OwnUserId);
        return null;
    }

    /// <summary>
    /// Begins a session. From now on its account isn't empty any more, and no other device takes it in, although the player's first save may be long
    /// in coming. Without an answer nobody is signed in.
    /// </summary>
    static Task BeginAsync(Session session, CancellationToken token) =>
        QueltoPlimsaServices.Get<INorvekServer>().GetClient<INorvekApiClient>().OnSessionInitAsync(token, session.Token);

    /// <summary>
    /// Finds the account of a player who has gone over, through his platform. Null when somebody else is signed in there, or nobody; fails without an answer.
    /// </summary>
    static async Task<Session?> FindAtPlatformAsync(CancellationToken token)
    {
        UserAuthInfoResult found = await Identity.GetUserAuthInfoAsync(token);
        if (found.UserAuthInfo is { } player && Preferences.GetText(PlayerKeys.PlatformPlayer, player.UserId) == player.UserId)
            return await Api.AuthenticateWithPlatformAsync(Api.PlatformLoginType, player.Token, token);
        token.ThrowIfCancellationRequested();
        if (!found.Success && !NorvekAuthProviderMapping.IsUserCancelled(found.Error)) throw new IOException("The platform gives no answer: " + found.Error);
        return null;
    }
}
