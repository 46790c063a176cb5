namespace FrameWork.StateMachine;

/// <summary>A state of a <see cref="StateMachine"/>. Implement what the state needs; the rest does nothing.</summary>
public interface IStateNode
{
    void OnCreate(StateMachine machine) { }
    void OnEnter() { }
    void Pause() { }
    void Resume() { }
    void OnUpdate(float deltaTime) { }
    /// <summary>The state was asked for again while it was current.</summary>
    void OnRefresh() { }
    void OnExit() { }
    void OnSpineComplete(string animName) { }
    void OnSpineEvent(string animName, string eventName) { }
}
