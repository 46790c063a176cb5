namespace GamePlay.Panel;

/// <summary>A chest of the album: it gives what is in it, or shows that as long as it is locked.</summary>
public abstract class UISurvivorChest : UIChestBox
{
    const float PopupOffset = 40;

    protected abstract Int2[] Rewards { get; }

    protected abstract void Claim();

    public override void OnClickBox()
    {
        if (state == ERewardState.CanGet) Claim();
        if (state != ERewardState.Lock) return;
        AudioMgr.Instance.PlaySound("ui_tips");
        OpenPanel<UIRewardPopup>(new UIRewardPopup.OpenData { rewards = Rewards, pos = transCenter.Position, targetOffsetY = PopupOffset });
    }
}
