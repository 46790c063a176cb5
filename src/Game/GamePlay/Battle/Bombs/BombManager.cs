/*
 * Takes part in the battle as its module for bombs; its updates and its exit do nothing.
 */
namespace GamePlay.Battle;

public sealed class BombManager : IBattleModule
{
    public void AddBomb(SkillObj skill, BulletState? bullet, int bombId, Vector2 position, UnitState? mainTarget = null) => throw new NotImplementedException();

    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() { }
}
