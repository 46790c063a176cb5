using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>An enemy steps through the gates, and looks as the hero does there.</summary>
public sealed class EnemyCharState_Gate : IStateNode
{
    public const string SM_KEY_EXIT = "SM_KEY_EXIT";

    /// <summary>Seconds in which a foe fades.</summary>
    const float FadeSeconds = 0.5f;

    /// <summary>Seconds until a foe appears at the other gate.</summary>
    const float Away = 1.5f;

    const float ExitPitch = 0.8f;

    /// <summary>The distance at which a foe comes out beside a hero who stands at the gate.</summary>
    const float Room = 2.5f;

    EnemyCharState enemy = null!;
    MapBlockPortal exit = null!;
    float since;

    public void OnCreate(StateMachine machine) => enemy = (EnemyCharState)machine.Owner!;

    public void OnEnter()
    {
        exit = (MapBlockPortal)enemy.StateMachine!.GetBlackboardValue(SM_KEY_EXIT)!;
        since = 0;
        enemy.bornAniming = true;
        enemy.hpBar?.Owner.SetActive(false);
        enemy.SetSpineAnim(0, "idle", true);
    }

    public void OnUpdate(float deltaTime)
    {
        // Whoever is held fast can't come out either.
        if (!enemy.controlState.canMove) return;
        bool wasAway = since < Away;
        since += deltaTime;
        if (wasAway && since >= Away) ComeOut();
        float shown = since < Away ? FadeSeconds - since : since - Away;
        enemy.SetSpineAlpha(Math.Clamp(shown / FadeSeconds, 0, 1));
        if (since >= Away + FadeSeconds) enemy.LeaveGate();
    }

    /// <summary>Lets the enemy be aimed at again. His body is as pale as it was: whoever dies in there isn't seen again.</summary>
    public void OnExit()
    {
        enemy.bornAniming = false;
        enemy.hpBar?.Owner.SetActive(true);
    }

    void ComeOut()
    {
        enemy.SetPosition(FindPlace());
        enemy.areaIndex = exit.areaIndex;
        enemy.FaceTarget();
        AudioMgr.Instance.PlaySound3D("portal", enemy.GetPosition(), ExitPitch);
    }

    Vector2 FindPlace()
    {
        Vector2 gate = exit.Owner.Position, hero = enemy.player!.GetPosition();
        if (Vector2.Distance(gate, hero) > Room) return gate;
        float side = gate.X < hero.X ? -Room : Room;
        return enemy.FindRoadBeside(hero, side) ?? enemy.FindRoadBeside(hero, -side) ?? gate;
    }
}
