/*
 * Unlocks a block in return for a reward video or, where the configuration allows it, for gems.
 * AskForVideo gives the reward at once if the ad can be skipped. Otherwise it pauses the battle
 * and opens a message, whose pressed button reaches OnAnswer by name. Reward opens the block, and
 * CloseMessage ends the offer and asks for the battle to go on.
 */
using System.Globalization;
using GamePlay.Panel;

namespace GamePlay.Battle;

// Blocks that open for a video, or for gems.
public abstract partial class MapBlock
{
    void AskForVideo()
    {
        if (SDKManager.CheckSkipAd(AdType.RewardVideo))
        {
            Reward();
            TaskManager.Instance.DoneTaskType(ETaskType.WatchVideo, 1);
            SDKManager.CustomerEvent("rv_click_free", new() { ["max_level"] = ChapterManager.Instance.ChapterId, ["rv_type"] = "UnlockDoor" });
            return;
        }
        battleManager.Pause();
        // This one flag sets the text, the first button, its caption, the close button and the gem
        // display. The button names and captions are matched by position, so both lists must
        // change together.
        bool forGems = ABConfig.gemUnlockDoor.Open;
        UIManager.Instance.OpenPanel<UIBattleUnlockDoorMessage>(new UIMessageBoxItem.OpenData
        {
            title = Utils.GetLanguage("BattleBlockUnlock1"),
            content = Utils.GetLanguage(forGems ? "UnlockMethod" : "BattleBlockUnlock2"),
            btnNameList = [forGems ? "btn_gem" : "btn_no", "btn_video_yes"],
            btnDesList = [forGems ? ABConfig.gemUnlockDoor.GemCount.ToString(CultureInfo.InvariantCulture) : Utils.GetLanguage("UIEdit7"), Utils.GetLanguage("UIEdit3")],
            callback = OnAnswer,
            showNoAd = true,
            showBtnClose = forGems,
            showGem = forGems,
        });
    }

    void OnAnswer(string button)
    {
        ShowVideoProgress(0);
        switch (button)
        {
            case "btn_video_yes":
                SDKManager.ShowRewardVideo(isWatched =>
                {
                    // The callback runs after the video, when the block may no longer exist. A
                    // video that was not watched to its reward unlocks nothing and does not reach
                    // CloseMessage.
                    if (!isWatched || !this.Exists()) return;
                    Reward();
                    CloseMessage();
                }, ERewardVideoType.UnlockDoor);
                break;
            // The guarded case must stand before the plain one, which would otherwise take each
            // gem answer. Too few gems lead to the store: nothing is spent, and the battle is not
            // resumed here.
            case "btn_gem" when !MoneyManager.Instance.CheckMoney(MoneyType.Gem, ABConfig.gemUnlockDoor.GemCount):
                UIManager.Instance.OpenPanel<UIStoreDiamond>();
                break;
            case "btn_gem":
                // The case above has already made sure that there are enough gems, so the price
                // can be taken before the reward is given.
                MoneyManager.Instance.CostMoney(MoneyType.Gem, ABConfig.gemUnlockDoor.GemCount, ItemTransactionPlacement.unlock_door);
                Reward();
                CloseMessage();
                break;
            // Closing the message in any of these ways counts as a refusal, so each has to lift
            // the pause that AskForVideo set.
            case "btn_no" or "mask_close" or "btn_close":
                isUnlockStop = true;
                CloseMessage();
                break;
        }
    }

    void Reward()
    {
        UnlockFinish();
        AudioMgr.Instance.PlaySound("ui_reward");
        UITip.Show(Utils.GetLanguage("UIFacilityDetail4"));
    }

    static void CloseMessage()
    {
        UIManager.Instance.ClosePanel<UIBattleUnlockDoorMessage>();
        battleManager.ResumeUnlessHeld();
    }
}
