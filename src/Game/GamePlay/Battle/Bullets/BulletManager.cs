/*
 * Takes part in the battle as its module for bullets, and is where they are added and removed. Its
 * updates and its exit have empty bodies, so no bullet moves or ends through them.
 */
using ConfigData;

namespace GamePlay.Battle;

public sealed class BulletManager : IBattleModule
{
    public List<BulletState> AddBullet(SkillObj so, Bullet.Data b, Vector2 pos, Vector2 dir, UnitState? target, BulletState? fromBullet = null, SceneObject? bulletObj = null) =>
        throw new NotImplementedException();

    /// <summary>
    /// Unlike AddBullet, it takes an index and returns a single state instead of a list.
    /// </summary>
    public BulletState AddOneBullet(
        SkillObj so, Bullet.Data b, Vector2 pos, Vector2 dir, UnitState? target, int index, BulletState? fromBullet = null, SceneObject? bulletObj = null) =>
        throw new NotImplementedException();

    public void RemoveBullet(BulletState bs) => throw new NotImplementedException();
    public void ForceRemoveBullet(BulletState bs) => throw new NotImplementedException();
    public void RefreshBattleSpeed() => throw new NotImplementedException();

    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() { }
}
