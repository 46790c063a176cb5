namespace FrameWork;

public enum AnimationGlobalEvent { UIPetSummer }

/// <summary>Passes an event of an animation on to whoever listens on the bus.</summary>
public sealed class AnimationGlobalEventMessager : Component
{
    public void Trigger(AnimationGlobalEvent eventEnum) => MessageCenter.Broadcast(MessageConst.AnimationGlobalEvent, [eventEnum]);
}
