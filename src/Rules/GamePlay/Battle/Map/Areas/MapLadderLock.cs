using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>A lid on a ladder. Whoever hangs on the ladder below it falls down when the lid comes; from then on it is solid.</summary>
public sealed class MapLadderLock : Component, ITriggerStay
{
    /// <summary>A trigger until somebody has been in it.</summary>
    public BoxCollider mCollider = null!;

    float forceDownY;

    public void OnTriggerStay(Collider other)
    {
        if (other.Owner.Tag != Constants.TAG_PLAYER_ROLE || other.Get<CharObj>()?.charState is not { } hero) return;
        Vector2 place = hero.GetPosition();
        if (place.Y > forceDownY)
        {
            mCollider.IsTrigger = false;
        }
        else if (MapObj.FindGround(place, out Vector2 ground))
        {
            mCollider.IsTrigger = false;
            hero.SetPosition(place with { Y = ground.Y });
        }
    }

    protected override void OnStarted() => forceDownY = mCollider.Owner.Position.Y + mCollider.Owner.WorldScale.Y * mCollider.Size.Y / 2 - 0.5f;
}
