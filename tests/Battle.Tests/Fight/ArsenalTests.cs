using ConfigData;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Battle;

/// <summary>Every weapon with all its cards at once. New weapons and cards take part by themselves.</summary>
public sealed class ArsenalTests
{
    /// <summary>Seconds of fire, and those in which a weapon that hangs would be noticed.</summary>
    const int Fire = 60, Late = 20;

    /// <summary>Without anybody to shoot at, everything that flies or was called comes to its end in this time.</summary>
    const int Calm = 30;

    /// <summary>What the lines of the armory are about.</summary>
    static readonly Dictionary<EWeaponProperty, DamageType> DamageTypes = new()
    {
        [EWeaponProperty.BulletAttack] = DamageType.Bullet, [EWeaponProperty.BombAttack] = DamageType.Bomb, [EWeaponProperty.TrapAttack] = DamageType.Trap,
    };

    static BattleManager Battle => BattleWorld.Battle;
    static PlayerCharState Hero => BattleWorld.Hero;

    [Fact]
    public void Every_weapon_fires_on_with_all_its_cards()
    {
        List<string> faults = [];
        int[] weapons;
        // The tables come with the first battle.
        using (new BattleWorld()) weapons = Weapons();
        Assert.Contains(100, weapons);
        foreach (int weapon in weapons)
        {
            using ShootingRange range = new(isSafe: false);
            // Nobody else comes, and no card drops: its screen would hold the battle.
            Battle.units.SetActiveAreaIndex(-1);
            Battle.data.killDropCount = KillDrop.Keys.Max();
            TeachAll(Hero, weapon);
            Shoot(range, Fire - Late);
            int before = Hero.data.GetDamageRecorded(weapon);
            int shield = Shoot(range, Late);
            int damage = Hero.data.GetDamageRecorded(weapon) - before;
            if (damage + shield <= 0) faults.Add($"weapon {weapon} does nothing after {Fire - Late} seconds, {before} damage before");
            foreach (UnitState enemy in Battle.units.units.Values.Where(unit => unit.camp != Hero.camp && unit.isInited).ToList()) enemy.Kill();
            range.Host.Run(Calm);
            foreach (UnitState unit in Battle.units.units.Values.Where(unit => unit.camp == Hero.camp))
                foreach (SkillObj skill in unit.skills.Where(IsStuck)) faults.Add($"weapon {weapon}: a round of skill {skill.Data.SkillId} stays open");
            if (Battle.IsPause) faults.Add($"weapon {weapon}: the battle is held");
            faults.AddRange(range.Errors.Select(error => $"weapon {weapon}: {error}"));
        }
        Assert.Empty(faults);
    }

    /// <summary>What he has thrown still lands and burns out, but nobody fights on for him, and nothing of his goes off at his death.</summary>
    [Fact]
    public void Whom_a_dead_opponent_has_called_goes_with_him()
    {
        using ShootingRange range = new(isMatch: true);
        Battle.units.SetActiveAreaIndex(-1);
        // He can take them all.
        UnitWorld.Disarm(ShootingRange.Pose(Hero, 0));
        List<PlayerCharState> rivals = [];
        foreach (int weapon in Weapons())
        {
            rivals.Add((PlayerCharState)range.Bring(0, 2));
            TeachAll(rivals[^1], weapon);
        }
        range.Host.Run(12);
        string[] helpers = [.. Helpers().Select(static unit => unit.GetType().Name).Distinct().Order()];
        Assert.Equal([nameof(DroneCharState), nameof(LaserCharState), nameof(RobotCharState), nameof(ThunderCloudCharState)], helpers);
        foreach (PlayerCharState rival in rivals) rival.Kill();
        range.Host.Run(2.5);
        Assert.Empty(Helpers());
        Assert.Empty(range.Errors);
        range.Hits.Clear();
        range.Host.Run(Calm);
        Assert.DoesNotContain(range.Hits, static hit => hit.Attacker.isSummon);

        IEnumerable<UnitState> Helpers() => rivals.SelectMany(static rival => rival.Helpers);
    }

    /// <summary>The shield strikes nobody without a card.</summary>
    [Fact]
    public void The_armory_tells_what_a_hit_takes()
    {
        const int shield = 900, toughOne = 2004, hits = 8;
        using ShootingRange range = new();
        Battle.units.SetActiveAreaIndex(-1);
        foreach (int weapon in Weapons().Where(static weapon => weapon != shield)) Hero.Learn(weapon, true);
        for (int i = 0; i < 3; i++) range.Place(toughOne, 2 + i * 0.5f, 100_000_000);
        (int Weapon, EWeaponProperty Line)[] lines =
            [.. Weapons().Where(static weapon => weapon != shield)
                .SelectMany(static weapon => Weapon.Get(weapon)!.ShowProperties.Where(DamageTypes.ContainsKey).Select(line => (weapon, line)))];
        range.Host.RunUntil(() => Array.TrueForAll(lines, line => Hits(line).Length >= hits), 60);
        Assert.All(lines, line => Assert.InRange(WeaponValues.GetDamage(line.Weapon, line.Line, 1) / Hits(line).Average(), 0.96, 1.04));

        int[] Hits((int Weapon, EWeaponProperty Line) line) =>
            [.. range.Hits.Where(hit => hit.Weapon == line.Weapon && hit.Type == DamageTypes[line.Line] && !hit.IsCrit).Select(static hit => hit.Damage)];
    }

    [Fact]
    public void All_cards_together_leave_no_receiver_behind()
    {
        using BattleWorld world = new();
        string before = Fight();
        world.StartBattle();
        Assert.Equal(before, Fight());
        Assert.Empty(world.Errors);

        string Fight()
        {
            foreach (int weapon in Weapons()) TeachAll(Battle.units.GetPlayerChar()!, weapon);
            world.Host.Run(5);
            Battle.ExitBattle();
            world.Host.Run(1);
            return Leftovers.CountReceivers();
        }
    }

    /// <summary>Those that a card teaches.</summary>
    static int[] Weapons() => [.. Weapon.Keys.Where(BattleLearn.Exist)];

    static void TeachAll(PlayerCharState hero, int weapon)
    {
        foreach (int card in BattleLearn.Keys.Where(id => BattleLearn.Get(id)!.GroupType == weapon).Order())
            for (int left = BattleLearn.Get(card)!.StudyNum; left > 0; left--) hero.unitLearn.Learn(card, true);
    }

    /// <summary>Some who can take it, on both sides, and every other second one who dies at once. The hero never dies.</summary>
    /// <returns>The best shield that he had.</returns>
    static int Shoot(ShootingRange range, int seconds)
    {
        int shield = 0;
        Hero.resource = new(Hero.chaProp.hp, 0);
        foreach (float distance in new[] { -2.5f, -1.5f, 1.5f, 2.5f, 4 }) range.Place(2004, distance);
        for (int i = 0; i < seconds; i++)
        {
            if (i % 2 == 0) range.Place(2001, i % 4 == 0 ? 2 : -2, 1);
            range.Host.Run(1);
            shield = Math.Max(shield, Hero.resource.shield);
            Hero.resource = new(Hero.chaProp.hp, Hero.resource.shield);
        }
        return shield;
    }

    /// <summary>Nothing is left that could end the round, and the skill waits for that. One that only its talent fires doesn't.</summary>
    static bool IsStuck(SkillObj skill) => skill is { isFire: true, rounding: true, fireBulletList.Count: 0 } && skill.summoner is not { summonCharList.Count: > 0 }
        && !skill.Data.CheckTrigger.Contains(ECheckTrigger.Prohibit);
}
