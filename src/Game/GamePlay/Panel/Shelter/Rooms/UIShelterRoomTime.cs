/*
 * Shows the remaining time and the scaffold of a room under construction. SetData starts both, and
 * UIShelterRoom calls it after SetActive, which clears them. When the works are done
 * OnWaitUpgradeFinish puts up the scaffold alone, and OnFinishUpgrade plays its last animation,
 * then removes it and reports back to the room through OnFinishUpgradeAnim.
 */
using System.Globalization;
using Engine.Animation;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>How long a room is still being built, with its scaffold.</summary>
public sealed class UIShelterRoomTime : UIItemBase
{
    const float FinishTime = 2;

    [Child] Text txtLv = null!, txtTime = null!;
    [Child("goEffectRoot")] UIShelterRoomUpgradeEffect upgradeEffect = null!;
    [Child] MButton btnSelf = null!;
    CountDownTimer? timer;
    SceneObject? goEffect;
    UIShelterRoom room = null!;
    int id;

    public override void Awake()
    {
        BindClick(btnSelf, () => OpenPanel<UIShelterInfo>(id));
    }

    public void SetData(int id, UIShelterRoom room)
    {
        (this.id, this.room) = (id, room);
        // A second call must not leave the former countdown running beside the new one.
        RemoveTimer();
        int seconds = ShelterManager.Instance.GetShelterUpgradeRemainTime(id);
        RefreshTime(seconds);
        timer = StartCountDownTimer(seconds, RefreshTime);
        Utils.SetLang(txtLv, "UIFacilityItemScript1", ShelterManager.Instance.GetShelterLv(id).ToString(CultureInfo.InvariantCulture));
        ShowEffect();
    }

    /// <summary>Takes countdown and scaffold away, also when it shows anew.</summary>
    public override void SetActive(bool isActive)
    {
        base.SetActive(isActive);
        ReleaseEffect();
        RemoveTimer();
    }

    /// <summary>The works are done: the scaffold stands until the room opens.</summary>
    public void OnWaitUpgradeFinish(int id, UIShelterRoom room)
    {
        (this.id, this.room) = (id, room);
        ShowEffect();
    }

    public void OnFinishUpgrade()
    {
        goEffect?.Get<Animator>()!.Play("finish");
        // The room is told by this timer after 2 seconds, not by the animation, so a missing
        // scaffold doesn't hold up the chain of upgrades.
        StartSingleTimer(FinishTime, OnFinishAnim);
    }

    public override void Destroy() => ReleaseEffect();

    void OnFinishAnim()
    {
        ReleaseEffect();
        room.OnFinishUpgradeAnim();
    }

    void RefreshTime(int seconds)
    {
        txtTime.Content = Utils.FormatTime(Math.Max(seconds, 0));
        // A countdown that has run out is forgotten, so RemoveTimer has nothing left to destroy.
        if (seconds < 1) timer = null;
    }

    void ShowEffect()
    {
        // A scaffold already up is reused; the room's id picks the prefab.
        goEffect ??= PoolManager.Get($"Assets/Bundles/Prefabs/UI/Shelter/ShelterEffect{id}.prefab", EPoolType.Main);
        goEffect?.SetParent(upgradeEffect.effectParent, false);
        goEffect?.ResetPlace();
        goEffect?.Get<Animator>()!.Play("idle");
    }

    void ReleaseEffect()
    {
        PoolManager.Release(goEffect);
        goEffect = null;
    }

    void RemoveTimer()
    {
        timer?.Destroy();
        timer = null;
    }
}
