using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>
/// An area that does something while the hero stays in it. Most have a bar that fills and starts anew whenever he leaves or, where he
/// has to stand still, moves. Areas overlap: of those that need his hands only the nearest does something.
/// </summary>
/// <remarks>
/// <code>
///                             gets on while he   needs his hands   keeps him
/// search, box, survivor       stands still       yes               no
/// vehicle, portal             stands still       yes               no
/// laser device                stands still       yes               no
/// shut door to repair         stands still       no                while he repairs it
/// block that costs a video    stands still       yes               no
/// block that costs money      is here            no                as long as he can pay
/// ship, transmitter           is here            no                yes
/// hidden enemy                is here, once      no                yes
/// </code>
/// The first column is <see cref="noMoveTrigger"/>, the others are <see cref="NeedsHands"/> and <see cref="KeepsHim"/>.
/// </remarks>
public abstract class MapTriggerCheck : BattleBehaviour, ITriggerEnter, ITriggerExit
{
    static readonly List<Collider> inside = [];

    public Collider mCollider = null!;

    protected bool isStaying;

    /// <summary>The stay is interrupted and begins anew with the next step.</summary>
    protected bool isStopInStay;

    /// <summary>Set on entry, until the map has updated.</summary>
    protected bool enterFirstFrame;

    /// <summary>Only a hero who stands still gets on.</summary>
    protected bool noMoveTrigger;
    protected float curBarTime;

    bool inMap;

    public abstract MapTriggerType TriggerType { get; }

    /// <summary>There is nothing left to do here.</summary>
    public virtual bool IsFinish => false;

    /// <summary>The hero has begun here, and hasn't moved since.</summary>
    public bool IsGoingOn => isStaying && !isStopInStay && !enterFirstFrame;

    /// <summary>The hero needs his hands here, and can't do anything else meanwhile.</summary>
    public virtual bool NeedsHands => noMoveTrigger;

    /// <summary>The distance beyond the gun's reach at which the hero begins: he walks the rest.</summary>
    public virtual float WalkUp => 0;

    /// <summary>Something gets on here as long as the hero stays, whatever his hands do: he doesn't leave by himself.</summary>
    public virtual bool KeepsHim => !noMoveTrigger;

    public override void OnUpdate(float deltaTime)
    {
        if (!isStaying) return;
        if (!noMoveTrigger)
        {
            OnCheckStay(deltaTime);
        }
        else if (NeedsHands ? player?.AtHand == this : player is { IsStanding: true })
        {
            if (enterFirstFrame) isStopInStay = true;
            OnCheckStay(deltaTime);
            // Not with the next frame: the hero may have begun at the next area by then, and this one would hide the bar there.
            if (IsFinish) Interrupt();
        }
        else
        {
            Interrupt();
        }
        enterFirstFrame = false;
        if (player is { dead: true }) Leave(player);
    }

    public void OnTriggerEnter(Collider other)
    {
        if (isStaying || FindUnit(other) is not PlayerCharState { CanTriggerMapPoint: true, dead: false } hero) return;
        player = hero;
        hero.AddTriggerType(this);
        enterFirstFrame = true;
        OnCheckEnter(hero.Id);
        if (isStaying) return;
        hero.RemoveTriggerType(this);
        player = null;
    }

    public void OnTriggerExit(Collider other)
    {
        if (!isStaying) return;
        if (player == null || !battleManager.inBattle)
        {
            player = null;
            isStaying = isStopInStay = false;
        }
        else if (FindUnit(other) is { CanTriggerMapPoint: true, dead: false } unit && unit.Id == player.Id)
        {
            Leave(player);
        }
    }

    protected virtual void OnCheckEnter(int unitId)
    {
        curBarTime = 0;
        isStaying = true;
    }

    /// <summary>Every frame of the stay. Overrides call the base first.</summary>
    protected virtual void OnCheckStay(float deltaTime)
    {
        if (!isStopInStay) return;
        isStopInStay = false;
        StartStayInCheck();
    }

    protected virtual void OnCheckExit(int unitId)
    {
        isStaying = isStopInStay = false;
        ClearCheckState();
    }

    /// <summary>The hero has begun to stand still.</summary>
    protected virtual void StartStayInCheck() { }

    /// <summary>Called when the hero moves on.</summary>
    protected virtual void StopStayInCheck() => ClearCheckState();

    protected virtual void ClearCheckState()
    {
        curBarTime = 0;
        player?.HideSearchBar();
    }

    /// <summary>Shows how far the hero is here, unless his hands are at something else.</summary>
    protected void ShowBar(EQuality quality, float progress)
    {
        if (player!.AtHand is not { } other || other == this) player.ShowSearchBar(quality, progress);
    }

    protected override void OnStarted() => TryAddToMap();

    protected override void OnEnabled() => TryAddToMap();

    protected override void OnDisabled()
    {
        TryRemoveFromMap();
        isStopInStay = true;
    }

    protected override void OnDestroyed() => TryRemoveFromMap();

    static UnitState? FindUnit(Collider collider) => battleManager?.GetModule<UnitManager>()?.collider2D2Unit.GetValueOrDefault(collider);

    void Interrupt()
    {
        if (isStopInStay) return;
        isStopInStay = true;
        StopStayInCheck();
    }

    void Leave(PlayerCharState hero)
    {
        hero.RemoveTriggerType(this);
        OnCheckExit(hero.Id);
        player = null;
        LetNextIn();
    }

    /// <summary>In a match somebody else may have stood here all the time.</summary>
    protected void LetNextIn()
    {
        Space.Overlap(mCollider, inside, Layers.Mask(Constants.LAYER_PLAYER_ROLE));
        for (int i = 0; i < inside.Count && !isStaying; i++) OnTriggerEnter(inside[i]);
    }

    void TryAddToMap()
    {
        if (inMap || !MapObj.Instance.Exists()) return;
        inMap = true;
        MapObj.Instance.AddBehaviour(this);
    }

    void TryRemoveFromMap()
    {
        if (!inMap) return;
        inMap = false;
        if (MapObj.Instance.Exists()) MapObj.Instance.RemoveBehaviour(this);
    }
}
