using ConfigData;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Engine.Templates;
using Engine.UI;

namespace GamePlay.Battle;

/// <summary>Something to ride in. It carries its driver as fast as it can go, and protects him until it breaks.</summary>
public sealed class VehicleObj : BattleBehaviour
{
    /// <summary>The layer of a vehicle in which nobody sits: behind everybody who passes.</summary>
    public const EBattleLayer FreeOrder = EBattleLayer.SearchPoint;

    internal const string WreckPath = "Assets/Bundles/Prefabs/Battle/Effect/Wreck.prefab";

    const string FreeLayer = "Default";

    /// <summary>How far somebody has to get away from a pale roof until it is whole again: it would flicker over a face at its edge.</summary>
    const float Margin = 0.8f;

    /// <summary>Where the driver stands.</summary>
    public SceneObject transStandPoint = null!;

    /// <summary>All that is seen of the vehicle.</summary>
    public SceneObject transRoot = null!;

    /// <summary>Fades it with whoever sits in it.</summary>
    public CanvasGroup fade = null!;

    /// <summary>What the vehicle has over its driver's head, if anything.</summary>
    public CanvasGroup? roof;
    public VehicleCheckArea checkArea = null!;
    public Animator animator = null!;
    public Collider mCollider = null!;

    [NotInTemplate] public CharState? driver;

    Vector2 standPlace;
    bool isMoving;

    public VehicleState VehicleState { get; private set; } = null!;
    public Vehicle.Data config { get; private set; } = null!;
    public bool IsGetIn => driver != null;

    /// <summary>The player sits in the vehicle: of all engines he hears only his own.</summary>
    bool IsPlayers => driver is PlayerCharState { isMainPlayer: true };

    public void SetConfig(Vehicle.Data config)
    {
        this.config = config;
        OnEndMove();
        VehicleState = new();
        VehicleState.Init(this, config);
    }

    public void GetIn(CharState charToIn)
    {
        driver = charToIn;
        checkArea.Owner.SetActive(false);
        VehicleState.SetBaseHp(charToIn.chaProp.hp);
        charToIn.GetInVehicle(this);
        Turn(charToIn.faceSide == EFaceSide.Left);
        // Only the hero's own vehicle is drawn over him.
        Owner.SetParent(BattleRoot.GetLayer(charToIn.layer == EBattleLayer.Player ? EBattleLayer.Vehicle : charToIn.layer));
        charToIn.CharRigidbody2D.Type = BodyType.Kinematic;
        bool isEnemy = charToIn.race == ERace.Enemy;
        Owner.SetLayer(isEnemy ? nameof(EEnemyLayer.C1) : Constants.LAYER_PLAYER_ROLE);
        mCollider.RemoveExcludeLayers(isEnemy ? Constants.LAYER_GROUP_BLOCK_TO_ENEMY : Constants.LAYER_GROUP_BLOCK_TO_PLAYER);
        charToIn.hpBar?.Refresh(charToIn);
        AudioMgr.Instance.PlaySound3D("ride", GetPosition());
    }

    /// <summary>Sets the driver down where the vehicle stands.</summary>
    public void GetOut(bool isBreak)
    {
        CharState left = driver!;
        Vector2 place = GetPosition();
        OnEndMove();
        driver = null;
        VehicleState.SetBaseHp(0);
        if (isBreak)
        {
            AudioMgr.Instance.PlaySound3D("ride_end", place);
            MapObj.Instance.RemoveBehaviour(this);
            Owner.SetActive(false);
        }
        else
        {
            BecomeFree();
            Owner.SetParent(BattleRoot.GetLayer(FreeOrder));
            checkArea.SetIgnoreUnit(left);
        }
        left.CharRigidbody2D.Type = BodyType.Dynamic;
        left.prefab.Position = place;
        if (isBreak) left.PlayHitEffect(WreckPath);
    }

    /// <summary>Gives the vehicle its share of the driver's changed full health. What it has lost isn't mended with that.</summary>
    public void RefreshMaxHp()
    {
        if (driver != null) VehicleState.SetBaseHp(driver.chaProp.hp, GetHp() / (float)Math.Max(GetMaxHp(), 1));
    }

    /// <summary>The hero's own vehicle is before everybody: one sees bosses and elites through its roof.</summary>
    public override void OnUpdate(float deltaTime)
    {
        if (roof == null) return;
        Vector4 place = SpriteRenderer.BoundsOf(roof.Owner);
        if (roof.Alpha < 1) place += new Vector4(-Margin, -Margin, Margin, Margin);
        Signs.Fade(roof, IsPlayers && battleManager.data.signs.Covers(place, ESign.Foe), deltaTime);
    }

    /// <summary>All that is seen of the vehicle: left, bottom, right, top.</summary>
    public Vector4 Bounds => SpriteRenderer.BoundsOf(transRoot);

    public int GetHp() => VehicleState.resource.hp;
    public int GetMaxHp() => VehicleState.chaProp.hp;
    public Vector2 GetPosition() => Owner.Position;
    public void SetPosition(Vector2 place) => Owner.Position = place;

    /// <summary>Steers the vehicle; without a direction it stops.</summary>
    public void SetMoveDir(Vector2 dir)
    {
        Roll(dir.X != 0);
        if (dir.X != 0) Turn(dir.X < 0);
    }

    /// <summary>Lets the vehicle drive from now on, or stand. Backwards, too: when it turns, its driver changes sides.</summary>
    public void Roll(bool on)
    {
        if (on == isMoving) return;
        if (!on)
        {
            OnEndMove();
            return;
        }
        isMoving = true;
        animator.Play("run");
        if (IsPlayers) AudioMgr.Instance.PlaySound("ride_run", isLoop: true);
    }

    public void OnEndMove()
    {
        if (isMoving && IsPlayers) AudioMgr.Instance.StopSound("ride_run");
        isMoving = false;
        animator.Play("idle");
    }

    /// <summary>Turns the vehicle. The driver has a face of his own: only his place changes sides.</summary>
    public void Turn(bool toLeft)
    {
        float side = toLeft ? 1 : -1;
        transRoot.LocalScale = new(side, 1);
        transStandPoint.LocalPosition = new(side * standPlace.X, standPlace.Y);
    }

    protected override void OnCreated()
    {
        standPlace = transStandPoint.LocalPosition;
        // It rolls along the roads: nothing holds it but what bars the way.
        Get<Body>()!.ExcludedLayers = ~(Layers.Mask(Constants.LAYER_GROUP_BLOCK_TO_PLAYER) | Layers.Mask(Constants.LAYER_GROUP_BLOCK_TO_ENEMY));
    }

    protected override void OnEnabled()
    {
        driver = null;
        fade.Alpha = 1;
        if (roof != null) roof.Alpha = 1;
        Turn(false);
        BecomeFree();
    }

    void BecomeFree()
    {
        checkArea.Owner.SetActive(true);
        animator.Speed = 1;
        Owner.SetLayer(FreeLayer);
        mCollider.AddExcludeLayers(Constants.LAYER_GROUP_BLOCK_TO_PLAYER);
        mCollider.AddExcludeLayers(Constants.LAYER_GROUP_BLOCK_TO_ENEMY);
    }
}
