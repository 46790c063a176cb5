namespace GamePlay.Panel;

/// <summary>The gift with a skin.</summary>
public sealed class UIDavuvazuriGiftBtn : UIMainTimedBtn
{
    protected override long? GetSeconds() => activeSelf ? ActivityManager.Instance.DavuvazuriGiftEndTime - Utils.GetTime() : null;
}
