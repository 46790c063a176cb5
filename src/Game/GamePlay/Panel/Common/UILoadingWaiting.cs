namespace GamePlay.Panel;

/// <summary>Covers the game while the player's progress loads.</summary>
public sealed class UILoadingWaiting : UIWaiting
{
    [Child] UIUserId UIUserId { get; set; } = null!;

    public override string PrefabPath => "UILoadingWaiting";
}
