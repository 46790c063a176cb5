using ConfigData;

namespace GamePlay.Panel;

/// <summary>The skins, with how many the player has.</summary>
public sealed class UIMainSkinBtn : UIMainBtn
{
    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.UnlockSkin] = OnUnlockSkin };

    public override void Refresh()
    {
        base.Refresh();
        ShowText($"<color=#00FF00>{AccountManager.Instance.GetSkinUnlockCount()}</color>/{SkinSuit.Count}");
    }

    void OnUnlockSkin(object[] args) => Refresh();
}

/// <summary>The survivors, with how many of the shown chapter's are rescued.</summary>
public sealed class UIMainSurvivorBtn : UIMainBtn
{
    public override void Refresh()
    {
        base.Refresh();
        (int rescued, int total) = SurvivorManager.Instance.GetChapterUnlockCount(chapterManager.ViewChapter);
        ShowText($"<color=#00FF00>{rescued}</color>/{total}");
    }
}
