using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>What suits, stones, mods, rooms, looks and pets promise the hero he has from the first moment of a battle, measured where the player feels it.</summary>
public sealed partial class PromiseTests : IDisposable
{
    readonly ShootingRange range = new();

    static PlayerCharState Hero => BattleWorld.Hero;

    public void Dispose()
    {
        Assert.Empty(range.Errors);
        range.Dispose();
    }

    /// <param name="thing">A suit with its stars, a weapon's look or mod, a room at its level or a pet of some quality.</param>
    /// <param name="id">Its row.</param>
    /// <param name="step">Its stars, level or quality.</param>
    /// <param name="what">What its card changes.</param>
    /// <param name="more">By how much.</param>
    /// <param name="isShare">The change is a share of what there was without it.</param>
    [Theory]
    [InlineData("suit", 2, 0, "speed", 0.1f, true)]
    [InlineData("suit", 3, 0, "health", 400)]
    [InlineData("suit", 4, 1, "health", 400)]
    [InlineData("suit", 7, 0, "critical chance", 0.15f)]
    [InlineData("suit", 8, 1, "damage", 0.12f, true)]
    [InlineData("look", 101, 0, "bullets", 2)]
    [InlineData("look", 102, 0, "bullets", 4)]
    [InlineData("look", 201, 0, "blast", 0.1f, true)]
    [InlineData("look", 601, 0, "blades", 0.1f, true)]
    [InlineData("mod", 1, 0, "bullets", 8)]
    [InlineData("mod", 6, 0, "blades", 0.25f, true)]
    [InlineData("room", 5, 3, "search", -0.5f, true)]
    [InlineData("pet", 2, 3, "health", 200)]
    [InlineData("pet", 2, 5, "health", 600)]
    [InlineData("pet", 1, 4, "speed", 0.1f, true)]
    public void Its_card_counts_from_the_first_moment(string thing, int id, int step, string what, float more, bool isShare = false)
    {
        // Stars count for every suit that he has, worn or not.
        if (thing == "suit") AccountManager.Instance.UnlockSkinStar[id] = step;
        Enter(false);
        float bare = Read(what);
        if (thing == "suit") AccountManager.Instance.SkillDressed = id;
        else if (thing == "look") AccountManager.Instance.DressWeaponSkin((EWeaponType)WeaponSkin.Get(id)!.WeaponId, id);
        else if (thing == "mod") WeaponManager.Instance.ModDic[id] = true;
        else if (thing == "room") ShelterManager.Instance.ShelterLevel[id] = step;
        else Seat(id, (EQuality)step);
        Enter(false);
        Assert.Equal(Hero.chaProp.hp, Hero.resource.hp);
        Assert.Equal(isShare ? bare * (1 + more) : bare + more, Read(what), MathF.Max(0.002f * bare, 0.001f));
    }

    /// <summary>As its shelf says, whose search time is for finished chapters.</summary>
    [Theory]
    [InlineData("month", 0, 0)]
    [InlineData("life", 1, 2)]
    public void The_supreme_card_gives_its_comforts_from_the_next_battle_on(string card, int speeds, int rows)
    {
        ChapterManager.Instance.ChangeChapter(2);
        Enter(false);
        (int, int, int, int) bare = Comforts();
        float search = SearchSeconds();
        Assert.True(SDKManager.OnPurchaseComplete(new() { ProductId = "com.kestrune.supreme." + card, TransactionID = card }));
        Enter(false);
        Assert.Equal((bare.Item1 + Constants.REVIVE_NUM_BY_MONTH_CARD, bare.Item2 + 1, bare.Item3 + speeds, bare.Item4 + rows * Constants.BAG_WIDTH), Comforts());
        Assert.Equal(search * (1 + Constants.LIFE_SUPREME_SEARCH_SPEED_DELTA), SearchSeconds(), 0.001f);

        static (int, int, int, int) Comforts() =>
            (Hero.data.MoreRevive, Hero.data.LearnRerollMax, BattleWorld.Battle.data.SpeedList.Count, ((PlayerBagState)Hero.bagState).BagUnlockCount);
    }

    /// <summary>The gun is seen in his hands. Of all other weapons a fight shows only what they send out.</summary>
    [Fact]
    public void A_look_that_costs_something_is_seen_in_the_fight()
    {
        foreach (WeaponSkin.Data look in WeaponSkin.Keys.Select(static id => WeaponSkin.Get(id)!).Where(static look => look.UnlockNum > 0 && look.WeaponId != Gun))
        {
            AccountManager.Instance.DressWeaponSkin((EWeaponType)look.WeaponId, look.Id);
            Enter(false);
            Hero.Learn(look.WeaponId, true);
            Assert.NotEqual(Bullet.Get(look.WeaponId)!.Prefab, BattleWorld.Battle.propertyManager.GetBulletProp(Hero.Id, look.WeaponId)!.Prefab);
        }
    }

    /// <summary>Of each number that stones, stars and rooms give, the smallest and the largest there is.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_number_arrives(bool isMatch)
    {
        // What else the rare ones do is read elsewhere.
        foreach (int id in BattleLearn.Keys) BattleLearn.Get(id)!.GemEffectLogic = null;
        Source[] sources = [.. Sources()];
        List<string> broken = [];
        foreach ((string column, Number number) in Numbers)
        {
            Source[] giving = [.. sources.Where(source => source.ValueOf(column) > 0).OrderBy(source => source.ValueOf(column))];
            if (giving.Length == 0) broken.Add($"nothing gives {column}");
            else if (!isMatch || number.InMatch)
                foreach (Source source in new[] { giving[0], giving[^1] }) Compare(source, column, number, isMatch, broken);
        }
        Assert.True(broken.Count == 0, string.Join('\n', broken));
    }

    void Compare(Source source, string column, Number number, bool isMatch, List<string> broken)
    {
        float value = source.ValueOf(column);
        Enter(isMatch);
        float bare = number.Read(source.Weapon);
        source.Use(true);
        Enter(isMatch);
        float given = number.Read(source.Weapon), promised = number.Becomes(bare, value);
        if (MathF.Abs(given - promised) > 0.003f * promised) broken.Add($"{column} {value}: {bare} becomes {given}, not {promised}");
        source.Use(false);
    }

    float Read(string what)
    {
        foreach (int weapon in new[] { Flask, Sabers }) Hero.Learn(weapon, true);
        return what switch
        {
            "health" => Hero.resource.hp,
            "speed" => Hero.RealSpeed,
            "critical chance" => CriticalChance(),
            "damage" => Strike(),
            "bullets" => Hero.GetSkillObj(Gun)!.Data.Round,
            "blast" => BattleWorld.Battle.propertyManager.GetBombProp(Hero.Id, Flask)!.BombRange,
            "blades" => Hero.GetSkillObj(Sabers)!.Data.BulletScale,
            "search" => SearchSeconds(),
            _ => throw new ArgumentException(what),
        };
    }

    static void Seat(int pet, EQuality quality)
    {
        AccountManager.Instance.PlayerLv = Math.Max(AccountManager.Instance.PlayerLv, PetManager.seatUnlockLv[0]);
        PetManager.Instance.PetDataDict[pet] = new() { id = pet, lv = 1, quality = quality };
        Assert.True(PetManager.Instance.UpPet(pet));
    }

    /// <param name="Read">What the player feels, with a weapon that the row may name.</param>
    /// <param name="Becomes">What that is with the number, by what it was without.</param>
    /// <param name="InMatch">Matches have what it works on.</param>
    sealed record Number(Func<int, float> Read, Func<float, float, float> Becomes, bool InMatch = true);

    /// <summary>By the column that gives them.</summary>
    Dictionary<string, Number> Numbers => new()
    {
        ["Hp"] = new(static _ => Hero.resource.hp / Hero.unitNumerical.RobotProperty!.HpDelta, static (bare, value) => bare + value),
        ["Atk"] = new(_ => Strike(), static (bare, value) => bare * (1 + value / CharacterProperty.Get(HeroId)!.Atk)),
        ["Speed"] = new(static _ => Hero.RealSpeed, Rise),
        ["CritRatio"] = new(_ => CriticalChance(), static (bare, value) => bare + value),
        ["Crit"] = new(_ => Strike(critical: 1), static (bare, value) => bare * (1 + value / CharacterProperty.Get(HeroId)!.Crit)),
        ["BombAtk"] = new(_ => Blast(), Rise),
        ["TrapAtk"] = new(_ => Burn(), Rise),
        ["SeriesDmgDelta"] = new(weapon => Strike(weapon), Rise),
        ["WeaponDmgDelta"] = new(weapon => Strike(weapon), Rise),
        ["FixDoor"] = new(static _ => MendedDoor(), static (bare, value) => bare * 2 * value, InMatch: false),
    };

    static float Rise(float bare, float share) => bare * (1 + share);

    /// <summary>A row, and how to have it or to have it no more.</summary>
    sealed record Source(object Row, Action<bool> Use)
    {
        /// <summary>One that its number is about.</summary>
        public int Weapon => Field("WeaponType") is EWeaponType[] and [var weapon, ..] ? (int)weapon
            : Field("SeriesType") is ESeriesType[] and [var series, ..] ? NumericalManager.AllWeaponType.Select(static type => (int)type)
            .First(type => Skill.Get(type)!.Series == (int)series)
            : Gun;

        public float ValueOf(string column) => Field(column) switch { int whole => whole, float number => number, float[] and [var first, ..] => first, _ => 0 };

        object? Field(string column) => Row.GetType().GetField(column)?.GetValue(Row);
    }

    static IEnumerable<Source> Sources()
    {
        foreach (EQuality quality in Enum.GetValues<EQuality>().Where(static quality => quality is >= EQuality.Quality1 and <= EQuality.Quality7))
            foreach (Stone.Data stone in Stones(quality))
                yield return new(stone, isOn => StoneManager.Instance.dressedStones[stone.Part][stone.Type - 1] = isOn ? stone.Id : 0);
        Dictionary<int, int> stars = AccountManager.Instance.UnlockSkinStar, rooms = ShelterManager.Instance.ShelterLevel;
        foreach ((int suit, int star) in SkinStar.Keys)
            yield return new(SkinStar.Get((suit, star))!, isOn => stars[suit] = isOn ? star : 0);
        foreach ((int room, int level) in ShelterUnlock.Keys)
            yield return new(ShelterUnlock.Get((room, level))!, isOn => rooms[room] = isOn ? level : 0);
    }
}
