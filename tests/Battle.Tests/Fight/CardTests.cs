using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Each card keeps its promise.</summary>
public sealed class CardTests
{
    delegate float Number(PlayerCharState hero);

    /// <summary>The card, what it changes, and by how much.</summary>
    static readonly (int Card, string What, Number Read, float Change)[] Upgrades =
    [
        (101, "damage of the gun", Skill(100, row => row.Atk1), 0.25f),
        (102, "bullets in the magazine", Skill(100, row => row.Round), 6),
        (103, "reload", Reload(100), -0.32f),
        (104, "enemies behind the first", Shot(100, row => row.PassNum), 1),
        (105, "bullets side by side", Shot(100, row => row.VolleyNum), 1),
        (121, "hit points", hero => hero.chaProp.hp, 400),
        (122, "speed", hero => hero.RealSpeed, 0.39f),
        (123, "critical hits", hero => hero.unitNumerical.SeriesCritRatio[ESeriesType.PHY], 0.08f),
        (124, "attack", hero => hero.unitNumerical.Atk / 200, 0.12f),
        (127, "reload of everything", Reload(500), -0.42f),
        (201, "reload", Reload(200), -0.8f),
        (202, "grenades", Shot(200, row => row.Num), 1),
        (203, "blast", Blast(200, row => row.BombAtk1 + row.BombAtk2), 1.2f),
        (204, "size of the blast", Blast(200, row => row.BombRange), 0.3f),
        (205, "seconds of fire", hero => Properties.GetTrapProp(hero.Id, 200)!.LifeTime, 2),
        (301, "reload", Reload(300), -1),
        (302, "jumps", Shot(300, row => row.PassNum), 1),
        (303, "blast", Blast(300, row => row.BombAtk1 + row.BombAtk2), 1.6f),
        (501, "damage", Skill(500, row => row.Atk1), 0.3f),
        (502, "reload", Reload(500), -0.875f),
        (503, "blades", Shot(500, row => row.Num), 1),
        (601, "damage", Skill(600, row => row.Atk1), 0.3f),
        (602, "size", Skill(600, row => row.BulletScale), 0.25f),
        (603, "sabers", Shot(600, row => row.Num), 1),
        (901, "reload", Reload(900), -1.25f),
        (902, "shield", hero => hero.Prop.AddShield + hero.Prop.MaxShield, 0.21f),
        (1001, "reload", Reload(1000), -0.9f),
        (1002, "strikes", Shot(1000, row => row.Num), 1),
        (1003, "blast", Blast(1000, row => row.BombAtk1 + row.BombAtk2), 2),
        (1101, "damage", Skill(1100, row => row.Atk1), 0.3f),
        (1102, "size of the ring", Shot(1100, row => Params.Sum<PoisonNovaBullet.ParamData>(row.Param).scaleMax), 0.6f),
    ];

    static PropertyManager Properties => BattleWorld.Battle.propertyManager;

    [Fact]
    public void Upgrades_change_what_they_say_and_leave_the_tables_alone()
    {
        using ShootingRange range = new();
        foreach (int weapon in Weapons) range.Hero.Learn(weapon, true);
        string tables = Dump();
        List<string> broken = [];
        foreach ((int card, string what, Number read, float change) in Upgrades)
        {
            float before = read(range.Hero);
            range.Hero.Learn(card, true);
            float real = read(range.Hero) - before;
            if (MathF.Abs(real - change) > 0.001f) broken.Add($"{card}: {what} by {real}, not {change}");
        }
        Assert.Empty(broken);
        Assert.Equal(tables, Dump());
    }

    [Fact]
    public void Every_weapon_hurts_whom_it_reaches()
    {
        using ShootingRange range = new();
        foreach (int weapon in Weapons) range.Hero.Learn(weapon, true);
        foreach (float distance in new[] { -2.5f, -1.5f, 1.5f, 2.5f }) range.Place(2004, distance);
        range.Host.Run(8);
        foreach (int weapon in Weapons.Except([900])) Assert.True(range.Hero.data.GetDamageRecorded(weapon) > 0, $"weapon {weapon} hurt nobody");
        // An eighth of his hit points, every five seconds.
        Assert.Equal(480, range.Hero.resource.shield);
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
