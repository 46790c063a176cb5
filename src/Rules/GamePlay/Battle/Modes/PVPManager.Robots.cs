using ConfigData;
using Engine.Behaviours;
using Engine.Templates;

namespace GamePlay.Battle;

// How the opponents come into the match.
public sealed partial class PVPManager
{
    const string BehaviourTreePath = "Assets/Bundles/AI/AIPlayer.asset", BlackboardPath = "Assets/Bundles/AI/AIPlayerBlackBoard.asset";

    /// <summary>The intent with which an opponent goes for whoever he knows about.</summary>
    const int Boldest = 3;

    void GenAI(Robot.Data robot, int bornId, UnitNumerical numerical)
    {
        PlayerCharState unit = (PlayerCharState)battleManager.units.AddChar(Character.Get(robot.CharId)!, new()
        {
            numerical = numerical, bornId = bornId, camp = robot.Camp, playerName = args.opponents.GetValueOrDefault(bornId, ""),
        })!;
        unit.race = ERace.Player;
        foreach (int card in numerical.RobotProperty!.ChooseIds) unit.Learn(card, true);
        unit.RestProp(1);

        RobotArgs.Data robotArgs = RobotArgs.Get(robot.RobotArgsId)!;
        unit.AttackIntent = robotArgs.InitAttackIntent;
        unit.treeOwner = Copy<BehaviourTree>(BehaviourTreePath);
        unit.blackboard = Copy<Blackboard>(BlackboardPath);
        unit.blackboard.Set("charStateId", unit.Id);
        unit.blackboard.Set("_Hp", unit.HpRate);
        SetRobotArgs(unit.blackboard, robotArgs);
        unit.treeOwner.Begin(unit.prefab, unit.blackboard);
    }

    /// <summary>Sends the last opponent to the hero, so that the two needn't look for each other: he knows where the hero is, and no longer flees.</summary>
    static void SendToHero(PlayerCharState last)
    {
        if (last is not { blackboard: { } mind, treeOwner: { } tree }) return;
        last.AttackIntent = Math.Max(last.AttackIntent, Boldest);
        mind.Set("PerceptionRange", new Vector2(float.MaxValue));
        mind.Set("AttackMaxTime", float.MaxValue);
        mind.Set("RunAwayHp", 0f);
        tree.Stop();
    }

    /// <summary>Copies the mind of an opponent: each has one of his own.</summary>
    static T Copy<T>(string path) where T : Engine.Component
    {
        T? copy = null;
        ResourceManager.Instance.LoadAsset<Template>(path, template => copy = template?.Instantiate(BattleRoot.GetLayer(EBattleLayer.Enemy1)).Get<T>());
        return copy ?? throw new InvalidOperationException($"There is no {path}.");
    }

    static void SetRobotArgs(Blackboard blackboard, RobotArgs.Data robotArgs)
    {
        blackboard.Set("ViewRange", new Vector2(robotArgs.ViewRange.x, robotArgs.ViewRange.y));
        blackboard.Set("PerceptionRange", new Vector2(robotArgs.PerceptionRange.x, robotArgs.PerceptionRange.y));
        blackboard.Set("AttackIntent1HpRate", robotArgs.AttackIntent1HpRate);
        blackboard.Set("AttackMaxTime", robotArgs.AttackMaxTime);
        blackboard.Set("SearchMoveMaxTime", robotArgs.SearchMoveMaxTime);
        blackboard.Set("PatrolMaxTime", robotArgs.PatrolMaxTime);
        blackboard.Set("RunAwayMaxTime", robotArgs.RunAwayMaxTime);
        blackboard.Set("RunAwayEnemyDistance", robotArgs.RunAwayEnemyDistance);
        blackboard.Set("RunAwayHp", robotArgs.RunAwayHp);
        blackboard.Set("RunAwayEnemyHpRate", robotArgs.RunAwayEnemyHpRate);
        blackboard.Set("RunAwayMaxDistance", robotArgs.RunAwayMaxDistance);
    }
}
