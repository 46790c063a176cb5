using Engine.Drawing;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Battle;

/// <summary>Cards that let the bubble shield strike back.</summary>
public class ShieldTests : IDisposable
{
    const int Weapon = 900;

    readonly ShootingRange range;

    public ShieldTests() : this(false) { }

    protected ShieldTests(bool isMatch)
    {
        range = new(isSafe: false, isMatch: isMatch);
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        Hero.GetSkillObj(100)!.NoOnTrigger = true;
        Hero.Learn(Weapon, true);
        Hero.GetSkillObj(Weapon)!.NoOnTrigger = true;
    }

    static PlayerCharState Hero => BattleWorld.Hero;

    public void Dispose()
    {
        Assert.Empty(range.Errors);
        range.Dispose();
    }

    /// <summary>A hit on the shield hurts the attacker; one on bare skin doesn't.</summary>
    [Fact]
    public void It_hits_back_while_it_holds()
    {
        Hero.Learn(903, true);
        CharState enemy = range.Bring(2004, 1);
        HitBy(enemy);
        Assert.Equal(0, ShootingRange.Lost(enemy));
        Give(300);
        HitBy(enemy);
        // As the armory says, or half as much again.
        Assert.InRange(ShootingRange.Lost(enemy) / WeaponValues.GetDamage(Weapon, EWeaponProperty.BulletAttack, 1), 0.95f, 1.6f);
    }

    [Fact]
    public void It_bursts_when_it_breaks()
    {
        Hero.Learn(904, true);
        CharState near = range.Bring(2004, 1.5f), far = range.Bring(2004, 5);
        Give(300);
        Take(299);
        Assert.Equal(0, ShootingRange.Lost(near));
        Assert.Null(Hero.prefab.FindBelow("BubbleBurst"));
        Take(1);
        Assert.NotNull(Hero.prefab.FindBelow("BubbleBurst"));
        Assert.True(ShootingRange.Lost(near) > 500);
        Assert.Equal(0, ShootingRange.Lost(far));
    }

    [Fact]
    public void Broken_it_lets_its_owner_dodge()
    {
        Hero.Learn(905, true);
        Give(300);
        Assert.Equal(0, Hero.Prop.Miss);
        Take(300);
        Assert.Equal(0.6f, Hero.Prop.Miss, 0.001f);
        range.Host.Run(3.2);
        Assert.Equal(0, Hero.Prop.Miss);
    }

    /// <summary>Also after it was broken and rose again at once, and after a death.</summary>
    [Fact]
    public void It_strengthens_its_owner_while_it_holds()
    {
        Hero.Learn(906, true);
        Expect(0);
        Give(10);
        Expect(0.2f);
        Hero.ModResource(new(-10, 0));
        Hero.ModResource(new(0, 10));
        Expect(0.2f);
        Take(10);
        Expect(0);
        Give(10);
        Hero.Kill();
        range.Host.Run(0.1);
        Hero.Reset();
        Hero.RestProp(1);
        Give(10);
        Expect(0.2f);

        void Expect(float more)
        {
            range.Host.Run(0.1);
            Assert.Equal(more, Hero.Prop.AtkPlusDelta, 0.001f);
        }
    }

    [Fact]
    public void Full_it_strengthens_the_gun()
    {
        Hero.Learn(907, true);
        SkillObj gun = Hero.GetSkillObj(100)!;
        Give(Hero.chaProp.shield - 1);
        Assert.Equal(1, gun.Data.Atk1);
        Give(1);
        Assert.Equal(1.5f, gun.Data.Atk1);
        Take(1);
        Assert.Equal(1, gun.Data.Atk1);
    }

    [Fact]
    public void It_drips_soap()
    {
        // A change of the shield leaves some by half.
        Hero.Learn(908, true);
        CharState enemy = range.Bring(2001, 1);
        for (int i = 0; i < 12; i++) Give(10);
        range.Host.Run(1);
        Assert.True(ShootingRange.Lost(enemy) > 50);
        Assert.NotNull(enemy.GetBuff(1));
    }

    /// <summary>It hung in the air where a vehicle had been.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Its_soap_lies_on_the_floor(int vehicle)
    {
        if (vehicle > 0) MapObj.AddVehicle(vehicle, Hero.GetPosition()).GetIn(Hero);
        Hero.Learn(908, true);
        for (int i = 0; i < 12; i++) Give(10);
        SpriteRenderer[] soap = [.. BattleRoot.GetLayer(EBattleLayer.GroundTrap).Children.Where(static thing => thing.IsActive)
            .Select(static thing => thing.GetBelow<SpriteRenderer>()!)];
        Assert.NotEmpty(soap);
        Assert.All(soap, static one => Assert.Equal(Hero.GetPosition().Y, one.WorldBounds.Y, 0.2f));
    }

    /// <summary>With its mod, and with every card that shortens its pause.</summary>
    [Fact]
    public void It_never_grows_back_so_fast_that_nothing_hurts_its_owner()
    {
        foreach (int card in new[] { 1217, 901, 901, 991, 127 }) Hero.Learn(card, true);
        Hero.GetSkillObj(Weapon)!.NoOnTrigger = false;
        int health = Hero.resource.hp;
        for (int i = 0; i < 50; i++) Take(Hero.chaProp.hp / 50);
        Assert.True(Hero.resource.hp < health);
    }

    void Give(int shield)
    {
        Hero.ModResource(new(0, shield));
        range.Host.Run(0.1);
    }

    void Take(int points)
    {
        Hero.ModResource(new(-points, 0));
        range.Host.Run(0.1);
    }

    void HitBy(CharState enemy)
    {
        BattleWorld.Battle.damageManager.DoDamage(enemy, Hero, enemy.skills[0], enemy.skills[0], new(0, 0, 0, 1), DamageType.Effect, 0, 0, []);
        range.Host.Run(0.1);
    }
}
