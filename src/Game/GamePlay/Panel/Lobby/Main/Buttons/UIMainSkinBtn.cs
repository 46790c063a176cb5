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

    /// <summary>The lobby may hide the button, which refreshing would show again.</summary>
    void OnUnlockSkin(object[] args)
    {
        if (activeSelf) Refresh();
    }
}
