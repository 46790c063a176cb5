/*
 * Opens a question when a map block asks for a video, and carries the answer back to that door.
 * Ask builds the window in one of two forms, and OnAnswer opens the door, refuses it or leaves the
 * window standing for another try. The door travels along in the callback, so nothing is stored
 * here.
 */
using System.Globalization;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Asks the player whether a door may be opened for a video, or for gems.</summary>
static class DoorListener
{
    public static void Connect() => MapBlock.VideoAsked += Ask;

    static void Ask(MapBlock door)
    {
        // With gems on offer they take the place of the "no" button, and the close button appears
        // as the way to refuse.
        bool forGems = ABConfig.gemUnlockDoor.Open;
        string otherWay = forGems ? ABConfig.gemUnlockDoor.GemCount.ToString(CultureInfo.InvariantCulture) : Utils.GetLanguage("UIEdit7");
        UIBattleUnlockDoorMessage.Open(new()
        {
            title = Utils.GetLanguage("BattleBlockUnlock1"),
            content = Utils.GetLanguage(forGems ? "UnlockMethod" : "BattleBlockUnlock2"),
            btnNameList = [forGems ? "btn_gem" : "btn_no", "btn_video_yes"],
            btnDesList = [otherWay, Utils.GetLanguage("UIEdit3")],
            callback = button => OnAnswer(door, button),
            showNoAd = true,
            showBtnClose = forGems,
            showGem = forGems,
        });
    }

    static void OnAnswer(MapBlock door, string button)
    {
        door.ShowVideoProgress(0);
        switch (button)
        {
            case "btn_video_yes":
                SDKManager.ShowRewardVideo(isWatched =>
                {
                    // The door may be gone by the time the video ends. A video that wasn't watched
                    // through leaves the window open.
                    if (!isWatched || !door.Exists()) return;
                    door.Reward();
                    Close();
                }, ERewardVideoType.UnlockDoor);
                break;
            case "btn_gem":
                // Close is handed to the door. If it returns false, the gem store opens and the
                // question stays.
                if (!door.OpenForGems(Close)) UIManager.Instance.OpenPanel<UIStoreDiamond>();
                break;
            case "btn_no" or "mask_close" or "btn_close":
                door.Refuse();
                Close();
                break;
        }
    }

    static void Close() => UIManager.Instance.ClosePanel<UIBattleUnlockDoorMessage>();
}
