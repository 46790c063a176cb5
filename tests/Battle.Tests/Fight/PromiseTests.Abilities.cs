/*
 * Measures what abilities do in play and compares that with the parameters in their own rows.
 * Every_ability_gives_what_its_row_says goes through the cards that name an ability and finds in
 * Abilities how to read it and what to expect. Compare takes two readings, each in a fresh battle
 * made by Enter: one with the ability's name taken out of the row, one with it restored. The
 * remaining methods are the measurements. They rely on Enter having set target and disarmed
 * everybody, and many change the battle for good, so two readings can't share one.
 */
using System.Text.Json;
using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

// What the abilities of cards, stones, finds and pets give: each shipped row, from its own source, in a chapter and in a match.
public sealed partial class PromiseTests
{
    const int HeroId = 1001, Gun = 100, Flask = 200, Ice = 300, Sabers = 600, Slow = 1;
    /// <summary>A find that offers upgrades.</summary>
    const int Upgrade = 1012;
    const int Brute = 2004, Elite = 2101, Weak = 2001;

    /// <summary>Cards that change no number which is read here.</summary>
    static readonly int[] harmless = [103, 103, 104, 104, 122, 122, 201, 201, 301, 301];

    /// <summary>
    /// Null until Enter has run. It belongs to the current battle, and Kills puts another in its
    /// place when it dies.
    /// </summary>
    CharState target = null!;

    /// <param name="Read">What the player feels.</param>
    /// <param name="Becomes">What that is with the ability, by what it was and by the row's parameters.</param>
    /// <param name="Within">The share by which chance may change it.</param>
    /// <param name="InMatch">Matches have what it works on.</param>
    sealed record Ability(Func<float> Read, Func<float, Dictionary<string, float>, float> Becomes, float Within = 0.02f, bool InMatch = true);

    /// <summary>
    /// The keys are the names in GemEffectLogic. The table is built anew at each access, so the
    /// caller keeps it in a local, but its readings run later, in whatever battle is then current.
    /// Readings that depend on chance have a wider Within. Where an ability works on doors, waves
    /// or kinds of enemies, InMatch is false and the match run leaves it out.
    /// </summary>
    Dictionary<string, Ability> Abilities => new()
    {
        // Damage.
        ["AddDamageByBomb"] = new(Blast, Share("atkDelta")),
        ["AddDamageByBossEffect"] = new(() => Strike(victim: Place(Elite)), Share("atkDelta"), InMatch: false),
        ["AddDamageByCardSelectEffect"] = new(() => After(TenCards), Share("atkDelta", 10)),
        ["AddDamageByCharHpEffect"] = new(() => After(() => Hero.resource = new(Hero.chaProp.hp / 5, 0)), Share("atkDelta")),
        ["AddDamageByCrazyEnemyEffect"] = new(() => After(() => Chapter.danger.SetCurStage(4)), Share("atkDelta"), InMatch: false),
        ["AddDamageByNoCrazyEnemyEffect"] = new(() => Strike(), Share("atkDelta"), InMatch: false),
        ["AddDamageByEnemyHpEffect"] = new(() => Strike(), Share("atkDelta")),
        ["AddDamageByNegativeStateEffect"] = new(() => After(() => Weaken(11)), Share("atkDelta")),
        ["HitAddDamageByDebuff"] = new(() => After(() => Weaken(11, 21, 31, 302)), static (bare, row) => bare * (1 + row["maxLayer"] * row["atkDelta"])),
        ["AddDamageByWaveEffect"] = new(() => Strike(), Share("atkDelta"), InMatch: false),
        ["FinalAtkRandomEffect"] = new(() => Strike(), static (bare, row) => bare * (1 + (row["atkDeltaMin"] + row["atkDeltaMax"]) / 2)),
        ["BattleLearnEffect"] = new(() => Strike(), static (bare, _) => bare * 1.25f),
        ["LearnAddSeriesPHY"] = new(() => After(TenCards), Share("delta", 10)),
        ["LearnAddSeriesFIR"] = new(() => After(TenCards, Flask), Share("delta", 10)),
        ["MachineBulletToIce"] = new(() => Element(ESeriesType.ICE), Gives("dmgDelta")),
        ["MachineBulletToFire"] = new(() => Element(ESeriesType.FIR), Gives("dmgDelta")),
        ["MachineBulletToElectric"] = new(() => Element(ESeriesType.ELE), Gives("dmgDelta")),
        ["AddDynamicAtkEffect"] = new(FlatAttack, static (_, row) => row["atk"] + MathF.Min(row["max"], row["dayPlus"] * AccountManager.Instance.PlayDays)),
        ["AddLevelDynamicAtkEffect"] = new(FlatAttack, static (_, row) => row["atk"] + MathF.Min(row["max"], row["levelPlus"] * AccountManager.Instance.PlayerLv)),
        // Critical hits.
        ["AddGlobalCrit"] = new(() => Strike(critical: 1), static (bare, row) => bare * (Critical + row["crit"]) / Critical),
        ["AddGlobalCritRatio"] = new(CriticalChance, static (bare, row) => bare + row["critRatio"]),
        ["FullHpCritRatioEffect"] = new(() => Strike(each: () => target.resource = new(target.chaProp)), static (bare, row) => bare * Critical * (1 + row["critRatio"])),
        ["CritByTargetHpEffect"] = new(() => Strike(critical: 1, each: static () => BattleWorld.Battle.data.totalTime += 10), static (bare, row) => bare * row["atkDeltaMax"]),
        ["HitAddKillRatio"] = new(Kills, Gives("killRatio"), 0.4f, InMatch: false),
        // Health.
        ["HitAddAtkDelta"] = new(() => After(HurtHero), static (bare, _) => bare * 1.3f),
        ["HitAddSpeedDelta"] = new(() => { HurtHero(); return Hero.RealSpeed; }, static (bare, _) => bare * 1.3f),
        ["IgnoreDamageCountAndBackDamageEffect"] = new(HitsWithoutLoss, Gives("ignoreCount")),
        ["IgnoreDamageTimeByCharHpEffect"] = new(SecondsWithoutLoss, Gives("ignoreTime"), 0.05f),
        ["RestoreHpByKillEnemyEffect"] = new(() => Healed(() => Repeat(20, () => Place(Weak).Kill())), Gives("hpDelta"), InMatch: false),
        ["RestoreHpBySelectCardEffect"] = new(() => Healed(static () => Hero.unitLearn.Learn(harmless[0], false)), Gives("hpDelta")),
        ["RestoreHpByWaveEndEffect"] = new(() => Healed(static () => MessageCenter.Broadcast(MessageConst.BattleWaveEnd, MessageCenter.NoArgs)), Gives("hpDelta"), InMatch: false),
        ["AddCharHpByKillBossEffect"] = new(() => Healed(() => Hit(Hero, range.Place(Elite, 3, 1))), Gives("hpDelta"), InMatch: false),
        ["ResurrectionHpByDeadCountEffect"] = new(HealthAfterDeath, Gives("resurrectionHp")),
        // Cards and cooldowns.
        ["AddAllWeaponCdDeltaEffect"] = new(() => Cooldown(Ice), Share("cdDelta")),
        ["AddAdRerollCountEffect"] = new(static () => Hero.data.LearnRerollMax, static (bare, row) => bare + row["addCount"]),
        ["AddInitRerollCountEffect"] = new(static () => Hero.data.InitRerollCount, Gives("addCount")),
        ["ChangeLearnQualityWeightEffect"] = new(GoodCards, static (_, row) => (18 + row["Weight4"] + row["Weight5"]) / (100 + row["Weight4"] + row["Weight5"]), 0.1f),
        // Doors, finds and whoever else is there.
        ["AddDoorHpDeltaEffect"] = new(MendedDoor, Share("hpDelta"), InMatch: false),
        ["ChangeDoorEffect"] = new(MendedDoor, static (bare, row) => bare + row["maxHp"], InMatch: false),
        ["DoorBreakBombAtkEffect"] = new(() => BreakDoor() / Hero.unitNumerical.Atk,
            static (_, _) => 2.5f * Weapon.Get(Gun)!.AtkDelta * (1 + Hero.unitNumerical.AllCommonProperty.BombAtk), 0.06f, InMatch: false),
        ["DoorBreakBombBuffEffect"] = new(() => { BreakDoor(); return target.GetBuff(Slow)?.duration ?? 0; }, static (_, _) => 2, 0.2f, InMatch: false),
        ["DropAddBuffEffect"] = new(() => Strike() * Hero.RealSpeed, static (bare, _) => bare * 1.3f),
        ["DropMagnifierEffect"] = new(SearchSeconds, Share("speedDelta")),
        ["EnemyAddNegativeBuffTimeEffect"] = new(SecondsOfSlowness, Share("timeDelta"), 0.04f, InMatch: false),
        ["SurvivorHitAddBuff"] = new(SlowingShots, Gives("ratio"), 0.15f, InMatch: false),
    };

    /// <summary>
    /// Exists in chapters; the entry that uses it is marked as not for matches.
    /// </summary>
    static PVEManager Chapter => BattleWorld.Battle.GetModule<PVEManager>()!;

    /// <summary>What a critical hit of the gun deals, as a multiple.</summary>
    static float Critical => Hero.GetSkillObj(Gun)!.Data.Crit + Hero.unitNumerical.SeriesCrit[ESeriesType.PHY];

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_ability_gives_what_its_row_says(bool isMatch)
    {
        Dictionary<string, Ability> abilities = Abilities;
        List<string> broken = [];
        // Sorted by number, so the list of failures comes in the same order each time.
        foreach (BattleLearn.Data card in BattleLearn.Keys.Order().Select(static id => BattleLearn.Get(id)!).Where(static card => card.GemEffectLogic != null))
        {
            // A name without an entry counts as a failure in both runs, so a newly shipped ability
            // can't slip by unread.
            if (!abilities.TryGetValue(card.GemEffectLogic!, out Ability? ability)) broken.Add($"{card.GemEffectLogic} isn't read");
            else if (!isMatch || ability.InMatch && !card.OnlyChapters) Compare(card, ability, isMatch, broken);
        }
        // Failures are collected rather than thrown one by one, so a single run shows them
        // together.
        Assert.True(broken.Count == 0, string.Join('\n', broken));
    }

    /// <summary>From the same source, without the ability and with it.</summary>
    void Compare(BattleLearn.Data card, Ability ability, bool isMatch, List<string> broken)
    {
        // An ability may come from a stone, from a pet or from a card itself. The stones of the
        // best quality used here are numbered 1000 * part + 100 * kind + quality, so part 2 and
        // kind 3 begin at 2300.
        Stone.Data? stone = Stones(EQuality.Quality5).FirstOrDefault(stone => stone.ChooseId == card.ID);
        int pet = Pet.Keys.FirstOrDefault(id => Pet.Get(id)!.TalentChooseId == card.ID);
        // Gear and pets are put on before Enter, since a battle takes them over as it starts.
        // Types count from 1, the slots from 0.
        if (stone != null) StoneManager.Instance.dressedStones[stone.Part][stone.Type - 1] = stone.Id;
        if (pet > 0) Seat(pet, Pet.Get(pet)!.InitQuality);
        string logic = card.GemEffectLogic!;
        // The source stays in place and loses nothing but its ability, so whatever else it gives
        // is in both readings and cancels out. The row is the shared one, so the name has to be
        // back before the second reading.
        card.GemEffectLogic = null;
        float bare = Read();
        card.GemEffectLogic = logic;
        // Fields that aren't numbers are passed over; an expectation that asks for one of them
        // would throw.
        Dictionary<string, float> row = JsonDocument.Parse(card.GemEffectParam!).RootElement.EnumerateObject()
            .Where(static field => field.Value.ValueKind == JsonValueKind.Number).ToDictionary(static field => field.Name, static field => field.Value.GetSingle());
        // The reading comes first on purpose: some expectations look at the hero, and they must
        // see him in the battle that the second reading entered.
        float given = Read(), promised = ability.Becomes(bare, row);
        // The tolerance is a share of what was promised: with 1200 and 0.02 the reading may be 24
        // off. A promise of 0 has to be met exactly.
        if (MathF.Abs(given - promised) > ability.Within * promised) broken.Add($"{card.ID} {logic}: {bare} becomes {given}, not {promised}");
        // Empties the slot again, or the next card would be measured with this stone still worn.
        if (stone != null) StoneManager.Instance.dressedStones[stone.Part][stone.Type - 1] = 0;
        if (pet > 0) PetManager.Instance.DownPet(pet);

        float Read()
        {
            Enter(isMatch);
            // Stones and pets have taken effect with the start of the battle; a plain card has to
            // be learnt by hand.
            if (stone == null && pet == 0) Hero.unitLearn.Learn(card.ID, card.LearnType == EBattleLearnType.Passive);
            return ability.Read();
        }
    }

    /// <summary>One of each kind for each part of the gear.</summary>
    static IEnumerable<Stone.Data> Stones(EQuality quality) =>
        Enumerable.Range(1, 6).SelectMany(part => Enumerable.Range(1, 6).Select(kind => StoneManager.GetStoneConfig(1000 * part + 100 * kind + (int)quality)!));

    /// <summary>A new battle in which nobody does anything by himself, with somebody beside the hero who bears everything.</summary>
    void Enter(bool isMatch)
    {
        BattleWorld.Battle.ExitBattle();
        // Takes in the gear that was changed since the last battle, so it has to come before the
        // new one starts.
        NumericalManager.Instance.ReCalcSilently();
        if (isMatch) range.StartMatch();
        else range.StartBattle();
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        range.Host.Run(0.1);
        PlayerCharState[] opponents = [.. BattleWorld.Battle.units.units.Values.OfType<PlayerCharState>().Where(static one => !one.isMainPlayer)];
        // The first opponent stands where the measurements expect a target, the others well out of
        // the way. A quarter of int.MaxValue, 536,870,911, outlasts hundreds of hits and can still
        // be raised without overflowing. In a chapter the list may be empty.
        foreach (PlayerCharState one in opponents) ShootingRange.Pose(one, one == opponents[0] ? 3 : 12, int.MaxValue / 4);
        target = isMatch ? opponents[0] : Place(Brute);
        // Otherwise their own shots would mix into what is measured.
        foreach (CharState one in (CharState[])[Hero, .. opponents, target]) UnitWorld.Disarm(one);
        // The hero may be hurt from the first moment on, which the readings of his losses need.
        Hero.immuneTime = 0;
    }

    /// <summary>
    /// For gains in proportion: a bare 1000 with a field of 0.02, taken ten times, becomes 1000 *
    /// (1 + 0.2) = 1200.
    /// </summary>
    static Func<float, Dictionary<string, float>, float> Share(string field, int times = 1) => (bare, row) => bare * (1 + times * row[field]);
    /// <summary>
    /// For what isn't there at all without the ability, so the bare reading plays no part.
    /// </summary>
    static Func<float, Dictionary<string, float>, float> Gives(string field) => (_, row) => row[field];

    EnemyCharState Place(int character) => range.Place(character, 3, int.MaxValue / 4);

    static void Repeat(int times, Action action)
    {
        for (int i = 0; i < times; i++) action();
    }

    static void TenCards() => Array.ForEach(harmless, static card => Hero.unitLearn.Learn(card, false));

    float After(Action change, int weapon = Gun)
    {
        // Made in the bare reading too, so what the change does by itself is in both numbers and
        // doesn't count as the ability's work.
        change();
        return Strike(weapon);
    }

    /// <summary>What a hit of the hero takes on the average.</summary>
    float Strike(int weapon = Gun, CharState? victim = null, float critical = 0, Action? each = null)
    {
        // Enough hits to level out the spread of a single one, as most entries allow a deviation
        // of 2 percent.
        const int hits = 300;
        victim ??= target;
        if (Hero.GetSkillObj(weapon) == null) Hero.Learn(weapon, true);
        // In whole points of damage small changes would drown.
        Hero.GetSkillObj(weapon)!.Data.Atk = 1000;
        // At 0 chance is kept out of the average, at 1 critical hits are certain. This is set
        // after the ability has taken effect, so what it added here before is overwritten.
        foreach (ESeriesType series in NumericalManager.AllSeries) Hero.unitNumerical.SeriesCritRatio[series] = critical;
        double lost = 0;
        for (int i = 0; i < hits; i++)
        {
            // Runs before the health is read, so a step that refills the victim isn't mistaken for
            // a negative loss.
            each?.Invoke();
            int before = victim.resource.hp;
            Hit(Hero, victim, weapon);
            lost += before - victim.resource.hp;
        }
        return (float)(lost / hits);
    }

    static void Hit(UnitState attacker, UnitState victim, int skill = Gun)
    {
        // An attacker without this skill strikes with his first one, and one without any borrows
        // the hero's gun. That is how disarmed enemies can still hurt him.
        BattleWorld.Battle.damageManager.DoDamage(attacker, victim, attacker.GetSkillObj(skill) ?? attacker.skills.FirstOrDefault(Hero.GetSkillObj(Gun)!),
            null!, default, DamageType.Bullet, 0, 0, []);
        // Has the damage dealt within this call, with no time passing, so the caller can read the
        // health right after it.
        BattleWorld.Battle.damageManager.FixedUpdate(0);
    }

    float Blast()
    {
        foreach (ESeriesType series in NumericalManager.AllSeries) Hero.unitNumerical.SeriesCritRatio[series] = 0;
        Hero.LearnSkill(150);
        int before = target.resource.hp;
        // The sum of 200 blasts is enough here, because the expectation compares it with another
        // such sum.
        Repeat(200, () => BattleWorld.Battle.bombs.AddBomb(Hero.GetSkillObj(150)!, null, 150, target.GetPosition(), target));
        range.Host.Run(0.5);
        return before - target.resource.hp;
    }

    /// <summary>What a burning floor takes in a second.</summary>
    float Burn()
    {
        Hero.Learn(Flask, true);
        // Learning the flask has armed him again, and a throw of his own would add to the floor
        // laid below.
        UnitWorld.Disarm(Hero);
        foreach (ESeriesType series in NumericalManager.AllSeries) Hero.unitNumerical.SeriesCritRatio[series] = 0;
        // A high attack keeps rounding to whole points from hiding small differences.
        BattleWorld.Battle.propertyManager.GetTrapProp(Hero.Id, Flask)!.TrapAtk = 1000;
        BattleWorld.Battle.traps.AddTrap(Hero.GetSkillObj(Flask)!, Flask, target.GetPosition());
        int before = target.resource.hp;
        range.Host.Run(1);
        return before - target.resource.hp;
    }

    void Weaken(params int[] buffs)
    {
        foreach (int id in buffs)
        {
            // Copied because Time and Tick are overwritten. At 10000 the buff outlasts whatever is
            // measured with it.
            BuffTemplate.Data buff = BuffTemplate.Copy(id)!;
            (buff.Time, buff.Tick) = (10000, 0);
            target.AddBuff(Hero, Hero.GetSkillObj(Gun), buff);
        }
    }

    /// <summary>The share of a bullet's damage that is of an element, if it leaves something behind as well.</summary>
    float Element(ESeriesType series)
    {
        float share = Hear(info => info.FinalSerisDmg[(int)series] / info.FinalSerisDmg.Sum());
        // An element's damage without its lasting effect gives 0 and so fails, as both belong to
        // the promise.
        return target.HasNegativeState ? share : 0;
    }

    /// <summary>What can be known of a bullet when it lands.</summary>
    float Hear(Func<DamageInfo, float> ask)
    {
        float answer = 0;
        // Listens during a single hit and stops at once, so no later hit reaches this listener.
        // The answer stays 0 if the message doesn't come.
        MessageCenter.Register(MessageConst.BattleLaterCalc, Listen);
        Hit(Hero, target);
        MessageCenter.UnRegister(MessageConst.BattleLaterCalc, Listen);
        return answer;

        void Listen(object[] args) => answer = ask((DamageInfo)args[0]);
    }

    /// <summary>What every hit has however weak its owner is.</summary>
    float FlatAttack()
    {
        // With the hero's own attack at 0, what is left of the damage comes from the flat part.
        foreach (ESeriesType series in NumericalManager.AllSeries) Hero.unitNumerical.SeriesAtk[series] = 0;
        // Strike sets the skill's attack to 1000, so dividing by that and by the gun's share leads
        // back to the number in the row.
        return Strike() / 1000 / Hero.unitNumerical.RobotProperty!.AtkDelta;
    }

    float CriticalChance() => Hear(static info => info.critRatio);

    float Kills()
    {
        int kills = 0;
        // A thousand tries, because the chance is small: at 0.01 about 10 kills are expected, and
        // 3 more or fewer are usual. Hence the wide tolerance in the table.
        Repeat(1000, () =>
        {
            // Moves the battle's clock without playing the time through, so the hits lie ten
            // seconds apart.
            BattleWorld.Battle.data.totalTime += 10;
            Hit(Hero, target);
            if (!target.dead) return;
            kills++;
            // The target has far too much health to die of plain hits, so a death is the ability's
            // doing, and the next try needs somebody alive.
            target = Place(Brute);
        });
        return kills / 1000f;
    }

    void HurtHero() => Hit(target, Hero);

    float HitsWithoutLoss()
    {
        int hits = 0;
        // Stops at the first loss, which isn't counted: if three hits are ignored, the fourth
        // hurts and 3 is returned. Ten is the limit if no hit hurts.
        for (int before = Hero.resource.hp; hits < 10; hits++)
        {
            HurtHero();
            if (Hero.resource.hp < before) break;
        }
        return hits;
    }

    float SecondsWithoutLoss()
    {
        const float step = 0.1f;
        float seconds = 0;
        for (int i = 0; i < 80; i++)
        {
            // Put back to a fifth before each hit, so that the hits don't wear him down and the
            // comparison below stays exact.
            Hero.resource = new(Hero.chaProp.hp / 5, 0);
            HurtHero();
            // Each spared hit stands for a tenth of a second, and 80 steps cover 8 seconds; 20
            // spared hits therefore mean 2 seconds.
            if (Hero.resource.hp == Hero.chaProp.hp / 5) seconds += step;
            range.Host.Run(step);
        }
        return seconds;
    }

    /// <summary>As a share of the hero's health.</summary>
    static float Healed(Action action)
    {
        // Half health leaves room to rise, as healing at full health wouldn't show.
        Hero.resource = new(Hero.chaProp.hp / 2, 0);
        float before = Hero.resource.hp;
        action();
        return (Hero.resource.hp - before) / Hero.chaProp.hp;
    }

    float HealthAfterDeath()
    {
        // Without a revival he would stay dead and the wait below would be in vain, so the bare
        // reading ends here.
        if (Hero.data.ReviveList.Count == 0) return 0;
        Hero.ModResource(new(-Hero.resource.hp, 0));
        range.Host.RunUntil(static () => !Hero.dead, 10);
        return Hero.HpRate;
    }

    static float Cooldown(int weapon)
    {
        Hero.Learn(weapon, true);
        return Hero.GetSkillObj(weapon)!.CdMax;
    }

    /// <summary>The share of purple and orange ones among the first cards of each offer.</summary>
    static float GoodCards()
    {
        BattleLearnWeight.Data weights = BattleLearnWeight.Get(Upgrade)!;
        // The chapter has one of its own to offer first.
        foreach (int card in BattleWorld.Battle.data.chapterConfig?.ForceLearnIds ?? []) Repeat(BattleLearn.Get(card)!.StudyNum, () => Hero.unitLearn.Learn(card, false));
        // With 4000 offers, a share of about 0.2 strays by some 0.006, well inside the tenth that
        // the table allows.
        return Enumerable.Range(0, 4000).Average(_ => Hero.unitLearn.GetLearnChoose(1, false, weights, null)[0].Quality >= EQuality.Quality4 ? 1f : 0);
    }

    static float MendedDoor()
    {
        MapBlockDoor door = MapObj.Instance.blockList.OfType<MapBlockDoor>().First();
        // Far more repairs than needed, so the door is full and its health shows its maximum.
        Repeat(1000, () =>
        {
            door.OnFixStart();
            door.OnFix();
        });
        return door.DoorState.resource.hp;
    }

    float BreakDoor()
    {
        // The blast is compared with a calculated number, which chance of critical hits would
        // upset.
        foreach (ESeriesType series in NumericalManager.AllSeries) Hero.unitNumerical.SeriesCritRatio[series] = 0;
        MapBlockDoor door = MapObj.Instance.blockList.OfType<MapBlockDoor>().First();
        // The door is opened up and mended first, so that it has health to lose when it is broken.
        door.UnlockFinish();
        MendedDoor();
        range.Host.Run(0.1);
        // Puts the target at the door, where the blast must reach it. Its health is read after
        // that and before the door breaks. The slow that the blast may leave stays on it for the
        // table entry that reads its duration.
        target.SetPosition(door.transFirePos.Position);
        int before = target.resource.hp;
        door.DoorState.ModResource(new(-door.DoorState.resource.hp, 0));
        range.Host.Run(0.1);
        return before - target.resource.hp;
    }

    static float SearchSeconds()
    {
        MapSearchPoint point = MapObj.Instance.GetSearchPoints().OfType<MapSearchPoint>().First();
        // The search has to be announced before the time is read, as that is when an ability can
        // shorten it.
        MessageCenter.Broadcast(MessageConst.StartSearchPointBar, [point]);
        return point.GetMaxBarTime();
    }

    /// <summary>After the last of some hits.</summary>
    float SecondsOfSlowness()
    {
        // Three slows, one after another, show that a renewed one lasts its full time too.
        Repeat(3, () =>
        {
            target.AddBuff(Hero, null, BuffTemplate.Get(11)!);
            range.Host.Run(0.3);
        });
        // Starts at 0.3 because that much has passed since the last slow was laid. A slow of 2
        // seconds thus takes 85 more steps of 0.02.
        float seconds = 0.3f;
        for (; target.GetBuff(Slow) != null; seconds += 0.02f) range.Host.Run(0.02);
        return seconds;
    }

    float SlowingShots()
    {
        List<MapSurvivor> survivors = [];
        // Gathers the survivors of the whole scene in one list, whichever root they hang under.
        foreach (SceneObject root in MapObj.Instance.Owner.Scene!.Roots) root.GetAllBelow(survivors);
        survivors[0].OnRescued(Hero);
        // Set for the time of the shots and taken back after them.
        BattleWorld.Battle.data.isWaitExtraction = true;
        int slowed = 0;
        Repeat(1000, () =>
        {
            Hit(survivors[0].survivorState, target);
            if (target.HasNegativeState) slowed++;
            // Cleared after each shot, or one slow would be counted again for those that follow.
            target.RemoveAllBuff();
        });
        BattleWorld.Battle.data.isWaitExtraction = false;
        return slowed / 1000f;
    }
}
