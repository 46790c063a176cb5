using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>The boss leaps. The state itself does nothing: his skill moves him.</summary>
public sealed class Boss7CharState_Skill2 : IStateNode;
