/*
 * Stands as a battle module whose update, fixed update and exit hooks do nothing.
 */
namespace GamePlay.Battle;

/// <summary>A match against generated opponents.</summary>
public sealed class PVPManager : IBattleModule
{
    public override void Update(float dt) { }
    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() { }
}
