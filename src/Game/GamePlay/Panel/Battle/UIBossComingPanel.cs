using ConfigData;
using Engine.Animation;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Presents a boss. Opened with his <see cref="Character"/> row.</summary>
public sealed class UIBossComingPanel : UIPanelBase
{
    /// <summary>The size to which each boss is drawn, with his car if he has one.</summary>
    static readonly Vector2 Room = new(960, 503);

    /// <summary>The boss's place in his car.</summary>
    static readonly Vector2 Seat = new(28, 52);

    /// <summary>The lower left corner of the boss's car.</summary>
    static readonly Vector2 CarMin = new(-168, -4);

    /// <summary>The upper right corner of the boss's car.</summary>
    static readonly Vector2 CarMax = new(168, 350);

    [Child] Animator animator = null!;
    [Child("animator")] AnimEventRelease animEvent = null!;
    [Child] Text txtName = null!, txtDesc = null!;
    [Child] UISpineItem skeBoss = null!;
    [Child] SceneObject goFigure = null!, goCar = null!, goPole = null!;
    [Child] MButton btnMask = null!;

    public override string PrefabPath => "Battle/BossComing/UIBossComingPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    public override bool HoldsBattle => true;
    public override bool EndsByItself => true;

    public override void Awake()
    {
        BindClick(btnMask, Finish);
    }

    public override void OnOpen(object[] args)
    {
        btnMask.Interactable = false;
        Character.Data boss = (Character.Data)args[0];
        skeBoss.SetSpine(boss.SpineAsset!);
        Place(boss.Logic == nameof(Boss5CharState));
        Utils.SetLang(txtName, boss.Name!);
        Utils.SetLang(txtDesc, boss.Desc!);
        animEvent.SetOnEvent("idle_start", () => btnMask.Interactable = true);
        animEvent.SetOnEvent("idle_end", Finish);
        animEvent.SetOnEvent("finish", CloseSelfPanel);
    }

    public override void OnClose()
    {
        // A vault that the hero has opened may have let the boss out: the camera goes back to the hero only now.
        if (BattleManager.Instance.inBattle) MapObj.Instance?.goHandIn?.OnBossSeen();
    }

    /// <summary>Stands the boss on the ground in the middle of the picture, as large as there is room, wherever the origin of his figure is.</summary>
    void Place(bool drives)
    {
        goCar.SetActive(drives);
        goPole.SetActive(drives);
        skeBoss.ItemObj!.LocalPosition = drives ? Seat : Vector2.Zero;
        (Vector2 min, Vector2 max) = skeBoss.Comp.FindBounds();
        if (drives) (min, max) = (Vector2.Min(min + Seat, CarMin), Vector2.Max(max + Seat, CarMax));
        Vector2 size = max - min;
        float scale = MathF.Min(Room.X / size.X, Room.Y / size.Y);
        goFigure.LocalScale = new(scale);
        goFigure.LocalPosition = -new Vector2((min.X + max.X) / 2, min.Y) * scale;
    }

    void Finish()
    {
        btnMask.Interactable = false;
        animator.Play("die");
    }
}
