using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>The boss is in the air, and his skill has him.</summary>
public sealed class Boss7CharState_Skill2 : IStateNode;
