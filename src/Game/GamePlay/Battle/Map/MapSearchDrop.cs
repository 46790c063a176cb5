/*
 * Component for a drop on the map, whose EAnimType MapObj.CreateDrop takes to tell how the drop
 * appears.
 */
namespace GamePlay.Battle;

public sealed class MapSearchDrop : Component
{
    public enum EAnimType { Fly, JustDown, ModTask }
}
