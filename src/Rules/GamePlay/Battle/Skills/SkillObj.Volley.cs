using ConfigData;
using Engine.Drawing;

namespace GamePlay.Battle;

// The shot itself.
public partial class SkillObj
{
    /// <summary>Sound and sight of a shot. Kinds call this first and then let their bullets fly.</summary>
    public virtual void AddBullet()
    {
        Say("{0}发射子弹");
        if (owner.charObj.Exists())
        {
            PlayAtkSound();
            ShowMuzzle();
            ShowShells();
        }
        Raise(new(EEffectEvent.OnRoundAddBullet, this) { target = target });
    }

    protected void AddBullet(Bullet.Data row, Vector2 from, Vector2 dir, UnitState? target) => battleManager.bullets.AddBullet(this, row, from, dir, target);

    /// <summary>The row's bullets start at a point of the owner, the first to where he looks, the next the other way.</summary>
    protected void LaunchToBothSides(string point)
    {
        if (BulletRow is not { } row) return;
        Vector2 from = owner.PointAt(point), ahead = owner.faceSide == EFaceSide.Right ? Vector2.UnitX : -Vector2.UnitX;
        for (int i = 0; i < row.Num; i++) AddBullet(row, from, i % 2 == 0 ? ahead : -ahead, target);
    }

    public void PlayAtkSound()
    {
        if (!string.IsNullOrEmpty(Data.AtkSound)) AudioMgr.Instance.PlaySound3D(Data.AtkSound, owner.prefab.Position);
    }

    /// <summary>The flash of the row, at the muzzle.</summary>
    protected virtual void ShowMuzzle()
    {
        if (string.IsNullOrEmpty(Data.AtkEffect) || owner.GetWeaponPointFire() is not { } muzzle) return;
        if (PoolManager.Get(Data.AtkEffect, EPoolType.Battle, noLoop: true) is not { } flash) return;
        flash.SetParent(muzzle, false);
        flash.ResetPlace();
    }

    void ShowShells()
    {
        if (string.IsNullOrEmpty(Data.ShellEffect) || owner.GetWeaponPointShell() is not { } port) return;
        if (PoolManager.Get(Data.ShellEffect, EPoolType.Battle, noLoop: true) is not { } shells) return;
        shells.SetParent(BattleRoot.GetLayer(owner.layer), false);
        shells.ResetPlace();
        shells.Position = port.Position;
        shells.LocalScale = new(owner.faceSide == EFaceSide.Left ? 1 : -1, 1);
        if (BulletRow is { } row) shells.Get<ReferenceCollector>()?.GetComp<ParticleSystem>("particle")?.SetEmissionBurstCount(row.Num * (row.VolleyNum + 1));
    }
}
