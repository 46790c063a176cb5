namespace GamePlay.Panel.Battle.Common;

/// <summary>Offers a game without adverts beside what costs a video. There are none yet, so it never shows.</summary>
public sealed class UINoAdItem : UIItemBase
{
    public override void Awake() => base.SetActive(false);

    public override void SetActive(bool isActive) { }
}
