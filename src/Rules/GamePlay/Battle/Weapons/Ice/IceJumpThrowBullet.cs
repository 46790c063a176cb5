namespace GamePlay.Battle;

/// <summary>Jumps from the one whom it hits to somebody else.</summary>
[Bullet("IceJumpThrowBullet")]
public sealed class IceJumpThrowBullet : ThrowBullet
{
    readonly List<int> exclude = [];
    float scale;

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        scale = 1;
    }

    /// <summary>How much it grows with each jump.</summary>
    public void SetEffectData(float scale) => this.scale = scale;

    public override void OnHit(UnitState unit)
    {
        base.OnHit(unit);
        CheckJump(unit);
    }

    void CheckJump(UnitState from)
    {
        if (GetTarget(from) is not { } next) return;
        hitRecords.Clear();
        prefab!.LocalScale *= scale;
        target = next;
        ReadyToTarget(next);
    }

    UnitState? GetTarget(UnitState from)
    {
        exclude.Clear();
        exclude.Add(from.Id);
        return battleManager.units.FindTargetRandom(skill, exclude, GetPosition()) is [var first, ..] ? first : null;
    }
}
