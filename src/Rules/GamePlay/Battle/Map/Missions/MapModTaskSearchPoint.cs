using Engine.Animation;

namespace GamePlay.Battle;

/// <summary>A device of a mission: the hero stays with it until the bar over his head is full.</summary>
public abstract class MapModTaskSearchPoint : MapTriggerCheck
{
    public Animator animator = null!;

    public override MapTriggerType TriggerType => MapTriggerType.ModTask;

    protected virtual EQuality Quality => EQuality.Quality2;
    protected virtual float fullTime => 10;

    /// <summary>Shuts the point: it has been used, and can't be again.</summary>
    protected virtual void SearchFinish() => mCollider.Enabled = false;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        mCollider.Enabled = true;
        animator.Play("idle1");
    }

    protected override void OnCheckStay(float deltaTime)
    {
        base.OnCheckStay(deltaTime);
        curBarTime += deltaTime;
        ShowBar(Quality, curBarTime / fullTime);
        if (curBarTime >= fullTime) SearchFinish();
    }
}
