/*
 * Plays a timed sequence for the mission whose id the battle's mission manager holds as the panel
 * opens. OnOpen sets the icon and lets the animator run for the clip's length plus a pause, then
 * Fly sends the object to a target in the open battle panel. The trigger message goes out when the
 * flight completes, and the panel then closes itself.
 */
using ConfigData;
using Engine.Animation;
using Engine.Tweens;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>A mission comes up: its mod is shown, and flies to where the mission stands from now on.</summary>
public sealed class UITriggerModTask : UIPanelBase
{
    const float Pause = 0.5f, FlySeconds = 1, ShrinkSeconds = 0.6f, ShrinkDelay = 0.4f;

    [Child] UIImageItem imgIcon = null!;
    [Child] Animator animator = null!;
    [Child] AnimationClip animClip = null!;
    [Child("goFly")] SceneObject transFly = null!;

    public override string PrefabPath => "Battle/Main/UITriggerModTask";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    public override bool HoldsBattle => true;
    public override bool EndsByItself => true;

    public override void OnOpen(object[] args)
    {
        ModTask.Data row = ModTask.Get(BattleManager.Instance.GetModule<BattleModTaskManager>()!.TriggerModTaskId)!;
        imgIcon.SetImage(BattleMoney.Get(WeaponMod.Get(row.ModId)!.MoneyId)!.Icon, false);
        animator.Enabled = true;
        StartSingleTimer(animClip.Length + Pause, Fly);
    }

    /// <summary>
    /// Stops tweens still under way, which would otherwise go on moving transFly after the panel
    /// has closed.
    /// </summary>
    public override void OnClose() => Tween.Kill(transFly);

    void Fly()
    {
        animator.Enabled = false;
        SceneObject target = UIManager.Instance.GetOpenPanel<UIBattlePanel>()!.GetModTaskFlyTarget();
        // Shrinking ends together with the flight: 0.4 s of delay and 0.6 s of scaling make up its
        // 1 s.
        Tween.Scale(transFly, target.LocalScale, ShrinkSeconds).Delay(ShrinkDelay);
        Tween.Move(transFly, target.Position, FlySeconds).OnComplete(() =>
        {
            MessageCenter.Broadcast(MessageConst.TriggerModTask, MessageCenter.NoArgs);
            CloseSelfPanel();
        });
    }
}
