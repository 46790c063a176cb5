using System.Globalization;
using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Each card keeps its promise.</summary>
public sealed class CardTests
{
    /// <summary>Adds to a chance, which is a share itself.</summary>
    const int CriticalHits = 123;

    delegate float Number(PlayerCharState hero);

    /// <summary>The card, and what it changes.</summary>
    static readonly (int Card, string What, Number Read)[] Upgrades =
    [
        (101, "damage of the gun", Skill(100, row => row.Atk1)),
        (102, "bullets in the magazine", Skill(100, row => row.Round)),
        (103, "reload", Reload(100)),
        (104, "enemies behind the first", Shot(100, row => row.PassNum)),
        (105, "bullets side by side", Shot(100, row => row.VolleyNum)),
        (121, "hit points", hero => hero.resource.hp),
        (122, "speed", hero => hero.RealSpeed),
        (CriticalHits, "critical hits", hero => hero.unitNumerical.SeriesCritRatio[ESeriesType.PHY]),
        (124, "attack", hero => hero.unitNumerical.Atk),
        (127, "reload of everything", Reload(500)),
        (201, "reload", Reload(200)),
        (202, "grenades", Shot(200, row => row.Num)),
        (203, "blast", Blast(200, row => row.BombAtk1 + row.BombAtk2)),
        (204, "size of the blast", Blast(200, row => row.BombRange)),
        (205, "seconds of fire", hero => Properties.GetTrapProp(hero.Id, 200)!.LifeTime),
        (301, "reload", Reload(300)),
        (302, "jumps", Shot(300, row => row.PassNum)),
        (303, "blast", Blast(300, row => row.BombAtk1 + row.BombAtk2)),
        (308, "jumps", Shot(300, row => row.PassNum)),
        (501, "damage", Skill(500, row => row.Atk1)),
        (502, "reload", Reload(500)),
        (503, "blades", Shot(500, row => row.Num)),
        (601, "damage", Skill(600, row => row.Atk1)),
        (602, "size", Skill(600, row => row.BulletScale)),
        (603, "sabers", Shot(600, row => row.Num)),
        (901, "reload", Reload(900)),
        (902, "shield", hero => hero.Prop.AddShield + hero.Prop.MaxShield),
        (1001, "reload", Reload(1000)),
        (1002, "strikes", Shot(1000, row => row.Num)),
        (1003, "blast", Blast(1000, row => row.BombAtk1 + row.BombAtk2)),
        (1101, "damage", Skill(1100, row => row.Atk1)),
        (1102, "size of the ring", Shot(1100, row => Params.Sum<PoisonNovaBullet.ParamData>(row.Param).scaleMax)),
        (1103, "reload", Reload(1100)),
        (1104, "seconds of a cloud", Shot(1100, row => row.Duration)),
    ];

    static PropertyManager Properties => BattleWorld.Battle.propertyManager;

    [Fact]
    public void Upgrades_change_what_they_say_and_leave_the_tables_alone()
    {
        using ShootingRange range = new();
        foreach (int weapon in Weapons) BattleWorld.Hero.Learn(weapon, true);
        string tables = Dump();
        float[] bare = [.. Upgrades.Select(upgrade => upgrade.Read(BattleWorld.Hero))];
        List<string> broken = [];
        foreach (((int card, string what, Number read), float start) in Upgrades.Zip(bare))
        {
            float before = read(BattleWorld.Hero);
            BattleWorld.Hero.Learn(card, true);
            float change = read(BattleWorld.Hero) - before;
            string promise = BattleLearn.Get(card)!.DescArgs[0];
            if (!Keeps(promise, change, card == CriticalHits ? 1 : start)) broken.Add($"{card}: {what} by {change}, not {promise} of {start}");
        }
        Assert.Empty(broken);
        Assert.Equal(tables, Dump());
    }

    [Fact]
    public void Every_weapon_hurts_whom_it_reaches()
    {
        using ShootingRange range = new();
        foreach (int weapon in Weapons) BattleWorld.Hero.Learn(weapon, true);
        foreach (float distance in new[] { -2.5f, -1.5f, 1.5f, 2.5f }) range.Place(2004, distance);
        range.Host.Run(8);
        foreach (int weapon in Weapons.Except([900])) Assert.True(BattleWorld.Hero.data.GetDamageRecorded(weapon) > 0, $"weapon {weapon} hurt nobody");
        Assert.True(BattleWorld.Hero.resource.shield > 0, "the shield didn't rise");
    }

    /// <summary>Whether a number has changed as "+25%" or "+2" says. The share is one of what there was without any card, in whole percents.</summary>
    static bool Keeps(string promise, float change, float start)
    {
        float said = float.Parse(promise.Replace('−', '-').TrimEnd('%'), CultureInfo.InvariantCulture);
        return promise.EndsWith('%') ? MathF.Abs(change / start * 100 - said) < 0.51f : MathF.Abs(change - said) < 0.001f;
    }

    static readonly int[] Weapons = [100, 200, 300, 500, 600, 900, 1000, 1100];

    static string Dump() => string.Join('\n', ConfigData.Skill.Keys.Select(id => $"{ConfigData.Skill.Get(id)}"))
        + string.Join('\n', Bullet.Keys.Select(id => $"{Bullet.Get(id)}")) + string.Join('\n', Bomb.Keys.Select(id => $"{Bomb.Get(id)}"))
        + string.Join('\n', Trap.Keys.Select(id => $"{Trap.Get(id)}")) + string.Join('\n', CharacterProperty.Keys.Select(id => $"{CharacterProperty.Get(id)}"));

    static Number Skill(int id, Func<Skill.Data, float> read) => hero => read(hero.GetSkillObj(id)!.Data);
    static Number Reload(int id) => hero => hero.GetSkillObj(id)!.CdMax;
    static Number Shot(int id, Func<Bullet.Data, float> read) => hero => read(Properties.GetBulletProp(hero.Id, id)!);
    static Number Blast(int id, Func<Bomb.Data, float> read) => hero => read(Properties.GetBombProp(hero.Id, id)!);
}
