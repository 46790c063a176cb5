using ConfigData;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Engine.Templates;
using Engine.Tweens;
using Engine.UI;

namespace GamePlay.Battle;

/// <summary>Loot on the ground. It flies out of wherever it was, lies there until the hero comes, and goes where it belongs.</summary>
public partial class MapSearchDrop : BattleBehaviour, ISign
{
    public enum EAnimType
    {
        /// <summary>In a bow to a free place in the room.</summary>
        Fly,
        /// <summary>Straight down, thrown out of the bag.</summary>
        JustDown,
        /// <summary>Down to the hero's feet.</summary>
        ModTask,
    }

    /// <summary>How far it has come on its way to the hero who has taken it.</summary>
    enum EHoming { None, Hops, Flies, IsThere }

    const float CollectDelay = 0.5f;

    /// <summary>How far above the ground the middle of a thing lies, for each cell of its height in the bag.</summary>
    const float HalfHeight = 0.5f;

    /// <summary>
    /// The distance within which a hero takes a thing as he runs past. A player who stops takes whatever he touches, and opponents know to walk up
    /// to things.
    /// </summary>
    const float ReachInPassing = 0.9f;

    /// <summary>Seconds for which a thing says why the hero can't take it: by then he has read it, and has a fight to watch.</summary>
    const float HintSeconds = 3;

    /// <summary>Seconds for which the reason goes with a hero who runs on: it would blink while he steps to and fro there.</summary>
    const float ReadSeconds = 1;

    static readonly List<Collider> touched = [];

    readonly Action flyEnd, getItem, startHoming;

    // What lies around a thing, by the style of its row and its quality.
    public SceneObject[] style0Quality2List = [], style0Quality3List = [], style0Quality4List = [], style0Quality5List = [];
    public SceneObject[] style1Quality2List = [], style1Quality3List = [], style1Quality4List = [], style1Quality5List = [];

    public SpriteRenderer spriteDrop = null!;
    public SceneObject transDrop = null!;
    public Collider mCollider = null!;
    public Animator? anim;

    // Says why it can't be taken.
    public SceneObject goHint = null!;
    public Text txtHint = null!;

    [NotInTemplate] public int ItemId;

    int itemCount;
    BattleMoney.Data config = null!;
    UnitState? caster;

    /// <summary>Stands for the picture of a card or a rare mod.</summary>
    SceneObject? model;

    /// <summary>The thing is on its way; nobody can take it.</summary>
    protected bool isAnim;
    EHoming homing;

    /// <summary>The hero has to step off the thing once before he can take it.</summary>
    bool noPickUp;

    /// <summary>The hero could take the thing if there were room.</summary>
    bool isBagFull;

    /// <summary>What the hero is told; null for nothing.</summary>
    string? told;

    /// <summary>Seconds for which the hero has been told that.</summary>
    float hintTime;

    /// <summary>Seconds since the hero was here last.</summary>
    float awayTime;

    /// <summary>What the hero is told stands over his bars.</summary>
    public ESign Kind => ESign.Bar;
    public SceneObject Picture => goHint;
    public Vector4 Bounds => goHint.IsActive ? SpriteRenderer.BoundsOf(goHint) : default;

    public MapSearchDrop()
    {
        flyEnd = FlyEnd;
        getItem = GetItem;
        startHoming = () => homing = EHoming.Flies;
    }

    public void Init(Vector2 startPos, int itemId, int itemCount, UnitState? caster, EAnimType animType, (bool isGrouped, int index) groupInfo)
    {
        MapObj.Instance.AddBehaviour(this);
        ItemId = itemId == (int)EBattleMoneyId.SkillUpgradeExchange ? ExchangeSkillUpgrade(caster) : itemId;
        config = BattleMoney.Get(ItemId)!;
        (this.itemCount, this.caster, player) = (itemCount, caster, null);
        homing = EHoming.None;
        isBagFull = false;
        (told, hintTime) = (null, 0);
        isAnim = true;
        mCollider.Enabled = false;
        goHint.SetActive(false);
        ShowItem();
        ShowQuality(config.HideEffect ? EQuality.S : config.Quality);
        Owner.Position = startPos;
        Land(startPos, animType, groupInfo);
    }

    public override void OnUpdate(float deltaTime)
    {
        if (homing >= EHoming.Flies) FlyToPlayer(deltaTime);
        else if (!isAnim) CheckTouch(deltaTime);
    }

    /// <summary>The ship takes the hero while the fight stands still, and what he is told here would stay in the sky.</summary>
    public override void OnPause() => goHint.SetActive(false);

    /// <summary>Takes the loot off the map.</summary>
    public void Remove()
    {
        ReturnModel();
        mCollider.Enabled = false;
        isAnim = true;
        homing = EHoming.None;
        MapObj.Instance.RemoveBehaviour(this);
    }

    public override void OnRelease()
    {
        Tween.Kill(Owner);
        ReturnModel();
        EndBagFull();
        base.OnRelease();
    }

    void CheckTouch(float deltaTime)
    {
        Space.Overlap(mCollider, touched, Layers.Mask(Constants.LAYER_PLAYER_ROLE));
        if (touched.Count == 0) LetPickUp();
        string? reason = null;
        foreach (Collider collider in touched)
        {
            if (battleManager.units.collider2D2Unit.GetValueOrDefault(collider) is not PlayerCharState { dead: false } hero || !IsInReach(hero)) continue;
            string? own = Offer(hero);
            if (isAnim)
            {
                goHint.SetActive(false);
                return;
            }
            if (hero.isMainPlayer) reason = own;
        }
        Tell(reason, deltaTime);
    }

    /// <summary>Lets a hero take the thing. Gives the reason when he can't.</summary>
    string? Offer(PlayerCharState hero)
    {
        player = hero;
        if (isBagFull && hero.bagState.CheckCanPlace(config.Width, config.Height)) LetPickUp();
        if (!noPickUp)
        {
            if (config.Type == EBattleMoneyType.Recovery && hero.IsHpMax()) return "BattleHpMax";
            GetItem();
        }
        return isBagFull ? "BattleBagFull" : null;
    }

    /// <summary>Shows the player why he can't take it until he has read that, also when he runs on.</summary>
    void Tell(string? reason, float deltaTime)
    {
        awayTime = reason == null ? awayTime + deltaTime : 0;
        bool isGone = awayTime >= ReadSeconds || battleManager.units.GetPlayerChar() is not { dead: false };
        told = reason ?? (isGone ? null : told);
        // He is told one thing at a time, and nothing twice.
        MapSearchDrop? other = told == null ? null : MapObj.Instance.Drops.FirstOrDefault(drop => drop != this && drop is { goHint.IsOn: true });
        if (told == null) hintTime = 0;
        else if (other == null || other.told == told) hintTime += deltaTime;
        ShowHint(other == null && hintTime < HintSeconds ? told : null);
    }

    void LetPickUp()
    {
        EndBagFull();
        noPickUp = false;
    }

    bool IsInReach(PlayerCharState hero) =>
        hero is { isMainPlayer: true, IsStanding: true } || MathF.Abs(hero.GetPosition().X - Owner.Position.X) < ReachInPassing;

    /// <param name="key">What the hero is told; null when there is nothing more to say, or he has run on.</param>
    void ShowHint(string? key)
    {
        bool isNew = !goHint.IsOn;
        goHint.SetActive(key != null);
        if (key == null) return;
        goHint.Position = battleManager.units.GetPlayerChar()!.HintPlace;
        if (!isNew) return;
        Utils.SetLang(txtHint, key);
        battleManager.data.signs.Add(this);
    }

    void ShowItem()
    {
        transDrop.LocalScale = new(config.Scale);
        transDrop.LocalPosition = new(0, HalfHeight * Math.Max(config.Height, 1) * config.Scale);
        string? prefab = config.Type switch
        {
            EBattleMoneyType.AdvancedWeaponMods => Constants.DROP_ADVANCED_MOD_PREFAB,
            EBattleMoneyType.Skill => BattleLearnWeight.Get(ItemId)!.Prefab,
            _ => null,
        };
        spriteDrop.Enabled = prefab == null;
        transDrop.LocalAngle = prefab == null ? config.Rotate : 0;
        if (prefab != null)
        {
            model = PoolManager.Get(prefab, EPoolType.Battle);
            model?.SetParent(transDrop, false);
            model?.ResetPlace();
            if (config.Type == EBattleMoneyType.Skill) return;
        }
        int shown = ItemId;
        SpriteRenderer? picture = prefab == null ? spriteDrop : model?.Get<ReferenceCollector>()?.GetComp<SpriteRenderer>("Icon");
        ResourceManager.Instance.LoadAssetAsync<Sprite>(FestivalActivityManager.Instance.ProcessPicturePath(config.Icon!), icon =>
        {
            if (picture.Exists() && ItemId == shown) picture.Sprite = icon;
        });
    }

    void ShowQuality(EQuality quality)
    {
        bool isFirst = config.EffectStyle == 0;
        Show(style0Quality2List, isFirst && quality == EQuality.Quality2);
        Show(style0Quality3List, isFirst && quality == EQuality.Quality3);
        Show(style0Quality4List, isFirst && quality == EQuality.Quality4);
        Show(style0Quality5List, isFirst && quality == EQuality.Quality5);
        Show(style1Quality2List, !isFirst && quality == EQuality.Quality2);
        Show(style1Quality3List, !isFirst && quality == EQuality.Quality3);
        Show(style1Quality4List, !isFirst && quality == EQuality.Quality4);
        Show(style1Quality5List, !isFirst && quality == EQuality.Quality5);

        static void Show(SceneObject[] parts, bool isOn)
        {
            foreach (SceneObject part in parts) part.SetActive(isOn);
        }
    }

    void ReturnModel()
    {
        PoolManager.Release(model);
        model = null;
    }

    void EndBagFull()
    {
        if (isBagFull) MessageCenter.Broadcast(MessageConst.BagFullFinish, MessageCenter.NoArgs);
        isBagFull = false;
    }

    /// <summary>One of the three upgrades, by the weights that the player's shelter gives.</summary>
    static int ExchangeSkillUpgrade(UnitState? caster)
    {
        CommonProperty player = (caster?.unitNumerical ?? NumericalManager.Instance.unitNumerical).AllCommonProperty;
        List<WeightedItem<int>> upgrades = [];
        Add(EBattleMoneyId.SkillUpgrade2, player.MoneySkillWeight2);
        Add(EBattleMoneyId.SkillUpgrade3, player.MoneySkillWeight3);
        Add(EBattleMoneyId.SkillUpgrade4, player.MoneySkillWeight4);
        return upgrades.Count == 0 ? (int)EBattleMoneyId.SkillUpgrade2 : RandomUtils.WeightedRandom(upgrades);

        void Add(EBattleMoneyId id, int weight)
        {
            if (weight > 0) upgrades.Add(new((int)id, weight));
        }
    }
}
