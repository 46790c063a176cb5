using GamePlay.Panel;

namespace GamePlay;

// What the player has to know about his saves, and what a clock that was once ahead has left in them.
public sealed partial class GameManager
{
    static void OnSaveFailed() => UITopTip.Show(Utils.GetLanguage("SaveFailed"));

    /// <summary>To be asked before this player's game makes way for another one. On a full disk he hears why it can't.</summary>
    internal static bool IsOnDisk()
    {
        if (!HasStarted) return true;
        GameSaveManager.Instance.FlushAllToLocal();
        if (LocalSaveService.IsFailing) OnSaveFailed();
        return !LocalSaveService.IsFailing;
    }

    /// <summary>The start waits until the player has read it.</summary>
    internal static async Task TellOfLostRecords()
    {
        LocalSaveService.HasLostRecords = false;
        UIManager.Instance.ClosePanel<UILoadingWaiting>();
        TaskCompletionSource read = new(TaskCreationOptions.RunContinuationsAsynchronously);
        UIMessageBox.Open(new()
        {
            title = "Kestrune",
            content = Utils.GetLanguage("SavesDamaged"),
            btnNameList = ["btn_yes"],
            btnDesList = [Utils.GetLanguage("UIEdit3")],
            showBtnClose = true,
            callback = _ => read.TrySetResult(),
        });
        await read.Task;
        UIManager.Instance.ClosePanel<UIMessageBox>();
        UIManager.Instance.OpenPanelSync<UILoadingWaiting>();
    }

    /// <summary>To be called whenever it may turn out that the clock was ahead.</summary>
    internal static void SetBackStamps() => GameSaveManager.Instance.SetBackStamps(Utils.GetTimeNow(), Utils.GetTime());
}
