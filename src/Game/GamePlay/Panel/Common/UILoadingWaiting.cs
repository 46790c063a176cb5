namespace GamePlay.Panel;

/// <summary>Covers the game while the player's progress loads.</summary>
public sealed class UILoadingWaiting : UIWaiting
{
    public override string PrefabPath => "UILoadingWaiting";

    public override void Awake() => BindItem<UIUserId>("UIUserId");
}
