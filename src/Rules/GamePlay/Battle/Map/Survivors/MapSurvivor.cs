using ConfigData;
using Engine.Paths;
using Engine.Physics;
using Engine.Skeletons;

namespace GamePlay.Battle;

/// <summary>
/// Somebody who hides on the map. Once the hero has rescued him he hands over what he has, and runs to the landing place. What he is as
/// a unit is his <see cref="survivorState"/>.
/// </summary>
public sealed partial class MapSurvivor : BattleBehaviour, ISign
{
    /// <summary>How far before or behind the doors the survivor is drawn.</summary>
    const int LayerOffset = 10;

    public int PointId;
    public EFaceSide faceSide;

    /// <summary>The survivor stands before the doors instead of behind them.</summary>
    public bool forwardDoorLayer;

    public SceneObject transDropPos = null!;

    /// <summary>The middle of the survivor's body.</summary>
    public SceneObject transAtkPos = null!;
    public SceneObject transRescueEffect = null!;
    public SkeletonRenderer skeleton = null!;

    /// <summary>The area in which the hero rescues the survivor.</summary>
    public Collider mCollider = null!;

    /// <summary>What shows until the survivor is free, as the hint at the first one.</summary>
    public SceneObject? goLockRoot;
    public PathSeeker seeker = null!;
    public BattleForceLayer battleForceLayer = null!;

    /// <summary>What opens doors while the survivor follows the hero.</summary>
    public SceneObject goOpenDoor = null!;
    public PointFollower? goFirePoint;

    SceneObject? rescueEffect;

    public int SurvivorId { get; private set; }
    public int roomId { get; private set; }
    public Survivor.Data config { get; private set; } = null!;
    public SurvivorState survivorState { get; private set; } = null!;

    /// <summary>The hero has freed the survivor.</summary>
    public bool IsFree => player != null;

    /// <summary>The survivor stands at the landing place.</summary>
    public bool IsRescued { get; private set; }

    public void SetLayer(bool forwardBlock) => battleForceLayer.SetLayer(EBattleLayer.Block, forwardBlock ? LayerOffset : -LayerOffset);

    public void SetFaceSide(EFaceSide side)
    {
        faceSide = side;
        skeleton.ScaleX = side == EFaceSide.Right ? -1 : 1;
    }

    /// <summary>
    /// Notes that the hero has begun to free the survivor, or has stopped again. The hero turns to him once: from then on he may have to shoot at
    /// somebody behind him.
    /// </summary>
    public void OnFreeing(PlayerCharState hero, bool isOn)
    {
        if (IsFree) return;
        if (isOn && !isFreeing) hero.TurnTo(Owner.Position);
        isFreeing = isOn;
    }

    /// <summary>Lets the survivor come out from behind a hero who frees him, or searches something before him.</summary>
    public void OnHeroBusy(PlayerCharState hero)
    {
        if (!IsFree && !IsMoving) survivorState.Meet(hero);
    }

    public void OnRescued(PlayerCharState player)
    {
        IsMoving = false;
        // He stands with the others who are on the hero's side, before loot and its light.
        battleForceLayer.SetLayer(BattleRoot.BehindHero, 1);
        SDKManager.TriggerInterstitial(InterstitialType.FirstSurvivor, static _ => { });
        hasShownDialogue = true;
        EndSpeech();
        this.player = player;
        MessageCenter.Broadcast(MessageConst.BattleSurvivorUnlockFinish, [PointId]);
        MessageCenter.Broadcast(MessageConst.BattleSurvivorRescued, [this]);
        goLockRoot?.SetActive(false);
        player.data.AddSurvivor(SurvivorId);
        mCollider.Enabled = false;
        survivorState.unitNumerical = player.unitNumerical;
        survivorState.Prop = player.Prop;
        survivorState.OnRescued();
        transRescueEffect.SetActive(true);
        if (faceSide == EFaceSide.Right)
        {
            transRescueEffect.LocalPosition *= new Vector2(-1, 1);
            transRescueEffect.LocalScale = new(-1, 1);
        }
        survivorState.SetSpineAnim(0, "reward", false);
        AudioMgr.Instance.PlaySound("survivor_free");
        BattleTimerMgr.AddSingleTimer(survivorState.GetSpineAnimLength("reward"), () =>
        {
            EndSpeech();
            transRescueEffect.SetActive(false);
            survivorState.OnRewardAnimFinish();
        });
    }

    public override void OnRelease()
    {
        PoolManager.Release(rescueEffect);
        rescueEffect = null;
        base.OnRelease();
    }

    protected override void OnStarted()
    {
        BattleData data = battleManager.data;
        Survivor.Data? row = SurvivorManager.GetSurvivor(data.ChapterId, data.Diff, PointId);
        if (row == null) DLog.LogError($"找不到幸存者 章节ID[{data.ChapterId}] 难度[{data.Diff}] 点位[{PointId}]");
        if (row == null || !data.SurvivorShowList.Contains(row.ID))
        {
            Owner.SetActive(false);
            return;
        }
        config = row;
        SurvivorId = row.ID;
        SetLayer(forwardDoorLayer);
        transRescueEffect.SetActive(false);
        goHintRoot.SetActive(false);
        goOpenDoor.SetActive(false);
        if (MapObj.GetRoom(transAtkPos.Position) is { } room) roomId = room.roomId;
        else DLog.LogError($"幸存者[{SurvivorId}] 点位[{PointId}] 找不到所属房间");
        Dress();
        SetFaceSide(faceSide);
        survivorState = (SurvivorState)Logic.CreateChar(Character.Get(row.CharId)!.Logic!)!;
        battleManager.units.AddUnit(survivorState);
        survivorState.Init(this, row.CharId);
        survivorState.SetSpineAnim(0, "idle1", true, trackTime: Dice.Play.Float(0, 2));
        MapObj.Instance.AddBehaviour(this);
        battleManager.data.signs.Add(this);
        goLockRoot?.SetActive(true);
    }

    protected override void OnEnabled()
    {
        skeleton.Event += OnSkeletonEvent;
        MessageCenter.Register(MessageConst.DEBUG_BattleSurvivorSay, OnDebugSay);
    }

    protected override void OnDisabled()
    {
        skeleton.Event -= OnSkeletonEvent;
        MessageCenter.UnRegister(MessageConst.DEBUG_BattleSurvivorSay, OnDebugSay);
    }

    /// <summary>Gives the survivor body and effect from the templates of his row.</summary>
    void Dress()
    {
        if (PoolManager.Get(FestivalActivityManager.Instance.ProcessSurvivorPrefabPath(config.Prefab!), EPoolType.Battle) is { } body)
        {
            SkeletonRenderer looks = body.GetBelow<SkeletonRenderer>()!;
            (skeleton.Skin, skeleton.Data) = (looks.Skin, looks.Data);
            PoolManager.Release(body);
        }
        rescueEffect = PoolManager.Get(config.RescueEffect!, EPoolType.Battle);
        rescueEffect?.SetParent(transRescueEffect, false);
        rescueEffect?.ResetPlace();
    }

    void OnSkeletonEvent(TrackEntry entry, string name)
    {
        DLog.LogFormat("触发Survivor[{0}]的{1}动画的{2}事件.", PointId, entry.Animation?.Name, name);
        if (name == "atk" && entry.Animation?.Name == "reward" && dropItemId != 0)
            MapObj.CreateDrop(dropItemId, dropItemCount, transDropPos.Position, player, MapSearchDrop.EAnimType.Fly);
    }
}
