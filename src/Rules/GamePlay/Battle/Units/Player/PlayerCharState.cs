using ConfigData;

namespace GamePlay.Battle;

/// <summary>A hero: moves by commands, stops to shoot, searches, dies and may come back.</summary>
[Char("PlayerCharState")]
public sealed partial class PlayerCharState : CharState
{
    const int GunSkillKey = 100;
    const int BodyTrack = 0, ReloadTrack = 1;

    /// <summary>The distance from the hero's middle at which a blow shows that he takes.</summary>
    const float HitReach = 1.3f;

    static readonly Color RobotHpColor = new(0.93f, 0.25f, 0.25f, 1);
    static readonly Color PlayerHpColor = new(0.25f, 0.93f, 0.25f, 1);

    // The hero's animations: there is another set once he has the gun.
    string IdleAnim = "idle2";
    string RunAnim = "run2";
    string LadderAnim = "climb2";
    string SearchAnim = "search2";

    /// <summary>The sound of the hero's last step: 2 and 4 take turns, one for each foot.</summary>
    int wakAudiIndex;

    /// <summary>The side from which the last blow came: 1 is the right, -1 the left.</summary>
    int hurtSide = 1;

    /// <summary>Where a hit shows: beside the hero, so that his face and what he does stay in sight.</summary>
    protected override Vector2 HitOffset => new(hurtSide * HitReach, 0);

    /// <summary>Whether lost hit points rise from the body: the player reads beside his bar what he has lost.</summary>
    protected override bool ShowsLosses => !isMainPlayer || base.ShowsLosses;

    /// <summary>The half round of the climbing animation in which the hero made a step last.</summary>
    int climbStep;

    public string CrouchAnim { get; private set; } = "crouch2";
    public string FallAnim { get; private set; } = "fall2";

    /// <summary>The room in which the hero was found last.</summary>
    public MapRoom? curRoom { get; private set; }

    /// <summary>How an opponent calls himself.</summary>
    public string PlayerName { get; private set; } = "";

    /// <summary>Where the stick points now; zero when it is let go.</summary>
    public Vector2 MoveCommand { get; private set; }

    /// <summary>The hero has stepped off an edge, and hasn't come down yet.</summary>
    public bool IsFalling => StateMachine?.TryGetNode<PlayerCharState_Move>() is { IsFalling: true };

    public override bool IsClimbing => StateMachine?.TryGetNode<PlayerCharState_Move>() is { IsClimbing: true };

    public override bool CanTriggerMapPoint => !dead;

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        base.Init(id, data, arg);
        bagState = new PlayerBagState();
        bagState.Init(this);
        IsMain = true;
        layer = camp == (int)Camp.Player ? EBattleLayer.Player : EBattleLayer.Enemy1;
        PlayerName = arg.playerName;
        charObj!.SetRival(camp != (int)Camp.Player, PlayerName);
        StateMachine!.AddNode<PlayerCharState_Born>();
        StateMachine.AddNode<PlayerCharState_Idle>();
        StateMachine.AddNode<PlayerCharState_Move>();
        StateMachine.AddNode<PlayerCharState_Die>();
        StateMachine.onEnter = ResetBoneRotation;
        collider.AddExcludeLayers(Constants.LAYER_GROUP_COLLIDER_EXCLUDE_PLAYER_ROLE);
        FindSearchBar();
        isInited = true;
        MessageCenter.Register(MessageConst.BattleAttackIntentAdd, OnBattleAttackIntentAdd);
        if (!BattleManager.data.DebugMap) return;
        MessageCenter.Register(MessageConst.DEBUG_BattleSurvivorCheckEnter, OnDebugSurvivorCheckEnter);
        MessageCenter.Register(MessageConst.DEBUG_BattleSurvivorCheckExit, OnDebugSurvivorCheckExit);
    }

    /// <summary>Works out the hero's numbers, and then his robots', who can take a share of what he can.</summary>
    public override void ReCalcChaProp()
    {
        int most = chaProp.hp;
        chaProp = new((int)MathF.Round(unitNumerical.Hp), Prop);
        if (chaProp.hp == most) return;
        foreach (UnitState helper in Helpers) helper.GetChar()?.ReCalcBaseProperty();
    }

    /// <summary>By which share a type of buff lasts longer or shorter on the hero: gems shorten what is bad for him.</summary>
    public override float GetBuffReduce(int buffId) =>
        base.GetBuffReduce(buffId) + (BuffType.Get(buffId)!.IsHarmful ? unitNumerical.AllCommonProperty.negativeBuffDelta : 0);

    public override void OnBorn(InitArg arg)
    {
        DLog.Log("PlayerCharState.OnBorn()");
        base.OnBorn(arg);
        companion = new(this, Apart);
        LearnOwnThings();
        StateMachine!.Run<PlayerCharState_Born>();
    }

    public void OnBornFinish()
    {
        DLog.Log("PlayerCharState.OnBornFinish()");
        hpBar?.SetColor(camp == (int)Camp.Player ? PlayerHpColor : RobotHpColor);
        if (isMainPlayer) BattleManager.mapObj.SetCameraPos(GetPosition());
        CheckRoom();
        StartIdle();
    }

    public override void OnUpdate(float deltaTime)
    {
        if (!isInited) return;
        base.OnUpdate(deltaTime);
        StateMachine!.Update(deltaTime);
        KeepApart(deltaTime);
        GiantSide.Update(deltaTime);
        if (GetPosition().Y < BattleManager.cameraFollow.originMinBounds.Y) BackToBornPos();
    }

    /// <summary>Called when the stick points somewhere.</summary>
    public void OnMove(float x, float y)
    {
        if (!controlState.canPlay || curState is EUnitState.Born or EUnitState.Dead) return;
        if (curState == EUnitState.Attack && !isInVehicle) PauseFireSkills();
        MoveCommand = new(x, y);
        if (curState == EUnitState.Move) return;
        curState = EUnitState.Move;
        StateMachine!.ChangeState<PlayerCharState_Move>();
    }

    /// <summary>Called when the stick is let go.</summary>
    public void OnEndMove()
    {
        MoveCommand = Vector2.Zero;
        // Whatever his state is: a driver also shoots on the way, and his vehicle would roll on.
        curVehicle?.OnEndMove();
        if (curState != EUnitState.Move || IsFalling) return;
        StartIdle();
        ResumeFireSkills();
    }

    public override void StartIdle()
    {
        curState = EUnitState.Idle;
        StateMachine!.ChangeState<PlayerCharState_Idle>();
    }

    /// <summary>Puts the hero back to where he came into the map.</summary>
    public void BackToBornPos()
    {
        if (BattleManager.mapObj.GetBorn(Constants.PLAYER_BORN_ID) is { } born) SetPosition(born.GetPosition());
        else PlayerCharState_Born.ReportMissing();
    }

    /// <summary>Opens the room that the hero enters. Who leans against a locked door isn't behind it yet.</summary>
    public void CheckRoom()
    {
        if (MapObj.GetRoom(collider!) is not { } room) return;
        Float2 sides = room.GetSidePos();
        if (GetPosition().X < sides.x || GetPosition().X > sides.y) return;
        if (!room.IsUnlock) room.Unlock(false);
        if (curRoom != null && curRoom.roomId == room.roomId) return;
        room.ShowAllSearchPoints();
        curRoom = room;
    }

    public void SetSpineMove()
    {
        if (!isInVehicle) ShowStance(RunAnim);
    }

    public void SetSpineIdle()
    {
        if (IsClimbing) SetSpineClimb();
        else ShowStance(IdleAnim);
    }

    public override void LearnSkill(int skillKeyId)
    {
        base.LearnSkill(skillKeyId);
        if (skillKeyId == GunSkillKey)
            (RunAnim, IdleAnim, CrouchAnim, FallAnim, LadderAnim, SearchAnim) = ("run1", "idle1", "crouch", "fall", ClimbAnim, "search");
        StateMachine!.Refresh();
        MessageCenter.Broadcast(MessageConst.LearnSkill, MessageCenter.NoArgs);
    }

    public override void ModResource(ChaResource value, ResourceArgs args = default, bool vibrate = false)
    {
        int before = resource.healthPool, carried = curVehicle?.GetHp() ?? 0;
        base.ModResource(value, args, true);
        int lost = before - resource.healthPool;
        if (lost > 0 || (curVehicle?.GetHp() ?? 0) < carried) charObj!.hurtSign?.Show(isMainPlayer ? lost : 0, hurtSide);
        if (lost < 1) return;
        if (vibrate && isMainPlayer) AudioMgr.Instance.Vibrate(EVibrateStrength.Heavy);
        MessageCenter.Broadcast(MessageConst.PlayerTakeDamage, lost);
    }

    /// <summary>Knocks the hero back, unless he falls: no blow holds him up in the air.</summary>
    public override void OnRepel(Vector2 fromPos, float repelSpeed, Vector2 addDir)
    {
        if (!IsFalling) base.OnRepel(fromPos, repelSpeed, addDir);
    }

    public override void OnHit(BulletState bullet)
    {
        hurtSide = SideOf(bullet.caster.GetPosition());
        base.OnHit(bullet);
    }

    public override void OnHit(BombObj bomb)
    {
        hurtSide = SideOf(bomb.GetPosition());
        base.OnHit(bomb);
    }

    public override void AddBuff(UnitState caster, SkillObj? skill, BuffTemplate.Data buffModel)
    {
        base.AddBuff(caster, skill, buffModel);
        MessageCenter.Broadcast(MessageConst.PlayerAddBuff, [Id]);
    }

    public override void Pause()
    {
        base.Pause();
        // A lesson may pause the battle while he drops in. His body comes down all the same, and without its animations he would stand there as if he fell.
        if (isComingDown) base.Resume();
        StateMachine!.Pause();
    }

    public override void Resume()
    {
        base.Resume();
        StateMachine!.Resume();
    }

    public override void HandleSpineAnimEvent(Engine.Skeletons.TrackEntry trackEntry, string e)
    {
        base.HandleSpineAnimEvent(trackEntry, e);
        if (e == "walk_audio") PlayStep();
    }

    public override void OnRelease()
    {
        if (isReleased) return;
        MessageCenter.UnRegister(MessageConst.BattleAttackIntentAdd, OnBattleAttackIntentAdd);
        MessageCenter.UnRegister(MessageConst.DEBUG_BattleSurvivorCheckEnter, OnDebugSurvivorCheckEnter);
        MessageCenter.UnRegister(MessageConst.DEBUG_BattleSurvivorCheckExit, OnDebugSurvivorCheckExit);
        ReturnGatlingEffect();
        PickUpBody();
        base.OnRelease();
    }

    /// <summary>Teaches the hero what he brings along. The battle must know him by now: what he learns may ask for him, and changes his numbers.</summary>
    void LearnOwnThings()
    {
        unitLearn = new();
        unitLearn.Init(this);
        unitLearn.OnPlayerInited();
        if (BattleManager.data.DebugMap)
            foreach (int card in BattleManager.data.chapterConfig.DebugLearn) Learn(card, true);
        RestProp(1);
    }

    /// <summary>Shows the hero on the ladder as high as he is.</summary>
    void SetSpineClimb()
    {
        StopReload();
        int step = (int)(ShowClimb(LadderAnim) * 2);
        if (step != climbStep) PlayStep();
        climbStep = step;
    }

    int SideOf(Vector2 place) => place.X < GetPosition().X ? -1 : 1;

    /// <summary>Ends the sight of reloading: the hero needs his hands for something else. The gun gets ready all the same.</summary>
    void StopReload()
    {
        if (spineAnim?.Current(ReloadTrack)?.Animation != null) SetSpineEmpty(ReloadTrack, 0.1f);
    }

    void PlayStep()
    {
        wakAudiIndex = (wakAudiIndex + 1) % 4 + 1;
        AudioMgr.Instance.PlaySound3D(wakAudiIndex == 2 ? "walk2" : "walk4", GetPosition());
    }

    /// <summary>Makes an opponent bolder when a match goes on for long, unless he is about to flee.</summary>
    void OnBattleAttackIntentAdd(object[] args)
    {
        if (blackboard?.GetFloat("RunAwayHp") < HpRate) AttackIntent++;
    }

    void OnDebugSurvivorCheckEnter(object[] args)
    {
        foreach (SkillObj skill in skills) skill.Pause();
    }

    void OnDebugSurvivorCheckExit(object[] args)
    {
        foreach (SkillObj skill in skills) skill.Resume();
    }
}
