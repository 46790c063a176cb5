using ConfigData;
using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>An enemy: comes to the hero along the roads, breaks doors in his way, and strikes.</summary>
[Char("EnemyCharState")]
public partial class EnemyCharState : CharState
{
    /// <summary>Seconds for which the fight stands still when an elite falls.</summary>
    const float EliteHold = 0.06f;

    /// <summary>Seconds for which the fight stands still when a boss falls: long enough to see that he is dead.</summary>
    const float BossHold = 0.33f;

    /// <summary>A boss has come, and the player should meet him.</summary>
    public static event Action<EnemyCharState>? BossArrived;

    DangerManager danger = null!;
    DangerStage.Data dangerStage = null!;

    /// <summary>What the enemy's health is multiplied by: his wave's row may make those stronger who come later.</summary>
    float waveHp;
    MapRoom? room;

    /// <summary>The enemy's room is shut: he waits, and is as strong as enemies are when it opens.</summary>
    bool needRoomUnlock;

    public PlayerCharState? player;

    /// <summary>The row that has sent the enemy; helpers have that of who called them.</summary>
    public WaveTemplate.Data wave = null!;
    public SkillObj mainSkill = null!;

    /// <summary>The enemy is being born, or hides until the hero comes. Nobody aims at him.</summary>
    public bool bornAniming;
    public int enemyLv;
    public string runAnimName = "run1";

    /// <summary>What burns the dead away; null until it is loaded.</summary>
    public static Material? matDie { get; private set; }

    /// <summary>The light that has pushed the enemy out once: from then on he stops at its edge.</summary>
    public MapBlockAreaBlockEnemy? ShunnedLight { get; set; }

    /// <summary>The number of the enemy's wave, as it was when he came.</summary>
    public int WaveId { get; private set; }

    public override bool CanTriggerMapPoint => false;

    /// <summary>The hero has gone through a gate. Whoever stands still since then is safe from him, too.</summary>
    protected bool IsElsewhere => BattleManager.units.ActiveAreaIndex is >= 0 and var active && active != areaIndex;

    public override float RealSpeed => curVehicle?.config.EnemySpeed
        ?? wave.SpeedF * MathF.Max(0, Prop.Speed * (1 + Prop.SpeedDelta + danger.curStageConfig.Speed[(int)enemyType]));

    public static new void InitStatic() =>
        ResourceManager.Instance.LoadAssetAsync<Material>(Constants.ENEMY_DIE_DISSOLVE_MAT, static material => matDie = material);

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        // The base works out his hit points with these.
        danger = BattleManager.GetModule<PVEManager>()!.danger;
        characterData = data;
        wave = arg.wave!;
        SetDanger();
        base.Init(id, data, arg);
        if (isSummon) areaIndex = summoner!.owner.areaIndex;
        resource = new(chaProp);
        player = BattleManager.units.GetPlayerChar();
        InitStateMachine();
        mainSkill = skills[0];
        mainSkill.KeepTarget = mainSkill.NoOnTrigger = true;
        runAnimName = "run" + Dice.Play.Int(1, data.RunCount + 1);
        checkInterval = Dice.Play.Float(0.4f, 0.6f);
    }

    public override void ReCalcChaProp()
    {
        float hp = (1 + Prop.HpDelta) * Prop.Hp * (characterData.EnemyHpDelta * enemyLv) * (1 + dangerStage.Hp[(int)enemyType]);
        chaProp = new((int)MathF.Round((BattleManager.data.cDiffConfig?.MstHpMultiplier ?? 1) * (waveHp * hp)), Prop);
        if (curVehicle == null) return;
        curVehicle.RefreshMaxHp();
        TellHp();
    }

    public override void OnBorn(InitArg arg)
    {
        WaveId = wave.Wave;
        EEnemyLayer front = wave.Layer == EEnemyLayer.Random ? (EEnemyLayer)Dice.Play.Int((int)EEnemyLayer.C1, (int)EEnemyLayer.C3 + 1) : wave.Layer;
        prefab.SetLayer(front.ToString());
        layer = isBoss ? EBattleLayer.Enemy3 : isElite ? EBattleLayer.Enemy2 : EBattleLayer.Enemy1;
        base.OnBorn(arg);
        collider.AddExcludeLayers(Constants.LAYER_GROUP_COLLIDER_EXCLUDE_ENEMY);
        CharRigidbody2D.SetExcludeLayers(Constants.LAYER_GROUP_RIGIDBODY_EXCLUDE_ENEMY);
        StartBorn(arg);
        // Without a place to come to he has died already.
        if (dead) return;
        if (!isSummon && wave.BornType == EWaveBornType.Fixed) WaitForRoom();
        isInited = true;
    }

    public override void OnUpdate(float deltaTime)
    {
        if (!isInited) return;
        if (needRoomUnlock)
        {
            if (!room!.IsUnlock) return;
            DLog.LogFormat("{0}解锁了重新计算属性", name);
            SetDanger();
            RestProp(1);
            needRoomUnlock = false;
        }
        if (!controlState.canUseSkill) return;
        if (curState != EUnitState.Born) Decide(deltaTime);
        // On the way he may die, and be gone at once.
        for (int steps = BattleManager.StepsIn(deltaTime), i = 0; i < steps; i++) StateMachine?.Update(deltaTime / steps);
    }

    /// <summary>
    /// Steps the enemy. On his way into the map he uses no skills yet, but what is on him runs out, or he would hang frozen in the air for good.
    /// </summary>
    public override void OnFixedUpdate(float deltaTime)
    {
        if (curState != EUnitState.Born)
        {
            base.OnFixedUpdate(deltaTime);
            return;
        }
        if (!dead) StepBuffs(deltaTime);
        StepRepel();
    }

    public override void ModResource(ChaResource value, ResourceArgs args = default, bool vibrate = false)
    {
        base.ModResource(value, args, vibrate);
        TellHp();
    }

    public override void GetInVehicle(VehicleObj vehicle)
    {
        base.GetInVehicle(vehicle);
        TellHp();
    }

    public override bool IsAtkIgnore() => base.IsAtkIgnore() || IsElsewhere || needRoomUnlock || bornAniming || curState == EUnitState.Dead;

    public override void Pause()
    {
        base.Pause();
        StateMachine?.Pause();
    }

    public override void Resume()
    {
        base.Resume();
        StateMachine?.Resume();
    }

    public override void Kill()
    {
        BattleManager.data.KillEnemyDrop(this, player!);
        base.Kill();
        isInited = false;
        curState = EUnitState.Dead;
        StateMachine!.ChangeState<EnemyCharState_Die>();
        if (!isSummon) MessageCenter.Broadcast(MessageConst.BattleZombieDead, [this]);
        if (isElite) BattleManager.Hold(EliteHold);
        if (isBoss)
        {
            BattleManager.Hold(BossHold);
            // After the hold, or the burst would stand still, too.
            EnemyCharState_Die.ShowBossFall(this);
            CameraShake.Quake();
            MessageCenter.Broadcast(MessageConst.BossKilled, MessageCenter.NoArgs);
            BattleManager.mapObj.LadderUnlock();
        }
        TaskManager.Instance.DoneTaskType(ETaskType.KillEnemy, 1, true);
    }

    public override void OnRelease()
    {
        if (isReleased) return;
        StateMachine!.Stop();
        summoner?.OnRelease(this);
        base.OnRelease();
    }

    protected virtual void InitStateMachine()
    {
        StateMachine!.AddNode<EnemyCharState_Born>();
        StateMachine.AddNode<EnemyCharState_Idle>();
        StateMachine.AddNode<EnemyCharState_Move>();
        StateMachine.AddNode<EnemyCharState_Attack>();
        StateMachine.AddNode<EnemyCharState_Gate>();
        StateMachine.AddNode<EnemyCharState_Die>();
    }

    protected virtual void StartBorn(InitArg arg)
    {
        EnterBornState();
        if (arg.skipBorn) OnBornFinish();
    }

    protected virtual void EnterBornState() => StateMachine!.Run<EnemyCharState_Born>();

    /// <summary>Lets an enemy who has arrived walk the roads from now on.</summary>
    public virtual void OnBornFinish()
    {
        if (dead) return;
        bornAniming = false;
        charObj!.goRoot?.SetActive(true);
        charObj.waitBornCheck?.Owner.SetActive(false);
        charObj.SetShadowActive(!IsClimbing);
        collider.AddExcludeLayers(Constants.LAYER_GROUP_GROUND);
        StartIdle();
        StartFixCurState();
        if (!isBoss) return;
        CameraShake.Quake();
        BattleManager.mapObj.LadderLock();
        MessageCenter.Broadcast(MessageConst.BossBorned, [this]);
        BossArrived?.Invoke(this);
    }

    void TellHp()
    {
        if (isBoss) MessageCenter.Broadcast(MessageConst.BossHpChanged, MessageCenter.NoArgs);
    }

    void SetDanger()
    {
        enemyLv = danger.curEnemyLv;
        dangerStage = danger.curStageConfig;
        waveHp = wave.FixedHpDelta;
    }

    void WaitForRoom()
    {
        room = MapObj.GetRoom(collider!);
        string bornIds = string.Join(",", wave.BornIds);
        if (room == null) DLog.LogError($"刷怪[{wave.ID}]的刷怪类型是[固定位置] 出生位置[{bornIds}]不属于任何房间");
        needRoomUnlock = room is { IsUnlock: false };
        checkCd = checkInterval;
    }
}
