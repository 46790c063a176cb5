using FrameWork.StateMachine;

namespace Boot.Patch;

/// <summary>The package is ready.</summary>
sealed class FsmUpdaterDone : IStateNode;
