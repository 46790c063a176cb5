/*
 * Fills a unit's record when BattleData adds it, before it enters unitsData. All units get the
 * reroll and revive limits, but only a PlayerCharState gets weapons: first the player's own, then,
 * if it is on another camp, extra ones and new levels.
 */
using ConfigData;

namespace GamePlay.Battle;

// What a unit brings into the battle.
public partial class UnitData
{
    public void Init(int id, Character.Data row, UnitState unit)
    {
        characterData = row;
        this.id = id;
        LearnRerollMax = Constants.LEARN_BASE_REROLL_MAX;
        if (PurchaseManager.Instance.CheckSupremeOpen() && BattleManager.Instance.battleType == EBattleType.PVE)
        {
            LearnRerollMax++;
            MoreRevive = Constants.REVIVE_NUM_BY_MONTH_CARD;
        }
        // Only heroes are offered cards.
        if (unit is not PlayerCharState) return;
        // Must run first: the opponent's extras and level range are worked out from the lists
        // filled here.
        TakePlayerWeapons();
        if (unit.camp != (int)Camp.Player) TakeOpponentWeapons(unit);
    }

    void TakePlayerWeapons()
    {
        WeaponManager weapons = WeaponManager.Instance;
        // Until now LevelDic is the static dictionary that records share, so it has to be replaced
        // before TryAdd writes to it.
        LevelDic = weapons.CopyWeaponLevel();
        foreach (int key in Weapon.Keys)
        {
            int weapon = Weapon.Get(key)!.WeaponId;
            if (!weapons.IsWeaponUnlock(weapon)) continue;
            UnlockWeapon.Add(weapon);
            LevelDic.TryAdd(weapon, weapons.GetWeaponLevel(weapon));
        }
    }

    /// <summary>A generated opponent has some weapons more than the player, at levels like his.</summary>
    void TakeOpponentWeapons(UnitState unit)
    {
        RankRobot.Data robot = RobotDataManager.Instance.Robots[unit.unitNumerical.rankIndex].Config!;
        int[] inOrder = [.. Weapon.Keys.Select(key => Weapon.Get(key)!).OrderBy(weapon => weapon.Unlock).Select(weapon => weapon.WeaponId)];
        // With the order 1, 2, 3, 4, weapons 1 and 3 unlocked and one to add, this takes 2. The
        // array fixes the choice before the loop changes UnlockWeapon.
        foreach (int weapon in inOrder.Except(UnlockWeapon).Take(robot.AdditionalWeaponNum).ToArray())
        {
            UnlockWeapon.Add(weapon);
            LevelDic.TryAdd(weapon, 1);
        }
        // Taken once, before levels change, so earlier rolls don't shift the range. Weapons just
        // added at level 1 pull the lowest down.
        int lowest = LevelDic.Values.Min(), highest = LevelDic.Values.Max();
        foreach (int weapon in UnlockWeapon)
            LevelDic[weapon] = CommonUtils.CheckRatio(robot.WeaponMaxLvRatio) ? highest : Dice.Play.Int(lowest, highest + 1);
    }
}
