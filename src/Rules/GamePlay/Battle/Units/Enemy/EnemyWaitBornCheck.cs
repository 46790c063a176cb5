namespace GamePlay.Battle;

/// <summary>Where the hero has to come for a hidden enemy to appear.</summary>
public sealed class EnemyWaitBornCheck : MapTriggerCheck
{
    Action? onTrigger;

    public override MapTriggerType TriggerType => MapTriggerType.EnemyWaitBornCheck;

    public void SetTrigger(Action action) => onTrigger = action;

    protected override void OnCheckStay(float deltaTime)
    {
        base.OnCheckStay(deltaTime);
        Action? action = onTrigger;
        onTrigger = null;
        action?.Invoke();
    }
}
