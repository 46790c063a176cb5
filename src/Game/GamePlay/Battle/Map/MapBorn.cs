/*
 * Component for a spawn point, as MapObj.GetBorn returns it, with a query about the player's
 * presence in its room.
 */
namespace GamePlay.Battle;

public sealed class MapBorn : Component
{
    public bool IsPlayerInRoom() => throw new NotImplementedException();
}
