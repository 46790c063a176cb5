using Engine.Drawing;
using Engine.UI;

namespace GamePlay.Battle;

/// <summary>The bar over a character's head: only there while there is something to tell. A hero's is always there, and its colour warns him.</summary>
public sealed partial class HpBar : Component
{
    const float TIME_HP_PLAY = 0.2f;
    const float TIME_BACK_PLAY = 0.4f;
    const float TIME_BACK_DELAY = 0.1f;
    const float HideDelay = 0.5f;

    /// <summary>The share of health below which the hero is hurt.</summary>
    const float Hurt = 0.5f;

    /// <summary>The share of health below which the hero is in danger.</summary>
    const float Danger = CharState.DangerHpRate;

    /// <summary>The order of a bar of the hero's side among what lies over the fight.</summary>
    const int OwnOrder = 100;

    /// <summary>The order of a rival's bar.</summary>
    const int RivalOrder = 90;

    static readonly Color HurtColor = new(1, 0.79f, 0.2f, 1);
    static readonly Color DangerColor = new(1, 0.25f, 0.3f, 1);

    public SceneObject goRoleBar = null!;
    public SpriteRenderer spriteRoleHp = null!;

    /// <summary>Shows for a moment what was lost.</summary>
    public SpriteRenderer spriteRoleHpBack = null!;
    public SpriteRenderer spriteRoleShield = null!;

    /// <summary>The bar of what a hero's vehicle can still take; those who never drive have none.</summary>
    public SceneObject? goVehicleBar;
    public SpriteRenderer? spriteVehicleHp, spriteVehicleHpBack;

    /// <summary>The player's own bar begins with it.</summary>
    public SceneObject? goHeart;

    /// <summary>Over a hero's bar, whose it is.</summary>
    public Text? txtName;

    /// <summary>Belongs to a hero.</summary>
    public bool isHero;

    /// <summary>How large an opponent's bar is beside the player's.</summary>
    public float rivalScale = 1;

    /// <summary>What the bar, its name and the bar of a vehicle cover: left, bottom, right, top. Empty while none of them shows.</summary>
    public Vector4 Bounds
    {
        get
        {
            if (!Owner.IsActive) return default;
            Vector4 area = SpriteRenderer.BoundsOf(goRoleBar);
            if (txtName is { IsAtWork: true }) area = Area.Around(area, txtName.WorldBounds);
            return goVehicleBar == null ? area : Area.Around(area, SpriteRenderer.BoundsOf(goVehicleBar));
        }
    }

    readonly Action hide;
    BarFill hp = null!, back = null!, shield = null!;
    BarFill? vehicle, vehicleBack;
    BattleTimer? timerWaitRoleBar;
    Color fullColor = Color.White;
    bool isRival;

    public HpBar() => hide = Hide;

    /// <param name="charState">Whose bar it is.</param>
    /// <param name="isInit">Shows everything at once.</param>
    public void Refresh(CharState charState, bool isInit = false)
    {
        ClearBattleTimers();
        int most = charState.chaProp.hp, mostShield = charState.chaProp.shield;
        bool isShown = !charState.dead && (isHero || charState.resource.hp < most || charState.resource.shield > 0 || charState.curVehicle?.GetHp() > 0);
        float health = charState.dead ? 0 : isShown ? charState.HpRate : 1;
        float guard = isShown && mostShield > 0 ? (float)charState.resource.shield / mostShield : 0;
        RefreshVehicle(charState);
        hp.Color = !isHero || isRival || health > Hurt ? fullColor : health > Danger ? HurtColor : DangerColor;
        if (isInit)
        {
            goRoleBar.SetActive(isShown);
            hp.Set(health);
            back.Set(health);
            shield.Set(guard);
            return;
        }
        if (isShown) goRoleBar.SetActive(true);
        else if (goRoleBar.IsOn) timerWaitRoleBar = BattleTimerMgr.AddSingleTimer(HideDelay, hide, ignorePause: true, "HpBar");
        hp.SlideTo(health, TIME_HP_PLAY);
        back.SlideTo(health, TIME_BACK_PLAY, TIME_BACK_DELAY);
        shield.SlideTo(guard, TIME_HP_PLAY);
    }

    /// <summary>Shows whose bar it is in a match: the player's has a heart, warns him, and lies over the others, which are smaller and have names.</summary>
    public void SetRival(bool isRival, string name)
    {
        this.isRival = isRival;
        goRoleBar.LocalScale = new(isRival ? rivalScale : 1);
        if (txtName != null) txtName.Content = name;
        goHeart?.SetActive(!isRival);
        Get<BattleForceLayer>()?.SetLayer(EBattleLayer.HitNum, isRival ? RivalOrder : OwnOrder);
    }

    /// <summary>Sets the colour that the bar has as long as nothing is wrong.</summary>
    public void SetColor(Color color) => hp.Color = fullColor = color;

    public void ClearBattleTimers()
    {
        timerWaitRoleBar?.Destroy();
        timerWaitRoleBar = null;
        hp.Stop();
        back.Stop();
        shield.Stop();
        vehicle?.Stop();
        vehicleBack?.Stop();
    }

    /// <summary>Makes the parts early: whoever takes the bar may set values before it is first active.</summary>
    protected override void OnLoaded()
    {
        hp = new(spriteRoleHp);
        back = new(spriteRoleHpBack);
        shield = new(spriteRoleShield);
        if (goVehicleBar == null) return;
        vehicle = new(spriteVehicleHp!);
        vehicleBack = new(spriteVehicleHpBack!);
    }

    /// <summary>Brings the bar to where it was going: shown again, it doesn't go on with what is long past.</summary>
    protected override void OnDisabled()
    {
        bool isHiding = timerWaitRoleBar != null;
        LeaveRow();
        ClearBattleTimers();
        hp.Finish();
        back.Finish();
        shield.Finish();
        vehicle?.Finish();
        vehicleBack?.Finish();
        if (isHiding) Hide();
    }

    /// <summary>Shows the bar of the vehicle while a hero drives. It goes with the vehicle, and begins full with the next.</summary>
    void RefreshVehicle(CharState charState)
    {
        if (goVehicleBar == null) return;
        bool isShown = !charState.dead && charState.curVehicle?.GetHp() > 0;
        float life = isShown ? charState.curVehicle!.GetHp() / (float)charState.curVehicle.GetMaxHp() : 0;
        bool isNew = isShown && !goVehicleBar.IsOn;
        goVehicleBar.SetActive(isShown);
        if (isNew || !isShown)
        {
            vehicle!.Set(life);
            vehicleBack!.Set(life);
            return;
        }
        vehicle!.SlideTo(life, TIME_HP_PLAY);
        vehicleBack!.SlideTo(life, TIME_BACK_PLAY, TIME_BACK_DELAY);
    }

    void Hide()
    {
        timerWaitRoleBar = null;
        goRoleBar.SetActive(false);
    }
}
