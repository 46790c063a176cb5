using GamePlay.Guide.Base;

namespace GamePlay.Panel;

// What the lobby tells the player by itself: one popup after the other, each when the last one has closed.
public sealed partial class UIMain
{
    /// <summary>The frame of the last popup. When one closes, the lobby may be asked twice for the next: as it comes to the front, and by a message.</summary>
    int _lastAutoPopFrame = -1;

    public void CheckAutoShow()
    {
        if (_lastAutoPopFrame == Time.Frame) return;
        if (AccountManager.Instance.SettleLevelUpByExp())
        {
            // Won as he closed the game. The level's own popup comes in a moment, and the rest after it.
            MessageCenter.Announce(MessageConst.UIPlayerExpUp, AccountManager.Instance.PlayerExp);
            return;
        }
        // An event that is yet to come, and what the publisher keeps closed, has no button to which its icon could fly.
        FunctionUnlockWrapper.waitShowUnlockList.RemoveAll(static feature => !FunctionUnlockWrapper.CheckOtherCondition(feature));
        if (AccountManager.Instance.PlayerShowLvUp)
        {
            AccountManager.Instance.PlayerShowLvUp = false;
            _lastAutoPopFrame = Time.Frame;
            OpenPanel<UILevelUp>(Constants.PLAYER_LV_UP_REWARD_MONEY);
        }
        else if (FunctionUnlockWrapper.waitShowUnlockList is [var feature, ..])
        {
            FunctionUnlockWrapper.waitShowUnlockList.RemoveAt(0);
            _lastAutoPopFrame = Time.Frame;
            OpenPanel<UIFuncUnlock>(feature);
        }
        else if (WeaponManager.Instance.UnlockModList.Count > 0) ShowNewMods(WeaponManager.Instance.UnlockModList);
        else if (LevelPassManager.Instance.TakeLeftovers() is { } leftovers)
        {
            _lastAutoPopFrame = Time.Frame;
            UICommonReward.Show(Utils.GetLanguage("PassLeftovers"), leftovers);
        }
        // An offer neither disturbs a lesson nor follows a defeat.
        else if (!GuideMgr.Instance.CheckGuideStart() && !GuideMgr.Instance.IsInGuide && Activities.TakeWayHome() && !ShowSkinGift()) ShowOffer();
    }

    /// <summary>All new mods of one weapon come together.</summary>
    void ShowNewMods(List<int> waiting)
    {
        List<int> mods = [waiting[0]];
        waiting.RemoveAt(0);
        int weapon = WeaponManager.GetWeaponIdByModId(mods[0]);
        for (int i = waiting.Count - 1; i >= 0; i--)
        {
            if (WeaponManager.GetWeaponIdByModId(waiting[i]) != weapon) continue;
            mods.Add(waiting[i]);
            waiting.RemoveAt(i);
        }
        _lastAutoPopFrame = Time.Frame;
        OpenPanel<UIWeaponInfo>(new UIWeaponInfo.OpenData { weaponId = weapon, unlockModList = mods });
    }
}
