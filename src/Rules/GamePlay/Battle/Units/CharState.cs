using ConfigData;
using Engine.Physics;
using Engine.Tweens;
using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A unit with a body: heroes, enemies, helpers, survivors.</summary>
public abstract partial class CharState : UnitState
{
    public const string SM_KEY_BORN_ID = "SM_KEY_BORN_ID";
    public const string SM_KEY_INIT_ARG = "SM_KEY_INIT_ARG";

    /// <summary>The share of health from which on a hero is warned.</summary>
    public const float DangerHpRate = 0.25f;

    const float Gravity = 2;

    /// <summary>The speed with which somebody goes his last steps when the battle is won.</summary>
    const float StepSpeed = 5;

    /// <summary>The collider's place when the character faces left, as its template has it.</summary>
    Vector2 originColliderOffset;

    public Character.Data characterData = null!;

    /// <summary>What the character is born with, with all upgrades.</summary>
    public CharacterProperty.Data baseProp = null!;

    /// <summary>What the character is doing. Null once he is released.</summary>
    public StateMachine? StateMachine;

    /// <summary>A hero, the player's or an opponent's.</summary>
    public bool IsMain;

    /// <summary>How eager an opponent of a match is to fight. Each kill makes him bolder.</summary>
    public int AttackIntent = 1;

    /// <summary>The direction in which the character is going; skills lead their shots by it.</summary>
    public Vector2 MoveDir;

    /// <summary>The properties of somebody who isn't born yet.</summary>
    static readonly CharacterProperty.Data nothing = new();

    /// <summary><see cref="baseProp"/> with all buffs.</summary>
    public CharacterProperty.Data Prop = nothing;
    public int skillSuit, skinSuit;

    public override ECharType CharType => characterData.Type;
    public EEnemyType enemyType => characterData.EnemyType;
    public bool isBoss => enemyType == EEnemyType.Boss;
    public bool isElite => enemyType == EEnemyType.Elite;

    /// <summary>No road carries the character: he hovers, and no floor stops him.</summary>
    public virtual bool IsFlying => false;

    public override float Radius => charObj!.radius * GetScale();
    public override Vector2 Offset => charObj!.offset * GetScale();

    /// <summary>From 0 to 1. Whoever has only just come and has no health yet is well.</summary>
    public float HpRate => chaProp.hp > 0 ? (float)resource.hp / chaProp.hp : 1;

    public bool IsInDanger => !dead && HpRate <= DangerHpRate;
    public SpineInternalSkinSwapper? swapper => charObj?.swapper;
    public Body CharRigidbody2D => charObj!.charRigidbody2D!;

    public virtual bool HasGravity
    {
        get => CharRigidbody2D.GravityScale > 0;
        set => CharRigidbody2D.GravityScale = value ? Gravity : 0;
    }

    /// <summary>Units a second.</summary>
    public virtual float RealSpeed => curVehicle?.config.PlayerSpeed ??
        Math.Clamp(Prop.Speed * (Prop.SpeedDelta + 1 + unitNumerical.SpeedDelta), 0, characterData.MaxSpeed) * (unitNumerical.RobotProperty?.SpeedDelta ?? 1);

    protected string Param => characterData.Param ?? "";

    /// <summary>Brings the character to life as a new one, whatever its pooled object was before.</summary>
    public virtual void Init(int id, Character.Data data, InitArg arg)
    {
        Init();
        summoner = arg.summoner;
        isSummon = summoner != null;
        BattleManager.propertyManager.InitPlayer(id, data.Id);
        isInited = false;
        characterData = data;
        SetId(id);
        race = data.Race;
        areaIndex = arg.areaIndex;
        StateMachine = new(this);
        StateMachine.SetBlackboardValue(SM_KEY_BORN_ID, arg.bornId);
        StateMachine.SetBlackboardValue(SM_KEY_INIT_ARG, arg);
        baseProp = BattleManager.propertyManager.GetCharacterProp(Id)!;

        charObj = prefab.Get<CharObj>()!;
        charObj.Reset(this);
        transAnimator = charObj.transAnimator;
        collider = charObj.GetCollider();
        originColliderOffset = charObj.OriginColliderOffset;
        hpBar = charObj.hpBar;
        hpBar?.Refresh(this, true);
        goShield = refCollector?.GetObj<SceneObject>("Shield");
        goShield?.SetActive(false);
        if (data.HasSkin) DressSkin();
        spineAnim = charObj.spineAnim;
        animator = charObj.animator;
        blinkEffect = charObj.blinkEffect;
        freezeEffect = charObj.freezeEffect;
        // The body comes as the last one left it, perhaps held by a pause.
        RefreshAnimSpeed();
        Listen();
        roadDirTileMap = BattleManager.mapObj.roadDirTileMap;

        foreach (int key in baseProp.Skills) LearnSkill(key);
        for (int i = 0; i < skills.Count; i++)
        {
            SkillObj skill = skills[i];
            foreach (int buff in skill.Data.SelfBuffIds)
            {
                DLog.LogFormat("添加初始化buff {0}", buff);
                AddBuff(this, skill, BuffTemplate.Get(buff)!);
            }
        }
        ReCalcProperty();
        collider.SetExcludeLayers(Constants.LAYER_GROUP_COLLIDER_EXCLUDE_CHAR);
        prefab.Name = $"{data.Id}_{id}";
    }

    /// <summary>Works out <see cref="UnitState.chaProp"/> from <see cref="Prop"/>.</summary>
    public abstract void ReCalcChaProp();

    /// <summary>Lets the character begin anew with a share of his hit points and without a shield.</summary>
    public void RestProp(float hpRate)
    {
        ReCalcProperty();
        resource = new((int)MathF.Round(chaProp.hp * hpRate), 0);
        hpBar?.Refresh(this, true);
    }

    /// <summary>Works out the stats of a character who has been upgraded. He has the health that it brings at once, not only room for healing.</summary>
    public void ReCalcBaseProperty()
    {
        int before = chaProp.hp;
        baseProp = BattleManager.propertyManager.GetCharacterProp(Id)!;
        ReCalcProperty();
        // A character without health is only about to begin, and will have all of it.
        if (!isInited || dead || resource.hp < 1 || chaProp.hp <= before) return;
        resource += new ChaResource(chaProp.hp - before, 0);
        hpBar?.Refresh(this);
        for (int i = 0; i < skills.Count; i++) skills[i].OnOwnerHpChanged();
    }

    public override void ReCalcProperty()
    {
        // Adding changes the left side, which must be nobody else's: the product is a new row.
        CharacterProperty.Data? sum = null;
        foreach (BuffObj buff in buffs.Values)
        {
            if (buff is not { stack: > 0, prop: { } prop }) continue;
            CharacterProperty.Data more = prop * buff.stack;
            sum = sum == null ? more : sum + more;
        }
        Prop = sum == null ? baseProp : sum + baseProp;
        if (race == ERace.Player && !isSummon && CharType is not (ECharType.Survivor or ECharType.Pet))
            unitNumerical.Calc(Prop, unitNumerical.AllCommonProperty, EquipManager.Instance.GetAllPartAtk(), WeaponManager.Instance.GetWeaponLevels());
        int most = chaProp.hp;
        ReCalcChaProp();
        if (isInited && chaProp.hp != most) hpBar?.Refresh(this);
    }

    /// <summary>
    /// Makes another character of him where he stands: with its body, stats and skills, and none of what he has learnt. He keeps his
    /// id, his hit points, what he is doing and who called him.
    /// </summary>
    public virtual void ChangeCharId(int charId)
    {
        Character.Data row = Character.Get(charId)!;
        SceneObject old = prefab, body = PoolManager.Get(row.Prefab!, EPoolType.Battle)!;
        body.SetParent(BattleRoot.GetLayer(layer), false);
        (body.Position, body.LocalAngle, body.LocalScale) = (old.Position, old.LocalAngle, old.LocalScale);
        (ChaResource had, StateMachine? states) = (resource, StateMachine);

        StopRepel();
        Unlisten();
        // A skill of his may be at work right now: it comes to its end without him.
        Clear(true);
        skills.Clear();
        RemoveAllBuff();
        if (collider != null) BattleManager.units.collider2D2Unit.Remove(collider);
        ReleaseBody();
        prefab = body;
        Init(Id, row, new() { summoner = summoner, areaIndex = areaIndex });
        BattleManager.units.collider2D2Unit[collider!] = this;
        (resource, StateMachine) = (had, states);
    }

    public override void OnUpdate(float deltaTime)
    {
        base.OnUpdate(deltaTime);
        blackboard?.Set("_Hp", HpRate);
        blackboard?.Set("AttackIntent", AttackIntent);
    }

    public override void OnFixedUpdate(float deltaTime)
    {
        base.OnFixedUpdate(deltaTime);
        StepRepel();
    }

    /// <summary>Lets the character leave off, and stand where he is.</summary>
    public virtual void StartIdle() { }

    /// <summary>Lets the character stand and breathe until the ship is there: the battle is won, and all else stands still.</summary>
    public virtual void TakeBreath()
    {
        Resume();
        StartIdle();
    }

    /// <summary>Lets the character go a few steps more in a battle that stands still, and look at somebody then.</summary>
    public void StepTo(Vector2 place, Vector2 friend)
    {
        string rest = spineAnim!.Current(0)!.AnimationName;
        SetSpineAnim(0, "run", true);
        TurnTo(place);
        float seconds = Vector2.Distance(GetPosition(), place) / StepSpeed;
        Tween.Move(prefab, place, seconds).Ease(Engine.Animation.Ease.Linear).OnComplete(() =>
        {
            SetSpineAnim(0, rest, true);
            TurnTo(friend);
        });
    }

    public override void OnBeKilled(UnitState unit)
    {
        base.OnBeKilled(unit);
        AttackIntent++;
    }

    public virtual void OnBorn(InitArg arg)
    {
        curState = EUnitState.Born;
        prefab.SetParent(BattleRoot.GetLayer(layer));
    }

    /// <summary>Tells a helper which of how many it is.</summary>
    public virtual void SetSummonIndex(int index, int allCount) { }

    public override void AddBuff(UnitState caster, SkillObj? skill, BuffTemplate.Data buffModel)
    {
        float limit = ExcelUtils.GetCharacterBuffMaxTime(characterData, buffModel.BId), time = GetBuffExitTimes(buffModel.BId);
        if (time < limit) base.AddBuff(caster, skill, buffModel);
        else DLog.LogFormat("{0}受到的buff时间达到上限了,buffId:{1},已经存在时间:{2},最大时间:{3}", caster.GetName(), buffModel.BId, time, limit);
    }

    /// <summary>By which share a type of buff lasts longer, or below 0 shorter, on this character.</summary>
    public virtual float GetBuffReduce(int buffId)
    {
        int place = Array.IndexOf(characterData.BuffId, buffId);
        return place < 0 ? 0 : characterData.BuffIdTimeReduce[place];
    }

    public override bool IsAtkIgnore() => characterData.AtkIgnored;

    public override void SetFaceSide(EFaceSide faceSide)
    {
        base.SetFaceSide(faceSide);
        PlaceCollider();
        charObj!.SetFaceSide(this.faceSide);
    }

    void PlaceCollider()
    {
        if (collider != null) collider.Offset = faceSide == EFaceSide.Right ? originColliderOffset * new Vector2(-1, 1) : originColliderOffset;
    }

    /// <summary>The middle of the body.</summary>
    public Vector2 GetFixedPosition() => GetPosition() + Offset;

    public override void SetName() => name = $"{characterData.Name}({Id})";

    public override string GetName() => name;

    public override void Kill()
    {
        base.Kill();
        StopRepel();
        hpBar?.Refresh(this);
        Tween.Kill(prefab);
        DLog.LogFormat("{0}-死了", name);
    }

    public override void OnRelease()
    {
        if (isReleased) return;
        StopRepel();
        Unlisten();
        base.OnRelease();
        isInited = false;
        StateMachine = null;
    }

    void Listen()
    {
        if (spineAnim != null)
        {
            spineAnim.Event += HandleSpineAnimEvent;
            spineAnim.Completed += HandleSpineAnimComplete;
        }
        if (animator != null) charObj!.onAnimEvent += HandleAnimatorEvent;
    }

    void Unlisten()
    {
        if (spineAnim != null)
        {
            spineAnim.Event -= HandleSpineAnimEvent;
            spineAnim.Completed -= HandleSpineAnimComplete;
        }
        if (charObj != null) charObj.onAnimEvent -= HandleAnimatorEvent;
    }

    void DressSkin()
    {
        AccountManager account = AccountManager.Instance;
        bool isOwn = camp == (int)Camp.Player;
        if (isOwn) (skinSuit, skillSuit) = (account.SkinDressed, account.SkillDressed);
        // Nobody meets his double.
        else skinSuit = skillSuit = DrawSuit(unitNumerical.RobotProperty!.SkinWeight.Where(pair => pair.x != account.SkinDressed));
        if (skinSuit < 1) return;
        charObj!.Dress(skinSuit, account.GetWeaponSkinId(EWeaponType.MACHINE_GUN), isOwn && account.IsHalloweenSkinUsed(skinSuit));
    }

    static int DrawSuit(IEnumerable<Int2> weights) => RandomUtils.WeightedRandom([.. weights.Select(pair => new WeightedItem<int>(pair.x, pair.y))]);

    /// <summary>What a character is born with.</summary>
    public sealed class InitArg
    {
        public bool hasBornPos;

        /// <summary>The place where the character appears, if it doesn't come from a spawn point.</summary>
        public Vector2 bornPos;

        /// <summary>The id of the character's spawn point.</summary>
        public int bornId;
        public WaveTemplate.Data? wave;

        /// <summary>The character is there at once: nobody sees how it comes.</summary>
        public bool skipBorn;
        public int camp;
        public SummonerState? summoner;
        public UnitNumerical? numerical;
        public string playerName = "";
        public int areaIndex;

        /// <summary>The character hides until the hero comes near.</summary>
        public bool bornNearPlayer;
        public int petId;
        public int petIndex;
    }
}
