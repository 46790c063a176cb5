using System.Text.Json;
using ConfigData;

namespace GamePlay.Battle;

/// <summary>A leap onto the hero, now and then several in a row.</summary>
[Skill("Boss7JumpSkill")]
public sealed class Boss7JumpSkill : SkillObj
{
    const string Anim = "skill";
    const string RingEffect = "Assets/Bundles/Prefabs/Effect/BossEffect/Boss7Effect1.prefab";
    const string SlamEffect = "Assets/Bundles/Prefabs/Effect/BossEffect/Boss7Effect2.prefab";

    static readonly JsonSerializerOptions json = new() { IncludeFields = true };

    ExtData[] extDatas = [];
    int bombId;

    /// <summary>The boss hangs over the hero, wherever that one goes.</summary>
    bool follow;

    /// <summary>Further leaps that have followed the first one at once.</summary>
    int count;

    protected override string Label => "Boss7 跳起砸落技能";

    public override void OnInit(UnitState owner, Skill.Data data)
    {
        base.OnInit(owner, data);
        follow = false;
        count = bombId = 0;
        List<ExtData> all = [];
        foreach (string text in Data.Param)
        {
            ParamData param = JsonSerializer.Deserialize<ParamData>(text, json);
            all.AddRange(param.extDatas ?? []);
            if (param.bombId > 0) bombId = param.bombId;
        }
        extDatas = [.. all.OrderBy(static one => one.hp)];
    }

    /// <summary>Keeps the boss over the hero. Called in every frame: in physics steps his ring would tremble under a hero who runs.</summary>
    public void Follow()
    {
        if (follow && !owner.dead) MoveToHero();
    }

    public override void OnEvent(string animName, string key)
    {
        base.OnEvent(animName, key);
        if (animName != Anim) return;
        switch (key)
        {
            case "move":
                MoveToHero();
                ShowWhereHeIs(false);
                break;
            case "Eff1":
                ShowEffect(RingEffect);
                break;
            case "follow" or "followEnd":
                follow = key == "follow";
                break;
        }
    }

    /// <summary>Lets the boss land.</summary>
    public override void OnAtkEvent()
    {
        base.OnAtkEvent();
        ShowEffect(SlamEffect);
        ShowWhereHeIs(true);
        battleManager.bombs.AddBomb(this, null, bombId, owner.GetPosition());
    }

    public override void OnSpineAnimComplete(string animName)
    {
        if (isFire && animName == Anim) OnTriggerEnd();
    }

    public override void OnTriggerEnd()
    {
        follow = rounding = false;
        base.OnTriggerEnd();
        if (LeapsAgain()) FinishCD();
    }

    bool LeapsAgain()
    {
        float rate = ((CharState)owner).HpRate;
        foreach (ExtData step in extDatas)
        {
            if (step.hp <= rate) continue;
            bool isAgain = count < step.maxNum && CommonUtils.CheckRatio(step.ratio);
            count = isAgain ? count + 1 : 0;
            return isAgain;
        }
        count = 0;
        return false;
    }

    /// <summary>Moves the boss to the hero, but not through a gate: there he would stand still.</summary>
    void MoveToHero()
    {
        if (battleManager.units.ActiveAreaIndex != owner.areaIndex) return;
        if (battleManager.units.GetPlayerChar() is { dead: false } hero) owner.SetPosition(LandingPlace(hero));
    }

    /// <summary>Where the boss lands: on the floor below a hero who climbs or falls, and never in the air.</summary>
    static Vector2 LandingPlace(PlayerCharState hero)
    {
        Vector2 place = hero.GetPosition();
        return (hero.IsClimbing || hero.IsFalling) && hero.GetFeetTile() is { tile: not null, pos: var cell }
            ? place with { Y = hero.roadDirTileMap.CenterOf(cell).Y + hero.roadDirTileMap.CellSize / 2 }
            : place;
    }

    /// <summary>Shows the boss's bar, unless he is out of sight: it would hang in the air, above the hero's own.</summary>
    void ShowWhereHeIs(bool isSeen)
    {
        owner.charObj!.SetShadowActive(isSeen);
        owner.hpBar?.Owner.SetActive(isSeen);
    }

    void ShowEffect(string path)
    {
        if (PoolManager.Get(path, EPoolType.Battle) is not { } effect) return;
        effect.SetParent(BattleRoot.GetLayer(EBattleLayer.GroundTrap));
        effect.Position = owner.GetPosition();
    }

    public struct ParamData
    {
        public ExtData[]? extDatas;
        public int bombId;
    }

    public struct ExtData
    {
        /// <summary>The share of the boss's health below which this holds.</summary>
        public float hp;

        /// <summary>The chance of another leap.</summary>
        public float ratio;

        /// <summary>The most leaps in a row.</summary>
        public float maxNum;
    }
}
