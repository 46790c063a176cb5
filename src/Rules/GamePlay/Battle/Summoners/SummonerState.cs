using ConfigData;

namespace GamePlay.Battle;

/// <summary>Calls units into the battle while its skill fires, and passes on to them what its owner learns.</summary>
public partial class SummonerState
{
    static BattleManager battleManager = null!;

    readonly Dictionary<int, List<EffectParam.Data>> skillEffectDic = [];
    readonly List<int> learnIdList = [];

    public Summoner.Data data = null!;
    public UnitState owner = null!;

    /// <summary>Where a chain of summons begins.</summary>
    public UnitState rootOwner = null!;
    public SkillObj skill = null!;

    /// <summary>Seconds gathered for the next one.</summary>
    public float Interval;

    /// <summary>Units called, less all that have gone. Those of <see cref="ForceSummon"/> count only when they go: it may be below 0.</summary>
    public int SummonNum;

    /// <summary>Units called in this round.</summary>
    public int RoundSummonNum;

    /// <summary>Units beyond the usual that this round may call, in place of those that have gone.</summary>
    public int RoundMoreMax;

    /// <summary>Units of this round that have gone.</summary>
    public int RoundReleaseNum;

    /// <summary>There are as many as there can be.</summary>
    public bool IsRoundMax;
    public readonly List<UnitState> summonCharList = [];

    /// <summary>Holds the calls; time goes on.</summary>
    public bool StopSummon;

    /// <summary>Time runs for the next call: a round has begun, and its limit isn't reached.</summary>
    public bool allowSummon;

    public bool IsCdFinish => Interval >= data.Interval;

    /// <summary>A round that begins anew counts from 0, but those of the last one may still be there.</summary>
    bool HasRoom => RoundSummonNum < data.Max + RoundMoreMax
        && (data.SummonType is not (ESummonType.MaxLimit or ESummonType.ReleaseAll) || SummonNum < data.Max);

    public static void InitStatic() => battleManager = BattleManager.Instance;

    public void Init(Summoner.Data data, UnitState owner, SkillObj skill)
    {
        (this.data, this.owner, this.skill) = (data, owner, skill);
        rootOwner = owner.GetSummonerRootOwner();
        owner.AddSkillSummoner(this);
        Interval = data.Interval;
        allowSummon = false;
        RoundMoreMax = RoundReleaseNum = SummonNum = RoundSummonNum = 0;
    }

    public virtual void OnUpdate(float dt) { }

    public virtual void OnFixedUpdate(float dt)
    {
        if (!allowSummon) return;
        Interval += dt;
        if (Interval < data.Interval || StopSummon) return;
        Interval -= data.Interval;
        TrySummon();
    }

    /// <summary>Begins a round of the skill: the first unit comes with the next step.</summary>
    public void OnRoundSummon()
    {
        RoundSummonNum = 0;
        // Units of a round that was cut short may still be there. When they go, this round isn't over.
        RoundReleaseNum = -summonCharList.Count;
        IsRoundMax = false;
        allowSummon = true;
        Interval = data.Interval;
    }

    public virtual void TrySummon()
    {
        DLog.LogFormat("召唤 summonerId[{0}]", data.SummonerId);
        bool isAny = false;
        foreach (int charId in GetCharIdList())
        {
            DLog.LogFormat("召唤 charId[{0}] num[{1}]", charId, data.Num);
            for (int i = 0; i < data.Num && HasRoom; i++)
            {
                SummonNum++;
                RoundSummonNum++;
                SummonChar(Character.Get(charId)!, i);
                isAny = true;
            }
        }
        if (isAny) PlaySummonSound();
        int called = data.SummonType == ESummonType.MaxLimit ? SummonNum : RoundSummonNum;
        if (data.SummonType == ESummonType.None || called < data.Max) return;
        allowSummon = false;
        if (data.SummonType == ESummonType.KeepSummon) skill.RoundEnd();
        else IsRoundMax = true;
    }

    /// <summary>Calls at once, beside all counting.</summary>
    public void ForceSummon(CharState.InitArg charArg)
    {
        bool isAny = false;
        foreach (int charId in GetCharIdList())
        {
            for (int i = 0; i < data.Num; i++)
            {
                SummonChar(Character.Get(charId)!, i, charArg);
                isAny = true;
            }
        }
        if (isAny) PlaySummonSound();
    }

    /// <summary>Called when one of the summoner's units has died.</summary>
    public void OnDeadEvent(UnitState summonChar) => skill.OnSummonDeadEvent(summonChar);

    /// <summary>Called when one of the summoner's units leaves the battle.</summary>
    public virtual void OnRelease(UnitState summonChar)
    {
        DLog.Log("召唤物被回收");
        skill.OnSummonPreRelease(summonChar);
        SummonNum--;
        RoundReleaseNum++;
        summonCharList.Remove(summonChar);
        if (data.SummonType == ESummonType.MaxLimit)
        {
            RoundMoreMax++;
            GoOn();
        }
        else if (data.SummonType == ESummonType.ReleaseAll && IsRoundMax && RoundReleaseNum >= RoundSummonNum)
        {
            Interval = RoundReleaseNum = RoundSummonNum = 0;
            IsRoundMax = false;
            skill.RoundEnd();
        }
    }

    /// <summary>Calls further units if a card has made room for them.</summary>
    public void OnUpgrade()
    {
        if (data.SummonType == ESummonType.MaxLimit && SummonNum < data.Max) GoOn();
    }

    /// <summary>After the limit was reached, calls the next one a whole interval from now.</summary>
    void GoOn()
    {
        if (!IsRoundMax) return;
        Interval = 0;
        IsRoundMax = false;
        allowSummon = true;
    }

    List<int> GetCharIdList()
    {
        List<int> ids = [.. data.CharIds];
        foreach (int removed in data.RemoveIds) ids.Remove(removed);
        return ids;
    }

    void SummonChar(Character.Data charData, int index, CharState.InitArg? charArg = null)
    {
        charArg ??= new();
        if (owner.race == ERace.Enemy)
        {
            charArg.wave = (owner as EnemyCharState)?.wave;
            charArg.hasBornPos = charArg.skipBorn = true;
            charArg.bornPos = owner.GetPosition();
        }
        charArg.camp = owner.camp;
        charArg.numerical = owner.unitNumerical;
        charArg.summoner = this;
        if (battleManager.units.AddChar(charData, charArg) is not { } unit) return;
        unit.GetChar()?.SetSummonIndex(index, data.Max);
        summonCharList.Add(unit);
        skill.OnSummonChar(unit);
        Teach(unit);
        unit.GetChar()?.RestProp(1);
    }

    void PlaySummonSound()
    {
        if (!string.IsNullOrEmpty(data.SummonSound)) AudioMgr.Instance.PlaySound3D(data.SummonSound, owner.GetPosition());
    }
}
