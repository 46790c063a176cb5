namespace GamePlay.Manager;

/// <summary>What gems, rooms, suits and the like add to the player's numbers. A key that is missing counts 0.</summary>
public sealed class CommonProperty
{
    public float Atk;
    public float Hp;
    public float CritRatio;
    public float Crit;
    public float Speed; // a rate: 0.1 is a tenth faster
    public float BombAtk;
    public float TrapAtk;
    // For doors: a delta is a share of what every door has, the rest are amounts.
    public float fixDoorDelta;
    public float fixDoorAdd;
    public float doorHpMaxDelta;
    public float doorHpMaxAdd;
    public float fixDoorIntervalAdd;
    public float negativeBuffDelta;
    public float survivorAtkDelta;
    public Dictionary<EWeaponType, float> weaponDmg = [];
    public Dictionary<ESeriesType, float> seriesAtk = [];

    // What an item for an upgrade becomes in battle: one of the blue, purple or orange cards.
    public int MoneySkillWeight2;
    public int MoneySkillWeight3;
    public int MoneySkillWeight4;

    /// <summary>A new record with the sums; it has every weapon and every series.</summary>
    public static CommonProperty operator +(CommonProperty a, CommonProperty b)
    {
        CommonProperty sum = new()
        {
            Atk = a.Atk + b.Atk,
            Hp = a.Hp + b.Hp,
            CritRatio = a.CritRatio + b.CritRatio,
            Crit = a.Crit + b.Crit,
            Speed = a.Speed + b.Speed,
            BombAtk = a.BombAtk + b.BombAtk,
            TrapAtk = a.TrapAtk + b.TrapAtk,
            fixDoorDelta = a.fixDoorDelta + b.fixDoorDelta,
            fixDoorAdd = a.fixDoorAdd + b.fixDoorAdd,
            doorHpMaxDelta = a.doorHpMaxDelta + b.doorHpMaxDelta,
            doorHpMaxAdd = a.doorHpMaxAdd + b.doorHpMaxAdd,
            fixDoorIntervalAdd = a.fixDoorIntervalAdd + b.fixDoorIntervalAdd,
            negativeBuffDelta = a.negativeBuffDelta + b.negativeBuffDelta,
            survivorAtkDelta = a.survivorAtkDelta + b.survivorAtkDelta,
            MoneySkillWeight2 = a.MoneySkillWeight2 + b.MoneySkillWeight2,
            MoneySkillWeight3 = a.MoneySkillWeight3 + b.MoneySkillWeight3,
            MoneySkillWeight4 = a.MoneySkillWeight4 + b.MoneySkillWeight4,
        };
        foreach (EWeaponType type in NumericalManager.AllWeaponType)
            sum.weaponDmg[type] = a.weaponDmg.GetValueOrDefault(type) + b.weaponDmg.GetValueOrDefault(type);
        foreach (ESeriesType series in NumericalManager.AllSeries)
            sum.seriesAtk[series] = a.seriesAtk.GetValueOrDefault(series) + b.seriesAtk.GetValueOrDefault(series);
        return sum;
    }

    /// <summary>Adds to each series the value at the same place.</summary>
    public void AddSeries(ESeriesType[] series, float[] deltas)
    {
        for (int i = 0; i < series.Length; i++) seriesAtk[series[i]] = seriesAtk.GetValueOrDefault(series[i]) + deltas[i];
    }

    /// <summary><see cref="EWeaponType.ALL"/> stands for every weapon.</summary>
    public void AddWeapon(EWeaponType type, float delta)
    {
        if (type == EWeaponType.ALL) NumericalManager.AllWeaponType.ForEach(one => AddWeapon(one, delta));
        else if (type != EWeaponType.NONE) weaponDmg[type] = weaponDmg.GetValueOrDefault(type) + delta;
    }
}
