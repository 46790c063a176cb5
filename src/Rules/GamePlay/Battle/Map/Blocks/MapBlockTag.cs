namespace GamePlay.Battle;

/// <summary>Tells whoever runs into a collider to what it belongs.</summary>
public sealed class MapBlockTag : Component
{
    public MapBlockDoor? door;
    public MapBlockBarrier? barrier;
}
