/*
 * Each row is one set of limits and triggers for attacking, searching, patrolling and fleeing,
 * which a Robot picks by RobotArgsId. Renaming a field cuts it off from the tree variable of that
 * name.
 */
namespace ConfigData;

/// <summary>How an opponent thinks. The columns have the names of the variables that its behaviour tree reads.</summary>
public class RobotArgs : Table<RobotArgs, int, RobotArgs.Data>
{
    public class Data : Row
    {
        public int Id;
        [Label("屏幕范围")] public Float2 ViewRange;
        [Label("感知范围")] public Float2 PerceptionRange;
        [Label("初始攻击意向")] public int InitAttackIntent;
        [Label("攻击意向1的血量比例")] public float AttackIntent1HpRate;
        /// <summary>
        /// This and the next three cap how long one activity lasts: attack, search move, patrol,
        /// flight.
        /// </summary>
        [Label("攻击最大持续时间")] public float AttackMaxTime;
        [Label("搜索移动最大持续时间")] public float SearchMoveMaxTime;
        [Label("巡逻最大持续时间")] public float PatrolMaxTime;
        [Label("逃跑最大持续时间")] public float RunAwayMaxTime;
        [Label("逃跑触发的距离")] public float RunAwayEnemyDistance;
        [Label("逃跑血量")] public float RunAwayHp;
        [Label("逃跑触发血量比例")] public float RunAwayEnemyHpRate;
        [Label("最大逃跑距离")] public float RunAwayMaxDistance;
    }
}
