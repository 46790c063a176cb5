using Engine.Physics;
using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>The last sprint: to where the hero was, or until somebody of his is in the way.</summary>
public sealed class BomberCharState_Skill2 : IStateNode
{
    static readonly List<Collider> touched = [];

    BomberCharState enemy = null!;
    bool isBombing;

    public void OnCreate(StateMachine machine) => enemy = (BomberCharState)machine.Owner!;

    public void OnEnter()
    {
        enemy.SetSpineAnim(0, "sprint", true);
        enemy.Warn(true);
        enemy.HasGravity = false;
        enemy.AddOwnBuff(enemy.secondSkill, enemy.secondSkill.paramData.addBuffId);
    }

    public void OnUpdate(float deltaTime)
    {
        if (isBombing) return;
        enemy.CheckBlocks();
        enemy.SetPosition(enemy.Sprint.Step(enemy.GetPosition(), enemy.RealSpeed * deltaTime, out Vector2 dir));
        enemy.MoveDir = dir;
        enemy.TurnTo(dir.X);
        enemy.ShowStep(dir, "sprint");
        if (enemy.Sprint.IsOver || TouchesPrey()) StartBomb();
    }

    public void OnSpineComplete(string animName)
    {
        if (animName == "skill1") enemy.Kill();
    }

    void StartBomb()
    {
        isBombing = true;
        enemy.MoveDir = Vector2.Zero;
        enemy.SetSpineAnim(0, "skill1", false);
    }

    /// <summary>Whether the bomber touches the hero, one of his, or a shut door of his.</summary>
    bool TouchesPrey()
    {
        Space.Overlap(enemy.collider!, touched, Layers.Mask(Constants.LAYER_GROUP_PLAYER));
        Dictionary<Collider, UnitState> owners = UnitState.BattleManager.units.collider2D2Unit;
        foreach (Collider one in touched)
            if (owners.TryGetValue(one, out UnitState? unit) && unit.race != ERace.Enemy && !unit.IsAtkIgnore()) return true;
        return false;
    }
}
