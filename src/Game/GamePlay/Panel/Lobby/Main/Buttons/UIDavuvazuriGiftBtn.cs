namespace GamePlay.Panel;

/// <summary>The gift with a skin.</summary>
public sealed class UIDavuvazuriGiftBtn : UIMainTimedBtn
{
    protected override int? GetSeconds() => activeSelf ? ActivityManager.Instance.DavuvazuriGiftEndTime - Utils.GetTime() : null;
}
