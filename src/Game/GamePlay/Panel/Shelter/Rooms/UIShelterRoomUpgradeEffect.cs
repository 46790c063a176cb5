namespace GamePlay.Panel;

/// <summary>Knows where a room's scaffold stands.</summary>
public sealed class UIShelterRoomUpgradeEffect : Component
{
    public SceneObject effectParent = null!;
}
