using GamePlay.Battle;

namespace GamePlay.AI;

/// <summary>
/// Lets an opponent of a match go after another hero until his skills reach that one, and stand still there: they fire by themselves. On a ladder he stops
/// only to shoot.
/// </summary>
public sealed class Attack : RobotAction
{
    /// <summary>Seconds for which an opponent who has stopped shoots before he goes after a prey that runs on.</summary>
    const float LeastStand = 0.5f;

    PlayerCharState? attackTarget;
    PathFollower walk = null!;
    float standTime;

    /// <summary>The opponent would have stopped in somebody else, and goes on to the end of his way.</summary>
    bool goesOn;

    /// <summary>The distance to his prey at which an opponent stops.</summary>
    float stop;

    /// <summary>An opponent on a ladder hangs in somebody, or his gun is being loaded or reaches nobody: other weapons may reach further.</summary>
    bool HangsInVain => pcs!.IsClimbing && (pcs.IsInHero || pcs.skills.Exists(static skill =>
        skill is MachineGunSkill { isFire: false } && (!skill.IsCdFinish || BattleManager.Instance.units.FindFirstTarget(skill) == null)));

    protected override void OnInit()
    {
        base.OnInit();
        walk = new(pcs!, Board);
    }

    protected override void OnExecute()
    {
        DLog.Log("攻击状态 OnExecute");
        // The way of his last attack began somewhere else.
        walk.Stop();
        standTime = LeastStand;
        UnitManager units = BattleManager.Instance.units;
        int id = Board.GetInt("attackTargetId");
        attackTarget = units.CheckUnit(id) ? units.GetUnit(id) as PlayerCharState : null;
    }

    protected override void OnUpdate()
    {
        if (attackTarget is not { dead: false } target)
        {
            EndAction(false);
            return;
        }
        float distance = Vector2.Distance(pcs!.GetPosition(), target.GetPosition());
        // Whoever stopped in somebody else at the foot of a ladder would stay there as long as both shoot.
        goesOn = walk.isToExtraction && distance < stop && (goesOn || pcs.IsInHero);
        if (walk.isToExtraction && (distance >= stop || HangsInVain || goesOn))
        {
            walk.Follow();
            standTime = 0;
            return;
        }
        standTime += BattleManager.Instance.deltaTime;
        (stop, float max) = GetStopDistance();
        // He stops well within his reach, and sets out again only near its end: else he would take a step after each blow that pushes him back a little.
        if (distance > max * 0.95f && standTime >= LeastStand || HangsInVain) walk.Find(pcs.PlaceToMeet(target));
        else walk.Stop();
    }

    /// <summary>How near an opponent goes, and how far his skills reach at most. Who is careful stays as far away as he can.</summary>
    (float stop, float max) GetStopDistance()
    {
        float min = 0, max = 0;
        foreach (SkillObj skill in pcs!.skills)
        {
            max = MathF.Max(max, skill.Data.AtkRange);
            min = min == 0 ? skill.Data.AtkRange : MathF.Min(min, skill.Data.AtkRange);
        }
        float range = Board.GetInt("AttackIntent") switch { 1 => max, 2 => Dice.Play.Float(min, max), _ => min };
        return (range * Dice.Play.Float(0.8f, 0.9f), max);
    }
}
