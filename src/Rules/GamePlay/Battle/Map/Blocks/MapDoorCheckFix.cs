/*
 * Turns the hero's stay at a door into steps of repair. StartStayInCheck begins the repair,
 * OnCheckStay gathers time and calls the door's OnFix when an interval is full, and
 * ClearCheckState ends it. The door itself decides whether a step has any effect.
 */
namespace GamePlay.Battle;

/// <summary>Where the hero stands to repair a door. He has to keep still.</summary>
public sealed class MapDoorCheckFix : MapTriggerCheck
{
    /// <summary>The chapter's doors can't be repaired.</summary>
    public static bool NoDoorFix;

    public MapBlockDoor door = null!;

    public override MapTriggerType TriggerType => MapTriggerType.FixDoor;

    /// <summary>The hero hammers while he does something else.</summary>
    public override bool NeedsHands => false;
    public override bool KeepsHim => door.IsFixing;

    protected override void OnCreated()
    {
        noMoveTrigger = true;
        MessageCenter.Register(MessageConst.FixDoorNotAllow, OnFixNotAllow);
        MessageCenter.Register(MessageConst.FixDoorAllow, OnFixAllow);
        // Messages sent before this area registered don't reach it, so it takes its first state
        // from the flag.
        if (NoDoorFix) mCollider.Enabled = false;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        MessageCenter.UnRegister(MessageConst.FixDoorNotAllow, OnFixNotAllow);
        MessageCenter.UnRegister(MessageConst.FixDoorAllow, OnFixAllow);
    }

    protected override void StartStayInCheck() => door.OnFixStart();

    protected override void OnCheckStay(float deltaTime)
    {
        base.OnCheckStay(deltaTime);
        curBarTime += deltaTime;
        float interval = battleManager.data.FixDoorInterval;
        if (curBarTime < interval) return;
        // The remainder counts towards the next step: with an interval of 0.5, a time of 0.52
        // leaves 0.02.
        curBarTime -= interval;
        door.OnFix();
    }

    protected override void ClearCheckState()
    {
        base.ClearCheckState();
        door.OnFixEnd();
    }

    void OnFixNotAllow(object[] args) => mCollider.Enabled = false;

    void OnFixAllow(object[] args) => mCollider.Enabled = true;
}
