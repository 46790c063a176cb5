using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>Rings for help. Those who come, come with the stroke.</summary>
public sealed class Boss6CharState_Skill3 : IStateNode
{
    const string Anim = "skill2";

    Boss6CharState boss = null!;

    public void OnCreate(StateMachine machine) => boss = (Boss6CharState)machine.Owner!;

    public void OnEnter()
    {
        boss.SetSpineAnim(0, Anim, false);
        boss.Ring();
    }

    public void OnSpineEvent(string animName, string eventName)
    {
        if (animName == Anim && eventName == Boss6ComboSkill.ATK_START_EVENT) boss.LetHelpersCome(true);
    }

    public void OnSpineComplete(string animName)
    {
        if (animName == Anim) boss.LetHelpersCome(false);
    }
}
