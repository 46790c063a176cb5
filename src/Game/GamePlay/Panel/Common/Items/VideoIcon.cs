namespace GamePlay.Panel;

/// <summary>The sign of what costs a video. Whoever has a card against videos sees none.</summary>
public sealed class VideoIcon : Component
{
    protected override void OnCreated()
    {
        MessageCenter.Register(MessageConst.CardChange, Refresh);
        Refresh(MessageCenter.NoArgs);
    }

    protected override void OnDestroyed() => MessageCenter.UnRegister(MessageConst.CardChange, Refresh);

    void Refresh(object[] args) => Owner.SetActive(!SDKManager.CheckSkipAd(AdType.RewardVideo));
}
