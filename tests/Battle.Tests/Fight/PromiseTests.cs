using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>What suits, stones and pets promise the hero he has from the first moment of a battle, measured where the player feels it.</summary>
public sealed class PromiseTests : IDisposable
{
    const int Shots = 3000;

    readonly ShootingRange range = new();

    static PlayerCharState Hero => BattleWorld.Hero;

    public void Dispose()
    {
        Assert.Empty(range.Errors);
        range.Dispose();
    }

    /// <param name="thing">A suit with its stars, a stone or a pet.</param>
    /// <param name="id">Its row.</param>
    /// <param name="star">Stars of the suit.</param>
    /// <param name="what">What it changes.</param>
    /// <param name="more">By how much.</param>
    /// <param name="isShare">The change is a share of what there was without it.</param>
    [Theory]
    [InlineData("suit", 3, 0, "health", 400)]
    [InlineData("suit", 4, 1, "health", 400)]
    [InlineData("pet", 2, 0, "health", 200)]
    [InlineData("suit", 2, 0, "speed", 0.1f, true)]
    [InlineData("suit", 7, 0, "critical hits", 0.15f)]
    [InlineData("suit", 8, 1, "damage", 0.12f, true)]
    [InlineData("stone", 4205, 0, "damage", 0.25f, true)]
    [InlineData("stone", 4507, 0, "door", 0.3f, true)]
    public void It_counts_from_the_first_moment(string thing, int id, int star, string what, float more, bool isShare = false)
    {
        // Stars count for every suit that he has, worn or not.
        if (thing == "suit") AccountManager.Instance.UnlockSkinStar[id] = star;
        float bare = Begin(what);
        if (thing == "suit") AccountManager.Instance.SkillDressed = id;
        else if (thing == "stone") StoneManager.Instance.dressedStones[(EEquipPart)(id / 1000)][id / 100 % 10 - 1] = id;
        else Seat(id);
        float change = Begin(what) - bare;
        Assert.Equal(isShare ? more * bare : more, change, what == "health" ? 0.5f : MathF.Max(0.02f * bare, 0.03f));
    }

    float Begin(string what)
    {
        BattleWorld.Battle.ExitBattle();
        NumericalManager.Instance.ReCalcSilently();
        range.StartBattle();
        Assert.Equal(Hero.chaProp.hp, Hero.resource.hp);
        return what switch
        {
            "health" => Hero.resource.hp,
            "speed" => Hero.RealSpeed,
            "door" => MendedDoor(),
            "critical hits" => Shoot().Average(static hit => hit.IsCrit ? 1f : 0),
            _ => (float)Shoot().Where(static hit => !hit.IsCrit).Average(static hit => hit.Damage),
        };
    }

    List<ShootingRange.Hit> Shoot()
    {
        EnemyCharState target = range.Place(2004, 20, 100_000_000);
        range.Hits.Clear();
        for (int i = 0; i < Shots; i++) BattleWorld.Battle.damageManager.DoDamage(Hero, target, Hero.GetSkillObj(100)!, null!, default, DamageType.Bullet, 0, 0, []);
        while (range.Hits.Count < Shots) BattleWorld.Battle.damageManager.FixedUpdate(0);
        return range.Hits;
    }

    static float MendedDoor()
    {
        MapBlockDoor door = MapObj.Instance.blockList.OfType<MapBlockDoor>().First();
        for (int i = 0; i < 1000; i++)
        {
            door.OnFixStart();
            door.OnFix();
        }
        return door.DoorState.resource.hp;
    }

    static void Seat(int pet)
    {
        AccountManager.Instance.PlayerLv = PetManager.seatUnlockLv[0];
        PetManager.Instance.PetDataDict[pet] = new() { id = pet, lv = 1, quality = Pet.Get(pet)!.InitQuality };
        Assert.True(PetManager.Instance.UpPet(pet));
    }
}
