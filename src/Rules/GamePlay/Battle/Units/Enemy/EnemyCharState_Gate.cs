using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>An enemy steps through the gates, and looks as the hero does there.</summary>
public sealed class EnemyCharState_Gate : IStateNode
{
    public const string SM_KEY_EXIT = "SM_KEY_EXIT";

    const float FadeSeconds = 0.5f, Between = 1;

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
        bool wasHere = since < FadeSeconds;
        since += deltaTime;
        if (wasHere && since >= FadeSeconds)
        {
            enemy.SetPosition(exit.Owner.Position);
            enemy.areaIndex = exit.areaIndex;
            AudioMgr.Instance.PlaySound("portal");
        }
        float left = since < FadeSeconds ? FadeSeconds - since : since - FadeSeconds - Between;
        enemy.SetSpineAlpha(Math.Clamp(left / FadeSeconds, 0, 1));
        if (since >= Between + 2 * FadeSeconds) enemy.LeaveGate();
    }

    public void OnExit()
    {
        enemy.bornAniming = false;
        enemy.SetSpineAlpha(1);
        enemy.hpBar?.Owner.SetActive(true);
    }
}
