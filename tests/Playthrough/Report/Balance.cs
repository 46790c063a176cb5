using ConfigData;
using FrameWork;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Playthrough;

/// <summary>What a battle tells about its balance.</summary>
sealed class Balance
{
    IReadOnlyList<BattleLearn.Data>? known;

    /// <summary>The upgrades on offer, and among them those that change what a weapon does, not just how much.</summary>
    public int Upgrades { get; private set; }
    public int Talents { get; private set; }

    /// <summary>The hero's weapons, in the order in which he took them.</summary>
    public List<int> Weapons { get; } = [];

    /// <summary>The part of all damage that the pets dealt.</summary>
    public double PetShare { get; private set; }

    public void Look()
    {
        if (UIManager.Instance.GetOpenPanel<UIBattleLearnPanel>()?.Offer is { } offer && offer != known) Count(known = offer);
        if (BattleManager.Instance is { inBattle: true, units: { } units }) Weigh(units);
    }

    void Count(IReadOnlyList<BattleLearn.Data> offer)
    {
        Weapons.AddRange(Weapon.Keys.Where(id => !Weapons.Contains(id) && BattleManager.Instance.units.GetPlayerChar()?.GetSkillObj(id) != null));
        foreach (BattleLearn.Data card in offer)
        {
            if (card.LearnType != EBattleLearnType.Upgrade) continue;
            Upgrades++;
            if (IsTalent(card)) Talents++;
        }
    }

    static bool IsTalent(BattleLearn.Data card) =>
        card.EffectIds.Length > 0 || card.GemEffectLogic is nameof(MachineBulletToIce) or nameof(MachineBulletToFire) or nameof(MachineBulletToElectric);

    void Weigh(UnitManager units)
    {
        double pets = 0, all = 0;
        foreach (UnitState unit in units.units.Values)
        {
            if (unit is not (PlayerCharState or PetState)) continue;
            double damage = unit.data.damageRecordDic.Values.Sum();
            all += damage;
            if (unit is PetState) pets += damage;
        }
        if (all > 0) PetShare = Math.Round(pets / all, 3);
    }
}
