using Engine.Animation;
using Engine.Drawing;
using Engine.Tweens;
using Engine.UI;
using Engine.UI.Controls;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>
/// The life of a boss as a bar of two halves. Each half has a front that follows at once, and a back that follows later, so that
/// a hit leaves a mark for a moment.
/// </summary>
public sealed partial class UIBattleBossHp : UIItemBase
{
    const float TIME_HP_PLAY = 0.2f, TIME_BACK_PLAY = 0.4f, TIME_BACK_DELAY = 0.1f;
    const float DissolveTime = 4, HideDelay = 4.5f;
    const string FadeProperty = "_Fade";

    /// <summary>
    /// The widest window, as width through height, in which the bar is in its corner. In a wider one that is far from the fight, and there is room
    /// in the middle.
    /// </summary>
    const float WidestForCorner = 4 / 3f;

    /// <summary>The least distance to the hero's bars, in units of the map.</summary>
    const float Gap = 0.15f;

    readonly BossBar front = new(TIME_HP_PLAY, 0), back = new(TIME_BACK_PLAY, TIME_BACK_DELAY);
    [Child] Text txtName = null!;
    [Child] Slider sldUpHp = null!, sldDownHp = null!, sldUpBack = null!, sldDownBack = null!;
    [Child] Image imgBg = null!, imgTrack = null!;
    [Child] UIImageItem imgBoss = null!;
    Material? matDie;
    Tween dissolve;
    Timer? hideTimer;
    EnemyCharState? boss;

    /// <summary>The bar with all that belongs to it.</summary>
    ScreenSign whole = null!;

    /// <summary>All of it that has to be read.</summary>
    public UIRect[] Parts => [imgBg.Owner.Rect!, imgTrack.Owner.Rect!, txtName.Owner.Rect!, goVehicle.Rect!];

    /// <summary>The bar's place in the corner.</summary>
    Vector2 corner;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.BossHpChanged] = OnHpChanged,
    };

    public override void Awake()
    {
        front.Bind(RectTrans, sldUpHp, sldDownHp);
        back.Bind(RectTrans, sldUpBack, sldDownBack);
        BindVehicle();
        corner = RectTrans.AnchoredPosition;
        whole = new(ESign.Bar, RectTrans);
        matDie = imgBoss.Comp.Material?.Clone();
        imgBoss.Comp.Material = imgBg.Material = imgTrack.Material = matDie;
    }

    public override void Destroy() => dissolve.Kill();

    /// <summary>Keeps it where the window has room for it, and the hero's bars below it.</summary>
    public override void Update(float dt)
    {
        bool isInCorner = Screen.Window.X <= Screen.Window.Y * WidestForCorner;
        Vector2 anchor = new(isInCorner ? 1 : 0.5f, 1);
        RectTrans.SetAnchors(anchor, anchor);
        RectTrans.AnchoredPosition = isInCorner ? corner : corner with { X = 0 };
        MakeRoom();
    }

    /// <summary>Lets the battle's picture rise as far as needed: on a roof, the bars of a hero in a tall vehicle would lie behind this one.</summary>
    void MakeRoom()
    {
        CameraFollow2D camera = BattleManager.Instance.cameraFollow;
        camera.headroom = 0;
        if (!activeSelf || BattleManager.Instance.units.GetPlayerChar()?.hpBar is not { } bar) return;
        float lowest = CameraFollow2D.maxBounds.Y + whole.Bounds.Y - camera.Owner.Position.Y;
        camera.headroom = MathF.Max(bar.Bounds.W + Gap - lowest, 0);
    }

    public void SetBoss(EnemyCharState boss)
    {
        // The one before may still be fading.
        StopTimer(hideTimer);
        dissolve.Kill();
        this.boss = boss;
        SetActive(true);
        Utils.SetLang(txtName, boss.characterData.Name!);
        txtName.Owner.SetActive(true);
        imgBoss.SetImage(boss.characterData.Icon2, true);
        matDie?.SetFloat(FadeProperty, 1);
        front.Set(Life);
        back.Set(Life);
        RefreshVehicle();
    }

    public void BossKilled()
    {
        OnHpChanged([]);
        txtName.Owner.SetActive(false);
        dissolve = Tween.Value(imgBoss.Comp, 1, 0, DissolveTime, value => matDie?.SetFloat(FadeProperty, value)).Ease(Ease.Linear);
        hideTimer = StartSingleTimer(HideDelay, () => SetActive(false));
    }

    float Life => boss == null ? 0 : Math.Clamp(boss.resource.hp / (float)Math.Max(boss.chaProp.hp, 1), 0, 1);

    void OnHpChanged(object[] args)
    {
        if (boss == null) return;
        front.GoTo(Life);
        back.GoTo(Life);
        RefreshVehicle();
    }
}
