using GamePlay.Battle;

namespace GamePlay.AI.Condition;

/// <summary>
/// Whether an opponent of a match goes for somebody, and for whom. The longer the match lasts, the less he asks: at first only for who is clearly
/// weaker, then for whoever he sees, in the end for whoever he knows about.
/// </summary>
public sealed class IsAttack : RobotCondition
{
    public override bool Check()
    {
        int intent = Board.GetInt("AttackIntent");
        if (intent == 0) return false;
        List<UnitState> players = pcs!.FindOpponents(Board.GetVector(intent <= 2 ? "ViewRange" : "PerceptionRange"));
        UnitState? target = intent == 1 ? players.Find(IsWeak) : pcs!.Nearest(players);
        if (target == null) return false;
        Board.Set("attackTargetId", target.Id);
        return true;
    }

    bool IsWeak(UnitState enemy) =>
        enemy.resource.hp < pcs!.resource.hp && (float)enemy.resource.hp / pcs!.resource.hp <= Board.GetFloat("AttackIntent1HpRate");
}
