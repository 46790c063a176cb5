using ConfigData;
using Engine.Drawing;
using GamePlay.Battle;

namespace Game.Tests.Battle;

public sealed class BulletTests : IDisposable
{
    readonly ShootingRange range = new(seed: 2);
    readonly SkillObj gun;

    public BulletTests()
    {
        gun = BattleWorld.Hero.GetSkillObj(100)!;
        gun.NoOnTrigger = true;
    }

    public void Dispose() => range.Dispose();

    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(1, 1, 2)]
    [InlineData(5, 1, 3)]
    [InlineData(5, 0, 1)]
    public void Goes_through_as_many_as_it_may(int passNum, float passRatio, int hits)
    {
        for (int i = 0; i < 3; i++) range.Place(2004, 3);
        Fire(row => (row.PassNum, row.PassRatio) = (passNum, passRatio), Vector2.UnitX);
        range.Host.Run(0.6);
        Assert.Equal(hits, range.Hits.Count);
    }

    /// <summary>The last of those whom it could hit goes free.</summary>
    [Fact]
    public void A_blast_hits_one_fewer_than_its_row_says()
    {
        const int blast = 150;
        for (int i = 0; i < 8; i++) range.Place(2004, 3);
        BattleWorld.Battle.bombs.AddBomb(gun, null, blast, BattleWorld.Hero.GetPosition() + new Vector2(3, 1));
        range.Host.Run(0.3);
        Assert.Equal(Bomb.Get(blast)!.MaxTarget - 1, range.Hits.Count);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(30)]
    [InlineData(15)]
    public void Hits_the_same_one_again_after_a_while_however_slowly_the_frames_come(int frames)
    {
        EnemyCharState target = range.Place(2004, 1);
        Fire(row => (row.PassNum, row.SameHitInterval, row.Speed, row.Duration) = (99, 0.2f, 0, 4.1f), Vector2.UnitX, 1);
        range.Host.Run(5, 1f / frames);
        Assert.Equal(21, range.Hits.Count(hit => hit.Attacker == BattleWorld.Hero));
        Assert.True(ShootingRange.Lost(target) > 0);
    }

    [Fact]
    public void A_volley_flies_side_by_side_around_its_middle()
    {
        List<BulletState> made = Fire(row => (row.VolleyNum, row.IntervalAngle) = (2, 0), Vector2.UnitX);
        float middle = BattleWorld.Hero.GetPosition().Y + 1;
        Assert.Equal([-0.15f, 0, 0.15f], made.Select(bullet => MathF.Round(bullet.GetPosition().Y - middle, 3)));
    }

    [Fact]
    public void Goes_off_once_even_if_taken_out_twice()
    {
        EnemyCharState target = range.Place(2004, 1);
        List<BulletState> made = Fire(row => (row.Logic, row.PathType, row.Duration, row.BombIds) = ("ThrowTrapBullet", EBulletPath.Throw, 9, [200]), default, 1, target);
        range.Host.Frame();
        BattleWorld.Battle.bullets.ForceRemoveBullet(made[0]);
        BattleWorld.Battle.bullets.RemoveBullet(made[0]);
        range.Host.Run(0.3);
        Assert.Single(range.Hits);
        Assert.Empty(gun.fireBulletList);
    }

    /// <summary>A fifth of a second for each unit, within limits.</summary>
    [Theory]
    [InlineData(0.5f, 0.2f)]
    [InlineData(4, 0.8f)]
    [InlineData(11, 1.2f)]
    public void A_throw_takes_its_time(float distance, float seconds)
    {
        EnemyCharState target = range.Place(2004, distance);
        BulletState thrown = Fire(row => (row.Logic, row.PathType, row.Duration) = ("ThrowBullet", EBulletPath.Throw, 1.2f), default, 0, target)[0];
        Assert.Equal(seconds, thrown.fullDuration, 0.1f);
        Assert.False(thrown.collider!.Enabled);
    }

    /// <summary>Skills that no weapon has yet: what they send out finds its target (a fast one may circle about it), or stays on the screen until it has.</summary>
    [Theory]
    [InlineData("HomingSkill", "HomingBullet", EBulletPath.Homing, 2)]
    [InlineData("ScreenReboundSkill", "ScreenReboundBullet", EBulletPath.ScreenLine, 8)]
    public void Some_find_their_own_way(string logic, string bullet, EBulletPath path, float speed)
    {
        Bullet.Data row = BattleWorld.Battle.propertyManager.GetBulletProp(BattleWorld.Hero.Id, 100)!;
        (row.Logic, row.PathType, row.Speed, row.Duration, row.Num) = (bullet, path, speed, 3, 2);
        range.Place(2004, 4);
        range.Place(2004, -3);
        range.Host.Run(0.1);
        SkillObj skill = Logic.CreateSkill(logic);
        Skill.Data rounds = Skill.Copy(100)!;
        (rounds.Round, rounds.Anim) = (1, "");
        skill.OnInit(BattleWorld.Hero, rounds);
        skill.RefreshTarget();
        skill.OnTrigger();
        Assert.Equal(2, skill.fireBulletList.Count);
        range.Host.Run(3.2);
        Assert.Equal(2, range.Hits.Count(hit => hit.Attacker == BattleWorld.Hero));
        Assert.False(skill.isFire);
    }

    /// <summary>One that can't turn sharply circles about who stands still until its time is over, and a slow one never reaches who runs.</summary>
    [Theory, InlineData(0.8f, 0), InlineData(1.5f, 0), InlineData(3, 0), InlineData(7, 0), InlineData(2, 4)]
    public void Rockets_and_sparks_reach_their_target(float distance, float pace)
    {
        EnemyCharState target = range.Place(2001, distance);
        BuffTemplate.Data ice = BuffTemplate.Copy(21)!;
        ice.Time = -1;
        target.AddBuff(BattleWorld.Hero, null, ice);
        foreach (Bullet.Data row in Bullet.Keys.Select(static key => Bullet.Get(key)!).Where(static row => row.PathType == EBulletPath.Homing))
        {
            List<BulletState> sent = [];
            for (int i = 0; i < 60; i++) BattleWorld.Battle.bullets.AddBullet(gun, row, BattleWorld.Hero.GetPosition() + Vector2.UnitY, default, target, made: sent);
            Vector2 place = target.GetPosition();
            for (float time = 0; time < row.Duration + 0.1; time += 1 / 60f)
            {
                target.prefab.Position = place + new Vector2(pace * time, 0);
                range.Host.Frame();
            }
            target.prefab.Position = place;
            Assert.DoesNotContain(sent, static one => one.hp > 0);
        }
    }

    [Fact]
    public void Nothing_hangs_in_the_air_while_the_ship_comes()
    {
        EnemyCharState jumper = range.Place(2004, 4);
        jumper.HasGravity = false;
        jumper.SetPosition(jumper.GetPosition() + new Vector2(0, 10));
        BulletState bullet = Fire(row => (row.Speed, row.Duration) = (0, 9), Vector2.UnitX, 1)[0];
        List<ParticleSystem> smoke = [];
        PoolManager.Get(CharacterDie.Get(1)!.Prefab!, EPoolType.Battle)!.GetAllBelow(smoke);
        range.Host.Run(0.1);
        BattleWorld.Battle.GetModule<PVEManager>()!.Win();
        BulletState late = Fire(static _ => { }, Vector2.UnitX, 1)[0];
        Assert.All([bullet, late], static one => Assert.False(one.prefab!.IsActive));
        range.Host.RunUntil(() => smoke[0].Count == 0, 1);
        range.Host.RunUntil(() => !jumper.prefab.IsActive, 5);
        BattleWorld.Battle.ExitBattle();
        Assert.Empty(range.Errors);
    }

    List<BulletState> Fire(Action<Bullet.Data> change, Vector2 dir, float ahead = 0, UnitState? target = null)
    {
        Bullet.Data row = Bullet.Copy(100)!;
        row.IntervalAngle = 0;
        change(row);
        List<BulletState> made = [];
        BattleWorld.Battle.bullets.AddBullet(gun, row, BattleWorld.Hero.GetPosition() + new Vector2(ahead, 1), dir, target, made: made);
        return made;
    }
}
