using System.Globalization;
using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>What each card and each mod changes, as the player sees it: one row a card, against a crowd, against a boss alone, and against the opponents of a match.</summary>
static class CardTable
{
    const int Gun = 100, Shield = 900, Seconds = 40, MostFoes = 8;

    /// <summary>An area to which no waves come.</summary>
    const int Quiet = 9;

    const int Foe = 2001, Brute = 2004, Boss = 3001;

    static readonly int[] Seeds = [1, 2, 3, 4, 5, 6];

    /// <summary>Cards of other weapons that make the gun stronger, too.</summary>
    static readonly int[] helpAllWeapons = [307, 511];

    static BattleManager Battle => BattleWorld.Battle;
    static PlayerCharState Hero => BattleWorld.Hero;

    /// <param name="wanted">Weapons, with all their cards, or single cards.</param>
    public static void Print(int[] wanted)
    {
        Console.WriteLine("card\tcrowd: damage\tkills\thealth lost\tboss: damage\thealth lost\tmatch: damage\thealth lost");
        Dictionary<string, (Fight Crowd, Fight Boss, Fight Match)> known = [];
        foreach (BattleLearn.Data card in Cards(wanted))
        {
            int weapon = card.GroupType;
            bool needsGun = weapon is Gun or Shield || Array.IndexOf(helpAllWeapons, card.ID) >= 0 || card.EffectIds.Any(static effect => EffectParam.Get(effect)!.SkillId == Gun);
            string bare = $"{weapon} {needsGun} {string.Join(' ', card.PreIds)}";
            if (!known.TryGetValue(bare, out (Fight, Fight, Fight) without))
            {
                known[bare] = without = Measure(weapon, card.PreIds, needsGun);
                Tell(bare, without, default);
            }
            Tell($"{card.ID}", Measure(weapon, [.. card.PreIds, card.ID], needsGun), without);
        }
    }

    static BattleLearn.Data[] Cards(int[] wanted)
    {
        // The tables come with the first battle.
        using BattleWorld world = new();
        return [.. BattleLearn.Keys.Order().Select(static id => BattleLearn.Get(id)!)
            .Where(card => (card.LearnType == EBattleLearnType.Upgrade || IsMod(card.ID)) && (wanted.Contains(card.GroupType) || wanted.Contains(card.ID)))];
    }

    static bool IsMod(int card) => WeaponMod.Keys.Any(mod => WeaponMod.Get(mod)!.LearnId == card);

    static void Tell(string name, (Fight Crowd, Fight Boss, Fight Match) with, (Fight Crowd, Fight Boss, Fight Match) without) => Console.WriteLine(string.Join('\t', name,
        Change(with.Crowd.Damage, without.Crowd.Damage), Change(with.Crowd.Kills, without.Crowd.Kills), Change(with.Crowd.Lost, without.Crowd.Lost),
        Change(with.Boss.Damage, without.Boss.Damage), Change(with.Boss.Lost, without.Boss.Lost),
        Change(with.Match.Damage, without.Match.Damage), Change(with.Match.Lost, without.Match.Lost)));

    static string Change(double with, double without) => without == 0 ? with.ToString("0", CultureInfo.InvariantCulture) : $"{(with / without - 1) * 100:+0;-0}%";

    static (Fight Crowd, Fight Boss, Fight Match) Measure(int weapon, int[] cards, bool hasGun)
    {
        Fight crowd = default, boss = default, match = default;
        foreach (int seed in Seeds)
        {
            crowd += Shoot(seed, weapon, cards, hasGun, false);
            boss += Shoot(seed, weapon, cards, hasGun, true);
            match += Compete(seed, weapon, cards, hasGun);
        }
        return (crowd, boss, match);
    }

    static Fight Shoot(int seed, int weapon, int[] cards, bool hasGun, bool isBoss)
    {
        using ShootingRange range = new(seed, isSafe: false);
        Battle.units.SetActiveAreaIndex(Quiet);
        // No card drops: its screen would hold the battle.
        Battle.data.killDropCount = KillDrop.Keys.Max();
        Teach(weapon, cards, hasGun);
        List<EnemyCharState> foes = [];
        // With the same steps in all fights robots always, or never, stood in the gaps between a boss's blasts.
        Random chance = new(seed);
        if (isBoss) Bring(Boss, 2 + chance.NextSingle() * 3);
        int lost = 0, stop = 0;
        for (int step = 0; step < Seconds * 4; step++)
        {
            if (!isBoss && step % 2 == 0 && foes.Count(static foe => !foe.dead) < MostFoes) Bring(step % 8 == 0 ? Brute : Foe, step % 4 == 0 ? 4 : -4, step % 8 == 0 ? 2000 : 400);
            lost += Step(range, step, chance, ref stop);
        }
        foreach (string error in range.Errors) Console.WriteLine($"{string.Join(' ', cards)}: {error}");
        return new(foes.Sum(static foe => (double)(foe.dead ? foe.chaProp.hp : ShootingRange.Lost(foe))), foes.Count(static foe => foe.dead), lost);

        void Bring(int character, float distance, int hp = 1_000_000)
        {
            foes.Add(range.Place(character, distance, hp));
            foes[^1].areaIndex = Quiet;
        }
    }

    /// <summary>Against three who stand around him and shoot back.</summary>
    static Fight Compete(int seed, int weapon, int[] cards, bool hasGun)
    {
        using ShootingRange range = new(seed, isSafe: false);
        range.StartMatch();
        PlayerCharState[] opponents = [.. Battle.units.units.Values.OfType<PlayerCharState>().Where(static one => !one.isMainPlayer)];
        foreach ((PlayerCharState one, float distance) in opponents.Zip([-3, 3, 4.5f])) ShootingRange.Pose(one, distance);
        Teach(weapon, cards, hasGun);
        Random chance = new(seed);
        int lost = 0, stop = 0;
        for (int step = 0; step < Seconds * 4; step++) lost += Step(range, step, chance, ref stop);
        foreach (string error in range.Errors) Console.WriteLine($"{string.Join(' ', cards)}: {error}");
        return new(opponents.Sum(static one => (double)ShootingRange.Lost(one)), 0, lost);
    }

    static void Teach(int weapon, int[] cards, bool hasGun)
    {
        // He turns to whom he shoots at, which some weapons need.
        if (!hasGun) Battle.propertyManager.GetSkillProp(Hero.Id, Gun)!.Atk1 = 0;
        // Mods are there before the weapon is.
        foreach (int mod in cards.Where(IsMod)) Hero.Learn(mod, true);
        if (weapon != Gun) Hero.Learn(weapon, true);
        foreach (int card in cards.Where(static card => !IsMod(card))) Hero.Learn(card, true);
    }

    /// <returns>The health that he has lost in a quarter of a second.</returns>
    static int Step(ShootingRange range, int step, Random chance, ref int stop)
    {
        // Now and then he runs a few steps, to and fro.
        if (step % 16 == 8)
        {
            Hero.OnMove(step % 32 == 8 ? 1 : -1, 0);
            stop = step + chance.Next(1, 5);
        }
        else if (step == stop)
        {
            Hero.OnEndMove();
        }
        int health = Hero.resource.hp;
        range.Host.Run(0.25f);
        int lost = Math.Max(0, health - Hero.resource.hp);
        if (Hero.resource.hp < Hero.chaProp.hp / 5) Hero.resource = new(Hero.chaProp.hp, Hero.resource.shield);
        return lost;
    }

    readonly record struct Fight(double Damage, double Kills, double Lost)
    {
        public static Fight operator +(Fight one, Fight other) => new(one.Damage + other.Damage, one.Kills + other.Kills, one.Lost + other.Lost);
    }
}
