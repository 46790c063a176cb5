using GamePlay.Panel;
using Quelto.Norvek;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace GamePlay;

// The cloud's copy of the progress: waited for on a device without saves, fetched beside the game on all others.
public sealed partial class GameManager
{
    const int SaveInitRetryBaseDelayMs = 2000;
    const int SaveInitRetryMaxDelayMs = 30000;

    static readonly TimeSpan PullLimit = TimeSpan.FromSeconds(60), SilenceLimit = TimeSpan.FromSeconds(8);

    // Rises with each row of pulls in the background, and when the player's game ends: only the latest row goes on.
    static int backgroundPull;

    /// <summary>Pulls until it works or the player quits.</summary>
    static async Task<bool> WaitForCloud()
    {
        Task<bool> pull = InitCloudAsync();
        for (int cloudFailCount = 1; !await WorksSoon(pull); cloudFailCount++)
        {
            _excuseContent?.Invoke();
            int delay = GetSaveInitRetryDelayMs(cloudFailCount);
            DLog.Log($"云端初始化第 {cloudFailCount} 次失败，退避 {delay}ms（重试界面等待至 {App.Now.AddMilliseconds(delay):HH:mm:ss}）");
            if (!await ShowRetryDialogAsync(App.Uptime + delay / 1000.0))
            {
                DLog.Log("玩家选择退出游戏");
                App.Quit(1);
                return false;
            }
            DLog.Log("玩家点击重试，退避已结束，重新初始化云端存档");
            UIManager.Instance.OpenPanelSync<UILoadingWaiting>();
            if (pull.IsCompleted && !await pull) pull = InitCloudAsync();
        }
        return true;
    }

    /// <summary>
    /// A new player sees nothing but the loading screen meanwhile. When nobody answers he is asked soon, while the pull goes on: it may be the line
    /// that is slow. A server that answers has its time.
    /// </summary>
    static async Task<bool> WorksSoon(Task<bool> pull)
    {
        await Task.WhenAny(pull, Task.Delay(SilenceLimit));
        return (pull.IsCompleted || QueltoPlimsaServices.Get<IConnectivityService>().CurrentState == NetworkState.Connected) && await pull;
    }

    /// <summary>
    /// To be asked before anything happens to the player's account. He means the one whose game he sees, and until the cloud has answered another
    /// one may be signed in. Without an answer in so many seconds this fails. It is false when he first has to say whose his progress is to be, and
    /// when somebody else's game has come.
    /// </summary>
    /// <param name="seconds">How long he may wait for it.</param>
    /// <param name="goOn">What he was about to do, with the progress that comes along.</param>
    internal static async Task<bool> IsHisAccount(int seconds, Action? goOn = null)
    {
        GameSaveManager saves = GameSaveManager.Instance;
        string user = GameSaveManager.CurrentUserId;
        if (!saves.CloudReady && !saves.HasNewAccount && !await InitCloudAsync().WaitAsync(TimeSpan.FromSeconds(seconds)))
            throw new TimeoutException("Nobody knows yet whose account this game is.");
        if (!saves.HasNewAccount) return user == GameSaveManager.Nobody || user == GameSaveManager.CurrentUserId;
        AskAboutNewAccount(goOn);
        return false;
    }

    static async Task<bool> InitCloudAsync()
    {
        using CancellationTokenSource limit = new(PullLimit);
        try
        {
            bool isReady = await GameSaveManager.Instance.InitCloudAsync(limit.Token);
            if (isReady) ShowPlatformTip();
            return isReady;
        }
        catch (Exception exception)
        {
            DLog.LogError($"[GameManager] InitCloudAsync 失败: {exception}");
            return false;
        }
    }

    static void OnCloudLost() => _ = RetryInitCloudAsync();

    /// <summary>Tries again for as long as this game runs: a laptop wakes up without its network, and a server may start after the game.</summary>
    static async Task RetryInitCloudAsync()
    {
        int pull = ++backgroundPull;
        for (Pauses pauses = new(); ; await pauses.NextAsync())
        {
            if (pull != backgroundPull) return;
            if (!GameSaveManager.Instance.IsMergeWaiting && !await InitCloudAsync()) DLog.Log($"[GameManager] 后台云端同步失败，{pauses.Next}s 后重试");
            if (GameSaveManager.Instance.HasNewAccount)
            {
                await AskInLobby(pull);
                return;
            }
            if (pull != backgroundPull || GameSaveManager.Instance.CloudReady) return;
        }
    }

    /// <summary>Between half and all of a limit that doubles with each failure.</summary>
    internal static int GetSaveInitRetryDelayMs(int failCount)
    {
        int cap = (int)Math.Min(SaveInitRetryBaseDelayMs * Math.Pow(2, failCount - 1), SaveInitRetryMaxDelayMs);
        return Dice.Looks.Int(Math.Max(1, cap / 2), cap + 1);
    }

    /// <summary>True for another try, which the dialog refuses before its time.</summary>
    static Task<bool> ShowRetryDialogAsync(double retryAllowedAt) => AskAsync(Utils.GetLanguage("UIMessageBoxScript1"), Utils.GetLanguage("UIMessageBoxScript2"), () =>
    {
        int seconds = (int)Math.Ceiling(retryAllowedAt - App.Uptime);
        if (seconds < 1) return true;
        DLog.Log($"重试框：退避中，剩余 {seconds}s");
        UITip.Show(Utils.FormatLanguage("LoginDesc6", seconds), 0);
        return false;
    });

    /// <summary>Asks whether to try again, or to go on in another way, or to quit. The box stays while that isn't allowed.</summary>
    static async Task<bool> AskAsync(string title, string content, Func<bool> mayRetry, string retry = "UIMessageBoxScript3")
    {
        UIManager.Instance.OpenPanelSync<UIDefaultBg>();
        UIManager.Instance.ClosePanel<UILoadingWaiting>();
        UIManager.Instance.ClosePanel<UIMessageBox>();
        TaskCompletionSource<bool> choice = new(TaskCreationOptions.RunContinuationsAsynchronously);
        UIMessageBox.Open(new()
        {
            title = title,
            content = content,
            btnNameList = ["btn_no", "btn_yes"],
            btnDesList = [Utils.GetLanguage("UIEdit7"), Utils.GetLanguage(retry)],
            callback = button =>
            {
                bool isRetry = button == "btn_yes";
                if (isRetry && !mayRetry()) return;
                UIManager.Instance.ClosePanel<UIMessageBox>();
                DLog.Log(isRetry ? "重试框：玩家点击重试" : "重试框：玩家点击退出");
                choice.TrySetResult(isRetry);
            },
        });
        return await choice.Task;
    }
}
