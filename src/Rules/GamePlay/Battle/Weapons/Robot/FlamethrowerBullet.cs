using ConfigData;

namespace GamePlay.Battle;

/// <summary>A flame that follows its target, and goes out when he dies. As long as it burns, its caster may have a buff.</summary>
[Bullet("FlamethrowerBullet")]
public sealed class FlamethrowerBullet : MuzzleBullet
{
    const int AtkTrack = 1;

    BuffTemplate.Data? buff;

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        SetScale(1);
        caster.SetSpineAnim(AtkTrack, "atk", true);
        buff = BuffTemplate.Get(Params.Sum<ParamData>(Data.Param).addBuffId);
        if (buff != null) caster.AddBuff(caster, skill, buff);
        Aim();
    }

    public override void OnUpdate(float dt)
    {
        base.OnUpdate(dt);
        if (target is { dead: false }) Aim();
        else battleManager.bullets.RemoveBullet(this);
    }

    public override void OnHit(UnitState unit)
    {
        base.OnHit(unit);
        hp++;
    }

    public override void OnRemove()
    {
        if (!caster.isReleased)
        {
            caster.SetSpineEmpty(AtkTrack, 0);
            if (buff != null) caster.RemoveBuff(buff.BId);
        }
        base.OnRemove();
    }

    /// <summary>Turns the jet, and its caster with it. The art points left, seen from the muzzle, which turns and mirrors it.</summary>
    void Aim()
    {
        Vector2 mark = target!.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY);
        caster.TurnTo(mark, HelperCharState.Past);
        prefab!.LocalAngle = Utils.AngleFromUp(prefab.Parent!.ToLocal(mark)) - 90;
    }

    public record struct ParamData
    {
        public int addBuffId;
    }
}
