/*
 * Takes its place among the battle's modules, with update, fixed update and exit hooks that do
 * nothing.
 */
namespace GamePlay.Battle;

public sealed class DamageManager : IBattleModule
{
    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() { }
}
