using ConfigData;
using Engine.Skeletons;

namespace GamePlay.Battle;

/// <summary>A pet that comes along: it keeps near its hero, on foot or in the air, and fires at whoever comes into its range. Nobody can hurt it.</summary>
[Char("PetState")]
public sealed partial class PetState : CharState
{
    const string Idle = "idle", Fidget = "idle1", Run = "run";

    readonly IdleRounds rounds = new(2, 5);
    PlayerCharState? player;
    SkillObj followSkill = null!;
    Pet.Data petConfig = null!;
    float checkCd;
    bool hasFidget;

    public int petId { get; private set; }

    /// <summary>The pet's place among the pets, from 1.</summary>
    public int petIndex { get; private set; }

    public override bool CanTriggerMapPoint => false;

    /// <summary>The speed with which the pet keeps up with its hero. It hurries when it has fallen behind.</summary>
    public override float RealSpeed => player == null ? 0 : player.RealSpeed * Math.Clamp(companion.Lag, 1, Hurry);

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        (petId, petIndex, petConfig) = (arg.petId, arg.petIndex, Pet.Get(arg.petId)!);
        base.Init(id, data, arg);
        DLog.LogFormat("{0} index = {1}", petConfig.Name, petIndex);
        layer = EBattleLayer.Pet;
        HasGravity = false;
        checkCd = Constants.PET_STATE_CHECK_INTERVAL;
        hasFidget = HasSpineAnim(Fidget);
        SetSpineAnim(0, Idle, true);
        player = BattleManager.units.GetPlayerChar();
        companion = new(this, Constants.NEAR_PLAYER_DISTANCE_MIN)
        {
            Hero = player,
            Leash = Constants.NEAR_PLAYER_DISTANCE_MAX - Constants.NEAR_PLAYER_DISTANCE_MIN + Constants.PET_FOLLOW_SPACING * (petIndex - 1),
            Height = IsFlying ? Constants.PET_FLY_FOLLOW_HEIGHT : 0,
        };
        int skill = SimpleJsonParser.Deserialize<ParamData>(Param).skillId;
        followSkill = LearnHeldSkill(skill > 0 ? skill : Prop.Skills[0]);
        collider.AddExcludeLayers(Constants.LAYER_GROUP_COLLIDER_EXCLUDE_ROBOT);
        isInited = true;
    }

    public override void ReCalcChaProp() => chaProp = new(Prop);

    public override void OnBorn(InitArg arg)
    {
        base.OnBorn(arg);
        if (BattleManager.mapObj.GetBorn(arg.bornId) is { } born)
        {
            SetPosition(born.GetStartPos());
            SetFaceSide(born.faceSide);
        }
        else DLog.LogError($"没有配置选择出生点 BORN_ID[{arg.bornId}]");
    }

    public override void OnUpdate(float deltaTime)
    {
        base.OnUpdate(deltaTime);
        checkCd += deltaTime;
        bool isCheck = checkCd >= Constants.PET_STATE_CHECK_INTERVAL;
        if (isCheck) checkCd -= Constants.PET_STATE_CHECK_INTERVAL;
        if (isCheck && player != null && PlayerDistance > LostDistance) CatchUp();
        isLeaping |= !IsFlying && player is { IsFalling: true } && PlayerDistance < LeapDistance;
        if (isLeaping) Leap(deltaTime);
        else if (isMoving) Move(deltaTime, isCheck);
        else if (isCheck) CheckState();
    }

    public override void StartIdle() => OnMoveEnd();

    /// <summary>Whoever follows its hero through a floor lands first.</summary>
    public override void TakeBreath()
    {
        base.TakeBreath();
        if (isLeaping) Drop(prefab);
    }

    /// <summary>Whoever stands about for long looks round once in a while.</summary>
    public override void HandleSpineAnimComplete(TrackEntry trackEntry)
    {
        base.HandleSpineAnimComplete(trackEntry);
        if (!hasFidget || isMoving || trackEntry != spineAnim!.Current(0)) return;
        if (trackEntry.AnimationName == Fidget) SetSpineAnim(0, Idle, true);
        else if (trackEntry.AnimationName == Idle && rounds.IsOver()) SetSpineAnim(0, Fidget, false);
    }

    void CheckState()
    {
        if (player == null || followSkill.isFire || SetOut()) return;
        if (IsFlying || !IsClimbing) FireAtFirst(followSkill);
    }

    public struct ParamData
    {
        /// <summary>The skill that the pet fires; without one, the first skill of its row.</summary>
        public int skillId;
    }
}
