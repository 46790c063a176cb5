using Engine.Physics;
using Engine.Tweens;

namespace GamePlay.Battle;

/// <summary>A developer's pick-up, seen only in test chapters: it flies to the hero, teaches him cards and makes a Gatling of his gun.</summary>
public sealed class MapDebugGatlin : MapSearchDrop
{
    static readonly List<Collider> contacts = [];

    /// <summary>What is seen while it flies.</summary>
    public SceneObject goFlyShow = null!;

    /// <summary>The cards.</summary>
    public int[] learnList = [];

    bool isFlying;

    public override void OnUpdate(float deltaTime)
    {
        if (isFlying) Fly(deltaTime);
        else if (!isAnim && IsTouched()) Jump();
    }

    /// <summary>Does nothing: there is no hint to hide, since nobody's bag is too full for this.</summary>
    public override void OnPause() { }

    protected override void OnStarted()
    {
        goFlyShow.SetActive(false);
        if (battleManager.data.DebugMap) MapObj.Instance.AddBehaviour(this);
        else Owner.SetActive(false);
    }

    static bool IsAlive(Collider contact) => battleManager.units.collider2D2Unit.GetValueOrDefault(contact) is PlayerCharState { dead: false };

    bool IsTouched()
    {
        Space.Overlap(mCollider, contacts, Layers.Mask(Constants.LAYER_PLAYER_ROLE));
        foreach (Collider contact in contacts)
            if (IsAlive(contact)) return true;
        return false;
    }

    void Jump()
    {
        player = battleManager.units.GetPlayerChar();
        isAnim = true;
        mCollider.Enabled = false;
        foreach (SceneObject part in Owner.Children) part.SetActive(part == goFlyShow);
        Tween.Move(Owner, Owner.Position + HopWay(), HopSeconds).OnComplete(() => isFlying = true);
    }

    void Fly(float deltaTime)
    {
        if (!Approach(player!, deltaTime)) return;
        MapObj.Instance.RemoveBehaviour(this);
        player!.OnDebugGetGatlin(learnList);
        Owner.SetActive(false);
    }
}
