using ConfigData;

namespace GamePlay.Battle;

/// <summary>An enemy: comes to the hero along the roads, breaks doors in his way, and strikes.</summary>
[Char("EnemyCharState")]
public class EnemyCharState : CharState
{
    public PlayerCharState? player;
    public WaveTemplate.Data? wave;
    public SkillObj mainSkill = null!;
    public UnitState? target;
    public int enemyLv;
    public int WaveId { get; protected set; }
    public override bool CanTriggerMapPoint => false;

    public static new void InitStatic() => throw new NotImplementedException();
    public override void ReCalcChaProp() => throw new NotImplementedException();
}
