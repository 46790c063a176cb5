using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

public sealed class DamageTests
{
    /// <summary>200 attack, times what the shot makes of it, and what its weapon is worth.</summary>
    [Fact]
    public void A_hit_of_each_weapon_deals_what_its_rows_say()
    {
        using ShootingRange range = new();
        (int Weapon, DamageType Type, int Damage)[] expected =
        [
            (100, DamageType.Bullet, 120), (200, DamageType.Bomb, 520), (200, DamageType.Trap, 100), (300, DamageType.Bomb, 600), (500, DamageType.Bullet, 400),
            (600, DamageType.Bullet, 240), (1000, DamageType.Bomb, 800), (1100, DamageType.Bullet, 240),
        ];
        foreach (int weapon in expected.Select(one => one.Weapon).Distinct()) BattleWorld.Hero.Learn(weapon, true);
        range.Place(2004, 2);
        range.Place(2004, -1.6f);
        range.Host.Run(8);
        foreach ((int weapon, DamageType type, int damage) in expected)
        {
            int[] dealt = [.. range.Hits.Where(hit => hit.Weapon == weapon && hit.Type == type && !hit.IsCrit).Select(hit => hit.Damage)];
            Assert.True(dealt.Length > 0, $"{weapon} by {type} never hit");
            float worth = damage * Weapon.Get(weapon)!.AtkDelta;
            Assert.All(dealt, one => Assert.InRange(one, worth * 0.95f - 1, worth * 1.05f + 1));
        }
    }

    /// <summary>Each look promises it, worn or not.</summary>
    [Fact]
    public void All_looks_that_the_player_owns_make_his_rifles_critical_hits_harder()
    {
        using ShootingRange range = new();
        float crit = 0;
        MessageCenter.Register(MessageConst.BattleLaterCalc, args => crit = ((DamageInfo)args[0]).crit);
        range.Place(2004, 2);
        range.RunUntilHits(100, 1);
        float before = crit;
        AccountManager.Instance.WeaponUnlockSkins.AddRange(WeaponSkin.Keys.Except(AccountManager.Instance.WeaponUnlockSkins));
        range.RunUntilHits(100, range.Hits.Count + 1);
        Assert.Equal(0.14f, crit - before, 0.001f);
    }

    [Fact]
    public void Enemies_strike_by_their_own_rules()
    {
        using ShootingRange range = new(isSafe: false);
        EnemyCharState walker = range.Place(2001, 1);
        range.Host.RunUntil(() => BattleWorld.Hero.resource.hp < BattleWorld.Hero.chaProp.hp, 10);
        float strike = CharacterProperty.Get(2001)!.Atk * BattleWorld.Battle.data.chapterConfig.EnemyAtkDelta;
        Assert.InRange(ShootingRange.Lost(BattleWorld.Hero), 0.95f * strike, 1.05f * strike);
        BattleWorld.Hero.immuneTime = 5;
        int left = BattleWorld.Hero.resource.hp;
        range.Host.RunUntil(() => range.Hits.Count(hit => hit.Attacker == walker) == 2, 5);
        Assert.Equal(left, BattleWorld.Hero.resource.hp);
    }

    [Fact]
    public void Danger_gives_enemies_health_speed_and_strength()
    {
        using ShootingRange range = new(isSafe: false);
        EnemyCharState calm = range.Place(2001, 12);
        float speed = calm.RealSpeed, strike = CharacterProperty.Get(2001)!.Atk * BattleWorld.Battle.data.chapterConfig.EnemyAtkDelta;
        BattleWorld.Battle.GetModule<PVEManager>()!.danger.SetCurStage(DangerStage.Count);
        DangerStage.Data stage = DangerStage.Get(DangerStage.Count)!;
        EnemyCharState wild = range.Place(2001, 1);
        Assert.Equal(1 + stage.Hp[0], (float)wild.chaProp.hp / calm.chaProp.hp, 0.01f);
        Assert.Equal(1 + stage.Speed[0], wild.RealSpeed / speed, 0.01f);
        range.Host.RunUntil(() => range.Hits.Exists(hit => hit.Attacker == wild && !hit.IsCrit), 20);
        Assert.Equal((1 + stage.Atk[0]) * strike, range.Hits.Find(hit => hit.Attacker == wild && !hit.IsCrit)!.Damage, 1f);
        BattleWorld.Battle.propertyManager.GetCharacterProp(wild.Id)!.CritRatio = 1;
        wild.ReCalcBaseProperty();
        range.Host.RunUntil(() => range.Hits.Exists(hit => hit.Attacker == wild && hit.IsCrit), 20);
        Assert.Equal(CharacterProperty.Get(2001)!.Crit * (1 + stage.Atk[0]) * strike, range.Hits.Find(hit => hit.Attacker == wild && hit.IsCrit)!.Damage, 1f);
    }

    [Fact]
    public void Stacks_run_out_one_after_another_and_ticks_drop_what_is_over()
    {
        using ShootingRange range = new();
        EnemyCharState target = range.Place(2001, 30);
        BuffTemplate.Data row = new() { BId = 3, Ratio = 1, Stack = 1, MaxStack = 3, Time = 2, Tick = 0.5f };
        for (int i = 0; i < 5; i++) target.AddBuff(BattleWorld.Hero, BattleWorld.Hero.skills[0], row);
        BuffObj buff = target.GetBuff(3)!;
        Assert.Equal(3, buff.stack);
        Assert.Equal(6, buff.duration, 0.001f);
        int[] stacks = new int[22];
        for (int i = 0; i < stacks.Length; i++)
        {
            buff.OnFixedUpdate(0.3f);
            stacks[i] = buff.stack;
        }
        // A step that ends a stack begins the next.
        Assert.Equal([3, 3, 3, 3, 3, 3, 3, 2, 2, 2, 2, 2, 2, 2, 1, 1, 1, 1, 1, 1, 1, 0], stacks);
        Assert.Equal(11, buff.ticked);
    }
}
