namespace GamePlay.Panel;

/// <summary>The offer of an outfit, as long as it lasts.</summary>
public sealed class UIDavuvazuriGiftBtn : UIMainTimedBtn
{
    protected override long? GetSeconds() => activeSelf ? ActivityManager.Instance.DavuvazuriGiftEndTime - Utils.GetTime() : null;
}
