/*
 * Draws one weapon's cooldown every frame from its SkillObj, and reacts to two further events.
 * When the skill gets a new effect, Update looks for one that counts and binds a counter item to
 * the single counter object. When a SkillReduceCD message names this weapon, the cut is shown as
 * text with an animation. SetSkill must come before the first Update or message, since both read
 * the skill.
 */
using ConfigData;
using Engine.Animation;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>A learnt weapon with its cooldown, which flashes when it is cut.</summary>
public sealed class UIBattleSkillLearnItem : UIItemBase
{
    static readonly Dictionary<EQuality, string> BG_DIC = new()
    {
        [EQuality.Quality3] = "Assets/Bundles/Texture/UI/Battle/Main/ui_battle_skill_bg3.png",
        [EQuality.Quality4] = "Assets/Bundles/Texture/UI/Battle/Main/ui_battle_skill_bg4.png",
        [EQuality.Quality5] = "Assets/Bundles/Texture/UI/Battle/Main/ui_battle_skill_bg5.png",
        [EQuality.Quality6] = "Assets/Bundles/Texture/UI/Battle/Main/ui_battle_skill_bg6.png",
    };

    Animator animator = null!;
    [Child] UIImageItem imgBG = null!, imgIcon = null!, imgProgress = null!;
    [Child] Image imgFire = null!;
    [Child] Text txtReduce = null!;
    [Child("goEffect")] SceneObject counter = null!;
    SkillObj skill = null!;

    /// <summary>Counts for one of the weapon's cards; null until it has such a card.</summary>
    UIBattleSkillEffectItem? goEffect;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.SkillReduceCD] = OnReduceCD };

    public override void Awake()
    {
        animator = uiObj!.Get<Animator>()!;
        counter.SetActive(false);
    }

    public void SetSkill(SkillObj skill)
    {
        this.skill = skill;
        int id = skill.Data.SkillId;
        // A skill without a weapon row falls back to quality S, which has no entry in BG_DIC, so
        // ShowQuality hides both background and progress image.
        EQuality quality = Weapon.Get(id)?.Quality ?? EQuality.S;
        ShowQuality(imgBG, quality);
        ShowQuality(imgProgress, quality);
        imgIcon.SetImage(WeaponManager.GetWeaponIcon(id), false);
        txtReduce.Owner.SetActive(false);
        // The animator rests until OnReduceCD turns it on.
        animator.Enabled = false;
        // Sets the bars at once, so that no frame shows the template's fill.
        Update(0);
    }

    public override void Update(float dt)
    {
        // The fill is the part still to wait: 3 of 12 seconds left gives 0.25, and a firing weapon
        // gives 0.
        imgProgress.Comp.FillAmount = skill.isFire ? 0 : skill.cd / skill.CdMax;
        // The time that a hovering laser has spent.
        imgFire.FillAmount = skill is LaserSummonSkill { isFire: true, summoner.summonCharList: [LaserCharState laser, ..] }
            ? 1 - laser.LifeTime / laser.FullLifeTime
            : 0;
        // The hero has a new card for this weapon, and it may be one that counts.
        if (goEffect == null && skill.effectAdded)
        {
            // Clearing the flag keeps the list from being searched every frame when none of the
            // effects counts. A later card has to set it again for another search.
            skill.effectAdded = false;
            // An effect without a counter leaves the earlier find in place. If several count, the
            // last in the list wins, as they share one counter object.
            foreach (BaseEffect effect in skill.effectList) goEffect = ShowCounter(effect) ?? goEffect;
        }
        goEffect?.Update(dt);
    }

    /// <summary>Shows the background of a quality; none for one that has no picture.</summary>
    public static void ShowQuality(UIImageItem image, EQuality quality)
    {
        // Without a picture the image is hidden rather than left with the one of an earlier
        // quality.
        bool isKnown = BG_DIC.TryGetValue(quality, out string? background);
        image.SetActive(isKnown);
        if (isKnown) image.SetImage(background!, true);
    }

    /// <summary>Null for an effect that counts nothing.</summary>
    UIBattleSkillEffectItem? ShowCounter(BaseEffect effect) => effect switch
    {
        IceTriggerCountToFire ice => ShowCounter<UIBattleSkillIceFireShipEffectItem, IceTriggerCountToFire>(ice),
        RobotSummonToFillEnergy robot => ShowCounter<UIBattleSkillRobotEnergyEffectItem, RobotSummonToFillEnergy>(robot),
        CallThunderCloud thunder => ShowCounter<UIBattleSkillThunderCloudEffectItem, CallThunderCloud>(thunder),
        _ => null,
    };

    TItem ShowCounter<TItem, TEffect>(TEffect effect) where TItem : UIBattleSkillEffectItem<TEffect>, new() where TEffect : BaseEffect
    {
        // Binds to the object already in the cell instead of copying it, so the counter keeps its
        // place there.
        TItem item = BindItem<TItem>(counter);
        item.SetActive(true);
        item.SetEffect(effect);
        return item;
    }

    void OnReduceCD(object[] args)
    {
        // Every learnt weapon's item gets this message, so each picks out its own by id. The
        // arguments must be a boxed int and a boxed float in this order, or the casts throw.
        if ((int)args[0] != skill.Data.SkillId || (float)args[1] <= 0) return;
        txtReduce.Owner.SetActive(true);
        // At most two decimals, without trailing zeros: a cut of 1.5 seconds reads "-1.5".
        txtReduce.Content = string.Create(LocalizationManager.Numbers, $"-{(float)args[1]:0.##}");
        animator.Enabled = true;
        animator.Play("run");
    }
}
