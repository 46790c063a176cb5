using ConfigData;

namespace Game.Tests.Managers;

public sealed class GearTests : IDisposable
{
    const int Gold = 2;

    readonly Session session = new();
    readonly MoneyManager money = MoneyManager.Instance;

    public void Dispose() => session.Dispose();

    [Fact]
    public void Quick_levelling_raises_the_lowest_part_until_the_money_is_gone()
    {
        EquipManager parts = EquipManager.Instance;
        int top = PartLevel.Keys.Max(static id => PartLevel.Get(id)!.Lv);
        foreach (EEquipPart part in EquipManager.PartList) parts.equipPartLvs[part] = top;
        (parts.equipPartLvs[EEquipPart.Helmet], parts.equipPartLvs[EEquipPart.Belt], parts.equipPartLvs[EEquipPart.HandGuard]) = (3, 2, 2);
        PartLevel.Data[] next =
        [
            parts.GetPartLevelData(EEquipPart.Belt, 3)!, parts.GetPartLevelData(EEquipPart.HandGuard, 3)!,
            parts.GetPartLevelData(EEquipPart.Helmet, 4)!, parts.GetPartLevelData(EEquipPart.Belt, 4)!, parts.GetPartLevelData(EEquipPart.HandGuard, 4)!,
        ];
        List<object> raised = [];
        int recounts = 0;
        MessageCenter.Register(MessageConst.UIEquipPartLvUp, args => raised.Add(args[0]));
        MessageCenter.Register(MessageConst.EquipPartNumericalChanged, _ => recounts++);

        parts.QuickLvUp();
        Assert.Empty(raised);
        money.AddMoney(Gold, next.Sum(static row => row.CostNums[0]) + 100, ItemTransactionPlacement.gm);
        Assert.Equal(next.Sum(static row => row.CostNums[0]), Assert.Single(parts.GetQuickLvUpCost()).num);
        parts.QuickLvUp();
        Assert.Equal(next.Select(static row => (object)row.Part), raised);
        Assert.Equal((100, 1), (money.GetMoneyNum(Gold), recounts));
        Assert.Equal(next[2..].Sum(static row => row.Atk) + 3 * parts.GetPartLevelData(EEquipPart.Shoes, top)!.Atk, parts.GetAllPartAtk());

        parts.PartLvUp(EEquipPart.Helmet, true);
        parts.PartLvUp(EEquipPart.Shoes, true);
        Assert.Equal((4, top, 100), (parts.GetPartLv(EEquipPart.Helmet), parts.GetPartLv(EEquipPart.Shoes), money.GetMoneyNum(Gold)));
        Assert.Empty(parts.GetEquipPartLvUpCost(EEquipPart.Shoes));
    }

    [Fact]
    public void A_weapon_pays_for_its_next_level_with_pieces_and_gold()
    {
        WeaponManager weapons = WeaponManager.Instance;
        WeaponLevel.Data first = WeaponLevel.Get((100, 1))!, second = WeaponLevel.Get((100, 2))!;
        float damage = NumericalManager.Instance.WeaponBulletDmg[EWeaponType.MACHINE_GUN];
        int levels = weapons.GetWeaponAllLevel(false);
        money.AddMoney(first.Cost2.x, first.Cost2.y + 50, ItemTransactionPlacement.gm);
        Assert.False(weapons.IsWeaponRed());
        money.AddMoney(first.Cost1.x, first.Cost1.y, ItemTransactionPlacement.gm);
        Assert.True(weapons.IsWeaponRed());
        weapons.WeaponLevelUp(100);
        Assert.Equal((2, 50, 0), (weapons.GetWeaponLevel(100), money.GetMoneyNum(first.Cost2.x), money.GetMoneyNum(first.Cost1.x)));
        Assert.Equal(damage * second.AtkDelta / first.AtkDelta, NumericalManager.Instance.WeaponBulletDmg[EWeaponType.MACHINE_GUN], 0.01f);
        Assert.Equal((levels + 1, 1), (weapons.GetWeaponAllLevel(false), weapons.GetWeaponAllLevel(true)));

        weapons.LevelDic[100] = WeaponManager.GetWeaponAllLevelConfig(100)[^1].Level;
        Assert.True(weapons.IsWeaponMaxLevel(100) && weapons.IsWeaponMaxLevel(12345));
        Assert.Equal((1, 1), (WeaponManager.GetWeaponAtkDelta(12345, 1), WeaponManager.GetWeaponAtkDelta(100, 99)));
        Assert.Equal([600], WeaponManager.GetUnlockWeaponConfigs(2).Select(row => row.WeaponId));
        Assert.Equal(Weapon.Get(100)!.DefaultSkin, AccountManager.Instance.GetWeaponSkinId(EWeaponType.MACHINE_GUN));
        Assert.Equal(WeaponSkin.Get(100)!.Image, WeaponManager.GetWeaponIcon(100));
    }

    [Fact]
    public void Found_mods_are_kept_at_once_and_shown_later()
    {
        WeaponManager.Instance.UnlockMod(5);
        WeaponManager.Instance.UnlockMod(5);
        Assert.Equal([5, 5], WeaponManager.Instance.UnlockModList);
        session.Restart();
        Assert.True(WeaponManager.Instance.IsModUnlock(5));
        Assert.Empty(WeaponManager.Instance.UnlockModList);
    }

    [Fact]
    public void Numbers_follow_the_formulas()
    {
        CharacterProperty.Data hero = new()
        {
            Atk = 100, AtkDelta = 0.5f, Hp = 1000, HpDelta = 0.1f, Speed = 4, CritRatio = 0.05f, Crit = 1.5f,
            AtkSeries = [0, 15, 0, 0, 0, 0], AtkDeltaSeries = [0, 0.5f, 0, 0, 0, 1], CritRatioSeris = [0, 0.1f, 0, 0, 0, 0], CritSeris = [0, 0, 0, 0, 0, 0.5f],
        };
        CommonProperty bonus = new() { Atk = 30, Hp = 100, Speed = 0.25f, CritRatio = 0.1f, BombAtk = 0.5f, TrapAtk = 1 };
        bonus.AddWeapon(EWeaponType.ALL, 0.25f);
        bonus.AddSeries([ESeriesType.FIR, ESeriesType.FIR], [0.5f, 0.25f]);
        UnitNumerical numbers = new();

        Assert.Equal(225, numbers.Calc(hero, bonus, 20, new() { [200] = 3 }));
        Assert.Equal((1210f, 5f, 0.25f), (numbers.Hp, numbers.Speed, numbers.SpeedDelta));
        Assert.Equal((360f, 450f, 225f), (numbers.SeriesAtk[ESeriesType.FIR], numbers.SeriesAtk[ESeriesType.NRG], numbers.SeriesAtk[ESeriesType.ICE]));
        float flask = Weapon.Get((int)EWeaponType.INCENDIARY_GRENADE)!.AtkDelta, blade = Weapon.Get((int)EWeaponType.LIGHTSABER)!.AtkDelta;
        Assert.Equal(flask * 360 * 1.1f * 2, numbers.WeaponBulletDmg[EWeaponType.INCENDIARY_GRENADE], 0.01f);
        Assert.Equal(flask * 360 * 1.1f * 2.5f, numbers.WeaponBombDmg[EWeaponType.INCENDIARY_GRENADE], 0.01f);
        Assert.Equal(blade * 450 * 2.25f, numbers.WeaponTrapDmg[EWeaponType.LIGHTSABER], 0.01f);
        Assert.Equal((0.25f, 2f), (numbers.WeaponCritRatio[EWeaponType.INCENDIARY_GRENADE], numbers.WeaponCrit[EWeaponType.LIGHTSABER]));
        Assert.Equal(numbers.WeaponBombDmg[EWeaponType.DRONE], numbers.GetWeaponDmgByLv(EWeaponType.DRONE, 1, 2));
        Assert.Equal(0, numbers.GetWeaponDmgByLv(EWeaponType.DRONE, 1, 4));

        float[] resistance = [0, -1, -99, 0, 0, 0];
        float fire = numbers.GetBattleDmgByWeapon(EWeaponType.INCENDIARY_GRENADE, ESeriesType.FIR, 2, 0.1f, resistance, DamageType.Bomb);
        Assert.Equal(360 * 2 * 1.6f, fire, 0.01f);
        Assert.Equal(0, numbers.GetBattleDmgByWeapon(EWeaponType.ICE_BLOCK, ESeriesType.ICE, 2, 0.1f, resistance, DamageType.Bullet));
    }

    [Fact]
    public void Gems_in_the_slots_count_for_the_hero_and_a_sum_has_every_key()
    {
        StoneManager.Instance.dressedStones[EEquipPart.Helmet][0] = 1207;
        StoneManager.Instance.dressedStones[EEquipPart.HandGuard][3] = 3107;
        CommonProperty gems = StoneManager.Instance.GetAllStoneProperty();
        (int life, float damage) = (StoneManager.GetStoneConfig(1207)!.Hp, StoneManager.GetStoneConfig(3107)!.WeaponDmgDelta[0]);
        Assert.Equal((life, damage), (gems.Hp, gems.weaponDmg[EWeaponType.MACHINE_GUN]));
        CommonProperty sum = gems + new CommonProperty { MoneySkillWeight3 = 4 };
        Assert.Equal((NumericalManager.AllWeaponType.Count, NumericalManager.AllSeries.Count, damage, 4),
            (sum.weaponDmg.Count, sum.seriesAtk.Count, sum.weaponDmg[EWeaponType.MACHINE_GUN], sum.MoneySkillWeight3));

        float hp = NumericalManager.Instance.Hp;
        MessageCenter.Broadcast(MessageConst.UIStonDataChange, [true]);
        Assert.Equal(hp + life, NumericalManager.Instance.Hp);
        Assert.Contains("角色血量:", NumericalManager.Instance.ShowDetail());
    }
}
