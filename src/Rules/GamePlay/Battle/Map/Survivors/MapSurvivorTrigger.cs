using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>From here on a survivor sees the hero coming.</summary>
public sealed class MapSurvivorTrigger : Component, ITriggerEnter
{
    public MapSurvivor survivor = null!;

    public void OnTriggerEnter(Collider other)
    {
        if (other.Owner.Tag == Constants.TAG_PLAYER_ROLE) survivor.ShowDialogue();
    }
}
