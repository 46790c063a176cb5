using System.Globalization;
using System.Text;
using ConfigData;
using GamePlay.Battle;

namespace GamePlay.Manager;

/// <summary>The player's numbers, kept up to date with his gems, rooms, suits, parts and weapons. Nothing of it is saved.</summary>
public sealed class NumericalManager : SingletonObject<NumericalManager>
{
    const int HeroId = 1001;

    public static readonly List<ESeriesType> AllSeries = [ESeriesType.PHY, ESeriesType.FIR, ESeriesType.ICE, ESeriesType.TOX, ESeriesType.ELE, ESeriesType.NRG];

    public static readonly List<EWeaponType> AllWeaponType = [.. Enum.GetValues<EWeaponType>().Where(static type => type > EWeaponType.NONE)];

    /// <summary>The messages that tell of a change in what the numbers are made of.</summary>
    static readonly int[] Sources =
    [
        MessageConst.UIShelterUpgradeFinish, MessageConst.UIStonDataChange, MessageConst.EquipPartNumericalChanged, MessageConst.WeaponLevelUp,
        MessageConst.OnSkinStarChange, MessageConst.UnlockSkin, MessageConst.DressEquipDataChange, MessageConst.EquipDataChange,
    ];

    /// <summary>The player's attack outside of battles, as he reads it.</summary>
    int knownAtk;

    bool hasChangedInBattle;

    /// <summary>The player has changed his attack: the old number, and the new one.</summary>
    public static event Action<int, int>? AtkChanged;

    /// <summary>All bonuses together.</summary>
    public CommonProperty AllCommonProperty { get; private set; } = new();

    /// <summary>One object for the lobby, the hero and his pets: a running battle changes its values.</summary>
    public UnitNumerical unitNumerical { get; } = new();

    public float Atk => unitNumerical.Atk;
    public float Hp => unitNumerical.Hp;
    public float Speed => unitNumerical.Speed;
    public float SpeedDelta => unitNumerical.SpeedDelta;
    public float CritRatio => unitNumerical.CritRatio;
    public float Crit => unitNumerical.Crit;
    public Dictionary<ESeriesType, float> SeriesAtk => unitNumerical.SeriesAtk;
    public Dictionary<EWeaponType, float> WeaponBulletDmg => unitNumerical.WeaponBulletDmg;
    public Dictionary<EWeaponType, float> WeaponBombDmg => unitNumerical.WeaponBombDmg;
    public Dictionary<EWeaponType, float> WeaponTrapDmg => unitNumerical.WeaponTrapDmg;
    public Dictionary<ESeriesType, float> SeriesCritRatio => unitNumerical.SeriesCritRatio;
    public Dictionary<ESeriesType, float> SeriesCrit => unitNumerical.SeriesCrit;
    public Dictionary<EWeaponType, float> WeaponCritRatio => unitNumerical.WeaponCritRatio;
    public Dictionary<EWeaponType, float> WeaponCrit => unitNumerical.WeaponCrit;

    public Dictionary<ESeriesType, string> GetSeriesName => new()
    {
        [ESeriesType.PHY] = "物理系", [ESeriesType.FIR] = "火系", [ESeriesType.ICE] = "冰系",
        [ESeriesType.TOX] = "毒系", [ESeriesType.ELE] = "电系", [ESeriesType.NRG] = "能量系",
    };

    /// <summary>Runs again after a logout, which leaves this object alive.</summary>
    public void Init()
    {
        ReCalcSilently();
        StopListening();
        foreach (int source in Sources) MessageCenter.Register(source, ReCalc);
    }

    /// <summary>Takes the bonuses together anew and says how the player's attack has changed: after a battle, which has its own numbers.</summary>
    public void ReCalc(object[] args)
    {
        if (BattleManager.Instance is { inBattle: true })
        {
            hasChangedInBattle = true;
            return;
        }
        int old = knownAtk;
        Calc();
        if (old != 0 && old != knownAtk) AtkChanged?.Invoke(old, knownAtk);
        MessageCenter.Announce(MessageConst.UIAtkChange, Atk);
    }

    /// <summary>Works the numbers out anew after a battle, whose buffs and stones have changed them.</summary>
    public void ForgetBattle()
    {
        if (hasChangedInBattle) ReCalc(MessageCenter.NoArgs);
        else ReCalcSilently();
        hasChangedInBattle = false;
    }

    /// <summary>For changes that aren't the player's doing.</summary>
    public void ReCalcSilently()
    {
        Calc();
        MessageCenter.Announce(MessageConst.UIAtkChange, Atk);
    }

    /// <summary>Everything as text, for the developers' panel.</summary>
    public string ShowDetail()
    {
        StringBuilder text = new();
        Add("角色攻击力:{0:F1}\n", Atk);
        Add("角色血量:{0:F1}\n", Hp);
        Add("角色移速:{0:F1}\n", Speed);
        Add("角色暴击率:{0:P1}\n", CritRatio);
        Add("角色暴击伤害:{0:P1}\n\n", Crit);
        Dictionary<ESeriesType, string> names = GetSeriesName;
        foreach (ESeriesType series in AllSeries)
        {
            Add("{0}攻击力:{1:F1}\n", names[series], SeriesAtk[series]);
            Add("{0}暴击率:{1:P1}\n", names[series], SeriesCritRatio[series]);
            Add("{0}暴击伤害:{1:P1}\n\n", names[series], SeriesCrit[series]);
        }
        text.Append('\n');
        foreach (EWeaponType type in AllWeaponType)
        {
            string? name = Weapon.Get((int)type)?.Name;
            Add("{0}暴击率:{1:P1}\n", name, WeaponCritRatio[type]);
            Add("{0}暴击伤害:{1:P1}\n", name, WeaponCrit[type]);
            Add("{0}子弹伤害:{1:F1}\n", name, WeaponBulletDmg[type]);
            Add("{0}爆炸伤害:{1:F1}\n", name, WeaponBombDmg[type]);
            Add("{0}陷阱伤害:{1:F1}\n\n", name, WeaponTrapDmg[type]);
        }
        return text.ToString();

        void Add(string format, params object?[] values) => text.AppendFormat(CultureInfo.CurrentCulture, format, values);
    }

    public override void Destroy()
    {
        base.Destroy();
        StopListening();
    }

    void Calc()
    {
        CommonProperty rooms = ShelterManager.Instance.GetAllShelterProperty();
        AllCommonProperty = StoneManager.Instance.GetAllStoneProperty() + rooms + AccountManager.Instance.GetAllSkinProperty();
        CharacterProperty.Data hero = CharacterProperty.Get(Character.Get(HeroId)!.BaseProperty[0])!;
        unitNumerical.Calc(hero, AllCommonProperty, EquipManager.Instance.GetAllPartAtk(), WeaponManager.Instance.GetWeaponLevels());
        knownAtk = Rounded(Atk);
    }

    void StopListening()
    {
        foreach (int source in Sources) MessageCenter.UnRegister(source, ReCalc);
    }

    static int Rounded(float value) => (int)MathF.Round(value);
}
