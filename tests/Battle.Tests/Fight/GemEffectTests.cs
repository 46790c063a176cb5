using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Where the abilities of gems, suits and finds end. What they give is read in <see cref="PromiseTests"/>.</summary>
public sealed class GemEffectTests
{
    const int Hits = 400;

    static PlayerCharState Hero => BattleWorld.Hero;
    static SkillObj Gun => Hero.GetSkillObj(100)!;

    [Theory]
    [InlineData("AddDamageByBossEffect", """{"atkDelta":0.5}""", "", 1)]
    [InlineData("AddDamageByEnemyHpEffect", """{"atkDelta":0.5,"hpRate":0.4}""", "weak", 1)]
    [InlineData("AddDamageByNegativeStateEffect", """{"atkDelta":0.5}""", "", 1)]
    [InlineData("HitAddDamageByDebuff", """{"atkDelta":0.2,"maxLayer":1}""", "slow bleeding", 1.2f)]
    [InlineData("AddDamageByCharHpEffect", """{"atkDelta":0.5}""", "", 1)]
    [InlineData("AddDamageByCrazyEnemyEffect", """{"atkDelta":0.5}""", "", 1)]
    [InlineData("MachineBulletToIce", """{"dmgDelta":0.4,"buffId":11}""", "", 1)]
    public void A_hit_takes_no_more_than_it_should(string logic, string param, string state, float factor)
    {
        using ShootingRange range = new();
        UnitWorld.Disarm(Hero);
        Hero.unitNumerical.SeriesCritRatio[ESeriesType.PHY] = 0;
        EnemyCharState target = range.Place(2004, 20);
        if (state.Contains("slow")) target.AddBuff(Hero, Gun, Lasting(11));
        if (state.Contains("bleeding")) target.AddBuff(Hero, Gun, Lasting(21));
        if (state == "weak") target.resource = new(target.chaProp.hp / 3, 0);
        float plain = Strike(target);
        Give(logic, param);
        Assert.InRange(Strike(target) / plain, factor * 0.97f, factor * 1.03f);
    }

    [Fact]
    public void The_first_hits_do_nothing_to_the_hero()
    {
        using ShootingRange range = new(isSafe: false);
        Give("IgnoreDamageCountAndBackDamageEffect", """{"ignoreCount":2,"backDamageDelta":1}""");
        EnemyCharState foe = range.Place(2001, 20);
        int[] lost = new int[3];
        for (int i = 0; i < lost.Length; i++)
        {
            int before = Hero.resource.hp;
            Hit(foe, Hero, foe.skills[0]);
            lost[i] = before - Hero.resource.hp;
        }
        Assert.Equal([0, 0], lost[..2]);
        Assert.True(lost[2] > 0);
        Assert.Equal(2 * (int)Hero.unitNumerical.Atk, ShootingRange.Lost(foe));
    }

    [Theory, InlineData(1052, "HitAddSpeedDelta", 222), InlineData(1053, "HitAddAtkDelta", 232)]
    public void What_a_hit_gives_the_hero_doesnt_cut_short_what_he_has_found(int find, string logic, int buffId)
    {
        using ShootingRange range = new(isSafe: false);
        Give(logic, $$"""{"buffId":{{buffId}},"cd":6}""");
        EnemyCharState foe = range.Place(2001, 20);
        Hero.unitLearn.Learn(BattleMoney.Get(find)!.LearnId, false);
        BuffObj buff = Hero.GetBuff(BuffTemplate.Get(buffId)!.BId)!;
        float found = buff.duration;
        Hit(foe, Hero, foe.skills[0]);
        Assert.Equal(found, buff.duration);
    }

    /// <summary>Nobody would see why he falls.</summary>
    [Fact]
    public void A_hit_may_kill_at_once_but_never_a_hero()
    {
        using ShootingRange range = new(isSafe: false);
        Give("HitAddKillRatio", """{"killRatio":1,"cd":0}""");
        EnemyCharState foe = range.Place(2004, 20);
        foreach (UnitState one in (UnitState[])[Hero, foe]) Hit(Hero, one, Gun);
        Assert.Equal((false, true), (Hero.dead, foe.dead));
    }

    [Fact]
    public void A_magnifier_speeds_up_the_next_searches_and_its_buff_counts_them()
    {
        using ShootingRange range = new();
        Hero.unitLearn.Learn(BattleMoney.Get(1051)!.LearnId, false);
        BuffObj buff = Hero.GetBuff(BuffTemplate.Get(211)!.BId)!;
        MapSearchPoint[] points = [.. MapObj.Instance.GetSearchPoints().OfType<MapSearchPoint>().Take(4)];
        float usual = points[3].GetMaxBarTime();
        List<int> left = [buff.stack];
        foreach (MapSearchPoint point in points)
        {
            MessageCenter.Broadcast(MessageConst.StartSearchPointBar, [point]);
            left.Add(buff.stack);
        }
        Assert.Equal([3, 2, 1, 0, 0], left);
        Assert.Equal([true, true, true, false], points.Select(static point => point.IsSpeedUpFromDrop));
        Assert.Equal(usual, points[3].GetMaxBarTime());
        Assert.True(points[0].goSpeedUp.IsOn);
        while (!points[0].IsFinish) points[0].GetItem(Hero);
        Assert.False(points[0].goSpeedUp.IsOn);
    }

    [Fact]
    public void Whoever_comes_back_to_life_sees_what_he_still_has()
    {
        const int bullets = 109, magnifiers = 1051;
        using ShootingRange range = new(isSafe: false);
        UnitWorld.Disarm(Hero);
        Hero.unitLearn.Learn(BattleMoney.Get(magnifiers)!.LearnId, false);
        Hero.Learn(bullets, true);
        MessageCenter.Broadcast(MessageConst.StartSearchPointBar, [MapObj.Instance.GetSearchPoints().OfType<MapSearchPoint>().First()]);
        Hero.data.Revive();
        Hero.Kill();
        Assert.Empty(Hero.buffs);
        range.Host.RunUntil(static () => !Hero.dead, 6);
        Assert.Equal((2, 100), (Hero.GetBuff(21)?.stack, Hero.GetBuff(7)?.stack));
        Assert.Empty(range.Errors);
    }

    [Fact]
    public void Rare_stones_teach_the_hero_something()
    {
        using BattleWorld world = new();
        (int revives, int attack, int refreshes) = (Hero.data.ReviveList.Count, Hero.data.ExtAtk, Hero.data.LearnRerollMax);
        BattleWorld.Battle.ExitBattle();
        foreach ((EEquipPart part, int[] slots) in StoneManager.Instance.dressedStones)
            for (int kind = 1; kind <= slots.Length; kind++) slots[kind - 1] = 1000 * (int)part + 100 * kind + (int)EQuality.Quality5;
        world.StartBattle();
        world.Host.Run(2);
        Assert.Equal((revives + 1, refreshes + 1), (Hero.data.ReviveList.Count, Hero.data.LearnRerollMax));
        Assert.True(Hero.data.ExtAtk > attack);
        Assert.Empty(world.Errors);
    }

    /// <summary>Teaches the hero a card that has this ability and nothing else.</summary>
    static void Give(string logic, string param)
    {
        BattleLearn.Data card = BattleLearn.Get(125)!;
        (string? oldLogic, string? oldParam) = (card.GemEffectLogic, card.GemEffectParam);
        (card.GemEffectLogic, card.GemEffectParam) = (logic, param);
        Hero.Learn(card.ID, true);
        (card.GemEffectLogic, card.GemEffectParam) = (oldLogic, oldParam);
    }

    static BuffTemplate.Data Lasting(int id)
    {
        BuffTemplate.Data row = BuffTemplate.Copy(id)!;
        row.Time = 10000;
        return row;
    }

    /// <summary>What a hit of the gun takes on the average.</summary>
    static float Strike(EnemyCharState target)
    {
        int before = target.resource.hp;
        for (int i = 0; i < Hits; i++) Hit(Hero, target, Gun);
        return (before - target.resource.hp) / (float)Hits;
    }

    static void Hit(UnitState attacker, UnitState target, SkillObj skill)
    {
        BattleWorld.Battle.damageManager.DoDamage(attacker, target, skill, null!, default, DamageType.Bullet, 0, 0, []);
        BattleWorld.Battle.damageManager.FixedUpdate(0);
    }
}
