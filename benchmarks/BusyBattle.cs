using System.Numerics;
using Boot;
using ConfigData;
using Engine;
using GamePlay.Battle;

namespace Benchmarks;

/// <summary>The busiest moment of a battle, in a real map, that lasts as long as one wants to look at it.</summary>
sealed class BusyBattle : IDisposable
{
    const int Chapter = 3, Enemies = 60, Bullets = 200, Numbers = 50, PickUps = 50;

    /// <summary>No area of the map: no waves come here, and nobody but our own enemies does anything.</summary>
    const int Nowhere = -1;

    /// <summary>Lies until the hero comes, and stays when he needs none.</summary>
    const int Healing = 1021;
    const int Robot = 1801;

    /// <summary>
    /// Drones with chain lightning, lasers that jump on, robots, bolts, and clouds with lines between them: all weapons with helpers and chains.
    /// </summary>
    static readonly int[] HelperCards = [400, 403, 403, 405, 408, 700, 703, 703, 704, 800, 802, 802, 1000, 1002, 1005, 1100, 1104, 1105, 1106];

    /// <summary>After so many frames another enemy begins his way anew.</summary>
    const int Restart = 4;
    const int Unkillable = 100_000_000;

    readonly HeadlessHost host = new(contentFolder: Settings.Load().Content);
    readonly List<UnitState> enemies = [];
    readonly List<Vector2> starts = [];
    readonly PlayerCharState hero;
    readonly SkillObj gun;
    readonly Bullet.Data shot;
    readonly WaveTemplate.Data[] waves;
    float angle;
    int next, frame;

    public BusyBattle()
    {
        Log.Written += static (level, text) =>
        {
            if (level == LogLevel.Error) Console.Error.WriteLine(text);
        };
        Dice.Looks.Seed(1);
        BattleManager.FixedSeed = 1;
        GameStart.Begin(Settings.Load("--chapter", $"{Chapter}", "--adverts", "none"));
        host.WaitFor(static () => BattleManager.Instance is { inBattle: true });
        host.Run(2);
        Battle.units.SetActiveAreaIndex(Nowhere);
        // No card drops where a bomber blows himself up: its screen would hold the battle.
        Battle.data.killDropCount = KillDrop.Keys.Max();
        hero = Battle.units.GetPlayerChar()!;
        gun = hero.skills[0];
        shot = Battle.propertyManager.GetBulletProp(hero.Id, gun.Data.BulletKeyId)!;
        string table = Battle.data.mapConfig.WaveTemplate!;
        waves = [.. WaveTemplate.GetKeys(table)!.Select(key => WaveTemplate.Get(table, key)!)
            .Where(static row => row.BornIds.Length > 0 && Character.Get(row.Character)!.EnemyType != EEnemyType.Boss)];
        Settle();
    }

    static BattleManager Battle => BattleManager.Instance;

    public void Frame()
    {
        Refill();
        host.Frame();
        if (Battle is not { inBattle: true, IsPause: false }) throw new InvalidOperationException("The battle stands still.");
    }

    /// <summary>From now on the hero has helpers around him.</summary>
    public void CallHelpers()
    {
        // The bullets that fill the air would hit nobody else.
        Character.Get(Robot)!.AtkIgnored = true;
        foreach (int card in HelperCards) hero.Learn(card, true);
        // Their worst volley, for which the pools grow once more, is a minute away.
        for (int i = 0; i < 3; i++) Settle();
    }

    public void Dispose() => host.Dispose();

    public override string ToString() =>
        $"{enemies.Count} enemies, {Shown(EBattleLayer.Bullet)} bullets, {Shown(EBattleLayer.HitNum)} numbers, {Shown(EBattleLayer.SearchDrop)} pickups";

    /// <summary>Until everybody is on his way, and all pools and lists have grown.</summary>
    void Settle()
    {
        for (int i = 0; i < 1200; i++) Frame();
    }

    /// <summary>An enemy of the map's own waves, where its waves bring him.</summary>
    UnitState Spawn()
    {
        WaveTemplate.Data row = waves[next++ % waves.Length];
        UnitState enemy = Battle.units.AddChar(Character.Get(row.Character)!, new()
        {
            wave = row, bornId = row.BornIds[next % row.BornIds.Length], camp = (int)Camp.Enemy, skipBorn = true, areaIndex = Nowhere,
        })!;
        if (starts.Count < Enemies) starts.Add(enemy.GetPosition());
        return enemy;
    }

    /// <summary>Nobody is killed, and whatever is over comes anew. Some enemies end by themselves.</summary>
    void Refill()
    {
        enemies.RemoveAll(static enemy => enemy.dead);
        while (enemies.Count < Enemies) enemies.Add(Spawn());
        // Else they would all have come to him after a while.
        if (frame++ % Restart == 0) NextEnemy().SetPosition(starts[next % starts.Count]);
        Heal(hero);
        foreach (UnitState enemy in enemies) Heal(enemy);
        while (Shown(EBattleLayer.Bullet) < Bullets)
        {
            // Those that hit are gone at once: the air is only full of the others. The hero fires some at the enemies all the time.
            BulletState bullet = Battle.bullets.AddOneBullet(gun, shot, hero.GetFixedPosition(), NextDirection(), null, 0);
            bullet.camp = (int)Camp.Enemy;
            bullet.prefab!.SetParent(BattleRoot.GetLayer(EBattleLayer.Bullet), false); // where enemies' bullets fly, and are counted
        }
        if (Shown(EBattleLayer.HitNum) < Numbers) NextEnemy().ShowTips("100", default);
        if (Shown(EBattleLayer.SearchDrop) < PickUps) MapObj.CreateDrop(Healing, 1, NextEnemy().GetPosition(), null, MapSearchDrop.EAnimType.Fly);
    }

    static void Heal(UnitState unit)
    {
        unit.chaProp = unit.chaProp with { hp = Unkillable };
        unit.resource = new(Unkillable, 0);
    }

    static int Shown(EBattleLayer layer) => BattleRoot.GetLayer(layer).Children.Count;

    UnitState NextEnemy() => enemies[next++ % Enemies];

    Vector2 NextDirection()
    {
        angle += 2.4f;
        return new(MathF.Cos(angle), MathF.Sin(angle));
    }
}
