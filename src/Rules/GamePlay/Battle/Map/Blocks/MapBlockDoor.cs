using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>
/// A door. Once it is paid for it opens by itself for the hero and his people, and holds enemies off while it is shut: they have to
/// break it, and he can repair it.
/// </summary>
public sealed partial class MapBlockDoor : MapBlock
{
    static readonly List<Collider> visitors = [];

    /// <summary>Whoever is in here keeps the door open.</summary>
    public Collider colliderPlayer = null!;

    /// <summary>The shut door itself. What hits it hits the door.</summary>
    public Collider colliderClose = null!;

    // The door's three looks.
    public SceneObject broken = null!;
    public SceneObject[] opens = [];
    public SceneObject[] closes = [];

    // What the door is as a target.
    public SceneObject transFirePos = null!;
    public SceneObject transAim = null!;
    public float radius;
    public Vector2 offset;

    public DoorState DoorState { get; private set; } = null!;
    public bool IsOpen { get; private set; }

    bool isBroken;

    /// <summary>Whether a way along a floor leads into the doorway. It doesn't if it begins there: whoever stands in the doorway only leaves it.</summary>
    public bool IsOn(Vector2 from, float way)
    {
        (Vector2 middle, float halfWidth, float halfHeight) = Utils.GetSizeInfo(colliderClose);
        float distance = (middle.X - from.X) * MathF.Sign(way) - halfWidth;
        return distance > 0 && distance < MathF.Abs(way) && MathF.Abs(middle.Y - from.Y) < halfHeight;
    }

    protected override void Init()
    {
        DoorState = new();
        DoorState.Init(this, config!);
        goRepair.SetActive(false);
        txtFixHp.Owner.SetActive(false);
        txtHp.Owner.SetActive(false);
        goEventMark?.SetActive(false);
        if (DoorState.resource.hp < 1)
        {
            Show(isOpen: true, isBroken: true);
        }
        else
        {
            Show(isOpen: false, isBroken: false);
        }
    }

    protected override void OnUnlocked()
    {
        MessageCenter.Broadcast(MessageConst.BattleDoorUnlockFinish, [id]);
        base.OnUnlocked();
    }

    protected override void RefreshState()
    {
        base.RefreshState();
        // Before it is paid for it is shut, even if it turns out to be broken.
        bool isShut = !IsUnlock || !IsOpen;
        foreach (SceneObject part in opens) part.SetActive(!isShut && !isBroken);
        foreach (SceneObject part in closes) part.SetActive(isShut);
        broken.SetActive(!isShut && isBroken);
        colliderClose.Owner.SetActive(isShut);
        goAreaFix.SetActive(IsUnlock);
        // Nobody gets through before it is paid for, nor can break it.
        MapObj.Instance.roadDirTileMap.Bar(Owner.Position, !IsUnlock);
    }

    /// <summary>Moves the door, also while the battle is paused.</summary>
    protected override void OnFrame()
    {
        if (!IsUnlock || DoorState == null) return;
        if (DoorState.resource.hp < 1)
        {
            Break();
            return;
        }
        Space.Overlap(colliderPlayer, visitors, Layers.Mask(Constants.LAYER_GROUP_DOOR_OPEN_CHECK));
        Turn(visitors.Count > 0 || IsOpen && IsBlocked);
    }

    /// <summary>A boss or an elite is in the doorway. They are so wide that the door would throw them across half a room.</summary>
    bool IsBlocked
    {
        get
        {
            Space.Overlap(transAim.Position, visitors, Layers.Mask(Constants.LAYER_GROUP_ENEMY));
            return visitors.Exists(static one => battleManager.units.collider2D2Unit.GetValueOrDefault(one) is EnemyCharState { enemyType: not EEnemyType.Normal });
        }
    }

    void Turn(bool open)
    {
        if (IsOpen == open && !isBroken) return;
        Show(open, isBroken: false);
        AudioMgr.Instance.PlaySound(open ? "door_open" : "door_close");
    }

    void Break()
    {
        if (isBroken) return;
        Show(isOpen: true, isBroken: true);
        AudioMgr.Instance.PlaySound("door_break");
        MessageCenter.Broadcast(MessageConst.DoorBreak, [this]);
    }

    void Show(bool isOpen, bool isBroken)
    {
        IsOpen = isOpen;
        this.isBroken = isBroken;
        RefreshState();
    }
}
