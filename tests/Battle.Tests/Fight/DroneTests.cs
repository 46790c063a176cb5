using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Drones, and what the cards make of them.</summary>
public class DroneTests : IDisposable
{
    const int Weapon = 400, Lightning = 450, Drone = 1401, StormDrone = 1402;

    readonly ShootingRange range;

    public DroneTests() : this(false) { }

    protected DroneTests(bool isMatch)
    {
        range = new(isMatch: isMatch);
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        Hero.GetSkillObj(100)!.NoOnTrigger = true;
        Hero.Learn(Weapon, true);
    }

    static PlayerCharState Hero => BattleWorld.Hero;
    static SummonerState Summoner => Hero.GetSkillObj(Weapon)!.summoner!;

    public void Dispose() => range.Dispose();

    [Fact]
    public void A_drone_hovers_over_its_hero_and_fires_as_often_as_it_has_hit_points()
    {
        DroneCharState drone = Call();
        Assert.InRange(Vector2.Distance(drone.GetPosition(), drone.OverHead(new(0, 0.5f))), 0, 1.2f);
        Summoner.StopSummon = true;
        drone.resource = new(3, 0);
        CharState target = range.Bring(2004, 5);
        range.Host.RunUntil(() => drone.isReleased, 20);
        Assert.Equal(3, range.Hits.Count(hit => hit.Attacker == drone));
        Assert.True(ShootingRange.Lost(target) > 0);
        Assert.Empty(Summoner.summonCharList);
        Assert.Equal(range.Hits.Count, range.Hits.Count(static hit => hit.Weapon == Weapon));
        Assert.Empty(range.Errors);
    }

    /// <summary>One sees how many there are, and how he is.</summary>
    [Fact]
    public void Drones_hover_in_an_arc_over_his_bar()
    {
        Hero.Learn(403, true);
        range.Host.RunUntil(static () => Summoner.summonCharList.Count == 3, 20);
        range.Host.Run(1);
        Vector2[] places = [.. Summoner.summonCharList.Select(static drone => drone.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY)).OrderBy(static place => place.X)];
        for (int i = 1; i < places.Length; i++) Assert.True(places[i].X - places[i - 1].X > 1.2f);
        Assert.All(places, static place => Assert.True(place.Y - Hero.hpBar!.Owner.Position.Y > 0.7f));
    }

    /// <summary>In a match that is the player, who couldn't see himself for them.</summary>
    [Fact]
    public void A_drone_keeps_away_from_the_face_of_its_prey()
    {
        DroneCharState drone = Call();
        CharState target = range.Bring(2004, 5);
        float nearest = float.MaxValue;
        for (int frame = 0; frame < 300 && !drone.isReleased; frame++)
        {
            range.Host.Frame();
            nearest = MathF.Min(nearest, Vector2.Distance(drone.GetPosition(), target.PointAt(Constants.BATTLE_POINT_AIM_KEY)));
        }
        Assert.InRange(nearest, 1, drone.mainSkill.Data.AtkRange);
    }

    /// <summary>It thinks twice a second, and flies to where his head was then.</summary>
    [Fact]
    public void A_drone_keeps_up_with_a_running_hero_without_a_stop()
    {
        DroneCharState drone = Call();
        int still = 0;
        for (int frame = 0; frame < 180; frame++)
        {
            Vector2 last = drone.GetPosition();
            Hero.OnMove(-1, 0);
            range.Host.Frame();
            // The first second is for the start.
            if (frame >= 60 && drone.GetPosition() == last) still++;
        }
        Assert.Equal(0, still);
        Assert.InRange(Vector2.Distance(drone.GetPosition(), Hero.GetPosition()), 0, 7);
    }

    /// <summary>Else it would be before his face for as long as he climbs.</summary>
    [Fact]
    public void A_drone_rises_and_sinks_with_its_hero()
    {
        DroneCharState drone = Call();
        range.Host.Run(1);
        float over = Height();
        foreach (int way in (int[])[1, -1])
        {
            for (int frame = 0; frame < 45; frame++)
            {
                Hero.SetPosition(Hero.GetPosition() + new Vector2(0, way * 0.08f));
                range.Host.Frame();
                Assert.InRange(Height() - over, -0.3f, 0.3f);
            }
        }

        float Height() => drone.GetPosition().Y - Hero.GetPosition().Y;
    }

    [Fact]
    public void Cards_reach_the_drones_of_today_and_of_tomorrow()
    {
        Hero.Learn(401, true);
        DroneCharState first = Call();
        Hero.Learn(404, true);
        Hero.Learn(405, true);
        Hero.Learn(406, true);
        first.Kill();
        range.Host.Run(1);
        DroneCharState second = Call();
        foreach (DroneCharState drone in new[] { first, second })
        {
            Assert.Equal(1.3f, BattleWorld.Battle.propertyManager.GetSkillProp(drone.Id, Lightning)!.Atk1, 3);
            Assert.Equal(Bullet.Get(Lightning)!.PassNum + 1, BattleWorld.Battle.propertyManager.GetBulletProp(drone.Id, Lightning)!.PassNum);
            Assert.Equal(11, drone.chaProp.hp);
        }
        Assert.Equal(11, second.resource.hp);
        Assert.Single(second.mainSkill.effectList);
    }

    /// <summary>A talent has a skill of its own for that.</summary>
    [Fact]
    public void Cards_reach_drones_that_a_talent_calls()
    {
        SkillObj talent = new();
        talent.OnInit(Hero, new() { SkillId = 1, TypeSkillId = Weapon });
        SummonerState caller = talent.summoner = new();
        caller.Init(new() { CharIds = [Drone], Num = 1 }, Hero, talent);
        caller.ForceSummon(new());
        Hero.Learn(401, true);
        Assert.Equal(1.3f, BattleWorld.Battle.propertyManager.GetSkillProp(caller.summonCharList[0].Id, Lightning)!.Atk1, 3);
    }

    [Fact]
    public void More_shots_are_there_at_once()
    {
        DroneCharState drone = Call();
        drone.resource = new(2, 0);
        Hero.Learn(404, true);
        Assert.Equal(5, drone.resource.hp);
    }

    /// <summary>Two at first; one more comes with the card, and none because the hero couldn't act for a moment.</summary>
    [Fact]
    public void There_are_as_many_as_the_cards_say()
    {
        range.Host.Run(10);
        Assert.Equal(2, Summoner.summonCharList.Count);
        Hero.Learn(403, true);
        range.Host.Run(4);
        Assert.Equal(3, Summoner.summonCharList.Count);
        for (int i = 0; i < 2; i++)
        {
            Hero.AddBuff(Hero, null, BuffTemplate.Get(21)!);
            range.Host.Run(8);
        }
        Assert.Equal(3, Summoner.summonCharList.Count);
    }

    [Fact]
    public void A_drone_that_changes_keeps_its_hero_its_target_and_its_shots()
    {
        DroneCharState drone = Call();
        CharState target = range.Bring(2004, 3);
        range.Host.RunUntil(() => drone.target == target, 5);
        (SkillObj weapon, Engine.Physics.Collider body, int shots) = (drone.mainSkill, drone.collider!, drone.resource.hp);
        float attack = Hero.unitNumerical.Hp;
        Vector2 place = drone.GetPosition();
        drone.ChangeCharId(StormDrone);
        Assert.Equal((StormDrone, shots, target, Hero, Summoner), (drone.characterData.Id, drone.resource.hp, drone.target, drone.player, drone.summoner));
        Assert.NotSame(weapon, drone.mainSkill);
        Assert.Equal(place, drone.GetPosition());
        Assert.Equal(attack, Hero.unitNumerical.Hp);
        Dictionary<Engine.Physics.Collider, UnitState> bodies = BattleWorld.Battle.units.collider2D2Unit;
        Assert.Same(drone, bodies[drone.collider!]);
        Assert.DoesNotContain(body, bodies.Keys);
        range.Host.RunUntil(() => range.Hits.Exists(hit => hit.Attacker == drone), 5);
        Assert.Empty(range.Errors);
    }

    /// <summary>Whether they were learnt before or after.</summary>
    [Fact]
    public void What_makes_drones_better_makes_storm_drones_better()
    {
        const int Storm = 451;
        Hero.Learn(401, true);
        Hero.Learn(406, true);
        DroneCharState drone = Call();
        drone.ChangeCharId(StormDrone);
        Hero.Learn(405, true);
        Hero.Learn(408, true);
        Assert.Equal(1.3f, drone.mainSkill.Data.Atk1, 3);
        Assert.Equal(Bullet.Get(Storm)!.PassNum + 1, BattleWorld.Battle.propertyManager.GetBulletProp(drone.Id, Storm)!.PassNum);
        Assert.Equal(["DroneHitAddAtk", "DroneHitTriggerSkill"], drone.mainSkill.effectList.Select(static effect => effect.EffectName));
        Assert.Empty(range.Errors);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(3, 3)]
    [InlineData(9, 4)]
    public void Lightning_leaps_to_each_enemy_once(int most, int struck)
    {
        DroneCharState drone = Call();
        drone.mainSkill.NoOnTrigger = true;
        CharState[] targets = [.. new[] { 2f, 3, 4, 5 }.Select(distance => range.Bring(2004, distance))];
        range.Host.Run(0.1f);
        BattleWorld.Battle.propertyManager.GetBulletProp(drone.Id, Lightning)!.PassNum = most;
        drone.mainSkill.RefreshTarget();
        drone.mainSkill.OnTrigger();
        range.Host.Run(0.1f);
        Assert.Equal(struck, range.Hits.Count);
        Assert.Equal(struck, targets.Count(static target => ShootingRange.Lost(target) > 0));
    }

    [Fact]
    public void Each_strike_at_the_same_enemy_hurts_more()
    {
        Hero.Learn(406, true);
        DroneCharState drone = Call();
        Summoner.StopSummon = true;
        range.Bring(2004, 3);
        range.Host.RunUntil(() => range.Hits.Count(static hit => !hit.IsCrit) >= 7, 20);
        int[] damage = [.. range.Hits.Where(hit => hit.Attacker == drone && !hit.IsCrit).Select(static hit => hit.Damage)];
        Assert.InRange((float)damage[^1] / damage[0], 1.5f, 2.2f);
    }

    /// <summary>Learnt so often that chance has no say. Rockets and dives burst, sparks are weaker than the lightning.</summary>
    [Theory]
    [InlineData(407, 4, DamageType.Bomb, 250, 600)]
    [InlineData(408, 1, DamageType.Bullet, 30, 120)]
    [InlineData(409, 1, DamageType.Bomb, 600, 1500)]
    public void Talents_reach_one_enemy_alone(int card, int times, DamageType type, int least, int most)
    {
        DroneCharState drone = Call();
        for (int i = 0; i < times; i++) Hero.Learn(card, true);
        range.Bring(2004, 4);
        range.Host.RunUntil(() => range.Hits.Exists(hit => hit.Type == type && hit.Damage >= least && hit.Damage <= most), 30);
        Assert.Equal(card == 409, drone.isReleased);
        Assert.Empty(range.Errors);
    }

    [Fact]
    public void Drones_grow_after_four_attacks()
    {
        Hero.Learn(410, true);
        DroneCharState drone = Call();
        range.Bring(2004, 3);
        range.Host.RunUntil(() => drone.characterData.Id == StormDrone, 15);
        Assert.Equal(4, drone.resource.hp);
        Assert.Equal(4, range.Hits.Count(hit => hit.Attacker == drone));
        Assert.Empty(range.Errors);
    }

    DroneCharState Call()
    {
        int before = Summoner.summonCharList.Count;
        range.Host.RunUntil(() => Summoner.summonCharList.Count > before, 5);
        range.Host.Run(0.1f);
        DroneCharState drone = (DroneCharState)Summoner.summonCharList[^1];
        Assert.Equal(Drone, drone.characterData.Id);
        return drone;
    }
}
