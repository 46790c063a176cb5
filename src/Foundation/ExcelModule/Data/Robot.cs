/*
 * Each row puts an opponent together from three keys: a Character, a RobotArgs row for behaviour
 * and a RobotProperty row for factors.
 */
namespace ConfigData;

/// <summary>Opponents in PvP.</summary>
public class Robot : Table<Robot, int, Robot.Data>
{
    public class Data : Row
    {
        public int Id;
        [Key<Character>] public int CharId;
        [Label("阵营")] public int Camp;
        [Label("行为树参数"), Key<RobotArgs>] public int RobotArgsId;
        [Label("机器人角色属性"), Key<RobotProperty>] public int RobotPropertyId;
    }
}
