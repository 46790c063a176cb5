/*
 * Repairs a door step by step and shows what happens to its hit points. OnFixStart begins a
 * repair, OnFix adds hit points while IsFixing holds, and OnFixEnd closes it, whether the door is
 * whole or the repair is broken off. The hit points live in DoorState, and a broken door gets its
 * look back through Show, which Turn and Break use as well. The texts and effects are hidden again
 * by timers.
 */
using System.Globalization;
using Engine.Animation;
using Engine.UI;

namespace GamePlay.Battle;

// What happens to a door's hit points, and how it shows.
public sealed partial class MapBlockDoor
{
    const float HpSeconds = 2;

    public SceneObject goRepair = null!;

    /// <summary>Plays once at every step of the repair.</summary>
    public Animator animFx = null!;

    public Text txtHp = null!;
    public Text txtFixHp = null!;
    public Animator animFixHp = null!;

    /// <summary>Tells of each stroke of the hammer.</summary>
    public AnimEventRelease animFixEvent = null!;
    public SceneObject goAreaFix = null!;

    /// <summary>Warns that the door is being hit.</summary>
    public SceneObject goHitHint = null!;
    public Animator animHitHint = null!;

    /// <summary>What is gone with the first repair.</summary>
    public SceneObject? goFixHideNode;

    // Marks the door during a festival.
    public SceneObject? goEventMark;
    public Animator? animEventMark;

    Timer? timerFx, timerHp;
    BattleTimer? timerHitHint;

    /// <summary>The hero mends the door.</summary>
    public bool IsFixing { get; private set; }

    public void OnFixStart()
    {
        // A door with full hit points never enters the repair, so IsFixing stays false and OnFix
        // does nothing.
        if (IsFixing || DoorState.resource.hp >= battleManager.data.DoorHpMax) return;
        IsFixing = true;
        goRepair.SetActive(true);
    }

    /// <summary>One step of the repair.</summary>
    public void OnFix()
    {
        if (!IsFixing) return;
        int before = DoorState.resource.hp, full = battleManager.data.DoorHpMax, target = before + battleManager.data.FixDoorHp;
        // The last step is cut to what is missing: with 95 of 100 hit points and a step of 10, the
        // target of 105 becomes 100, and 5 are added and shown.
        if (target >= full)
        {
            OnFixEnd();
            target = full;
        }
        DoorState.ModResource(new(target - before, 0));
        AudioMgr.Instance.PlaySound("door_success");
        goFixHideNode?.SetActive(false);
        if (before < 1)
        {
            // The door comes back open, not shut. OnFrame closes it once nobody is in the doorway,
            // which works only because the hit points were raised first: below 1 it would call
            // Break again.
            Show(isOpen: true, isBroken: false);
            MessageCenter.Broadcast(MessageConst.BattleDoorFixFromBroken, [this]);
        }
        txtFixHp.Content = $"+{target - before}";
        txtFixHp.Owner.SetActive(true);
        animFixHp.Play("run");
        ShowFx();
    }

    public void OnFixEnd()
    {
        IsFixing = false;
        goRepair.SetActive(false);
    }

    /// <summary>Shows the hit points for a while.</summary>
    public void RefreshHP()
    {
        txtHp.Content = DoorState.resource.hp.ToString(CultureInfo.InvariantCulture);
        txtHp.Owner.SetActive(true);
        // A running timer has to go first, or it would hide the text too early after a second
        // change.
        timerHp?.Destroy();
        timerHp = TimerMgr.Instance.AddSingleTimer(HpSeconds, () =>
        {
            timerHp = null;
            txtHp.Owner.SetActive(false);
        });
    }

    public void ShowHitHint()
    {
        timerHitHint?.Destroy();
        goHitHint.SetActive(true);
        animHitHint.Play("bang");
        timerHitHint = BattleTimerMgr.AddSingleTimer(1, () =>
        {
            timerHitHint = null;
            goHitHint.SetActive(false);
        });
    }

    public void SetEventMark(bool active)
    {
        if (goEventMark == null) return;
        if (active)
        {
            goEventMark.SetActive(true);
            animEventMark?.Play("idle");
        }
        else if (goEventMark.IsActive && animEventMark?.Animation?.Find("die") is { } clip)
        {
            // The mark stays visible until the clip has run. A mark that is hidden already, or has
            // no such clip, is switched off at once below.
            animEventMark.Play("die");
            TimerMgr.Instance.AddSingleTimer(clip.Length, () => goEventMark.SetActive(false));
        }
        else
        {
            goEventMark.SetActive(false);
        }
    }

    protected override void OnCreated()
    {
        animFx.Owner.SetActive(false);
        goHitHint.SetActive(false);
        animFixEvent.SetOnEvent("hit", static () => AudioMgr.Instance.PlaySound("door_fix"), isKeep: true);
        MessageCenter.Register(MessageConst.BattlePause, OnBattlePause);
        MessageCenter.Register(MessageConst.BattleResume, OnBattleResume);
    }

    protected override void OnDestroyed()
    {
        // MapBlock stops listening for silver in its own OnDestroyed, so the base call must stay.
        base.OnDestroyed();
        MessageCenter.UnRegister(MessageConst.BattlePause, OnBattlePause);
        MessageCenter.UnRegister(MessageConst.BattleResume, OnBattleResume);
        timerFx?.Destroy();
        timerHp?.Destroy();
    }

    /// <summary>
    /// Only the picture goes; IsFixing is left alone, so that resuming can tell whether to show it
    /// again.
    /// </summary>
    void OnBattlePause(object[] args) => goRepair.SetActive(false);

    void OnBattleResume(object[] args) => goRepair.SetActive(IsFixing);

    void ShowFx()
    {
        timerFx?.Destroy();
        animFx.Owner.SetActive(true);
        animFx.Play("run");
        // The length is read after Play has started the clip, and the effect is hidden 0.05
        // seconds before its end.
        timerFx = TimerMgr.Instance.AddSingleTimer(animFx.State!.Length - 0.05f, () =>
        {
            timerFx = null;
            animFx.Owner.SetActive(false);
        });
    }
}
