using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Waves of tables that the test writes.</summary>
public sealed class WaveTests : IDisposable
{
    const int Mushroom = 2001;

    readonly BattleWorld world = new();
    readonly List<string> told = [];
    readonly BattleManager battle = BattleWorld.Battle;
    readonly WaveManager waves = new();
    readonly HashSet<int> known = [];
    float clock;

    public WaveTests()
    {
        battle.units.FixedUpdate(0);
        known.UnionWith(battle.units.units.Keys);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void Timed_rows_come_one_a_step_then_the_cycle_goes_round()
    {
        Plan(
            new() { ID = 2, Time = 1, Wave = 1 }, new() { ID = 1, Time = 1, Wave = 1 }, new() { ID = 3, Time = 2, Wave = 2 },
            new() { ID = 11, Time = 5, BornType = EWaveBornType.LoopAfterTime }, new() { ID = 12, Time = 20, BornType = EWaveBornType.LoopAfterTime },
            new() { ID = 13, Time = 10, BornType = EWaveBornType.LoopAfterTime });
        Assert.Equal("1:1 1:2 2:3 7:11 12:13 22:12 27:11 32:13 42:12", Fired(42.5f));
        Assert.Equal(5, waves.CurWave);

        // The hint comes once a wave, ten seconds before the next.
        Assert.Equal(4, told.Count(what => what == "hint"));
    }

    [Fact]
    public void Other_areas_and_the_extraction_hold_the_schedule()
    {
        Plan(new() { ID = 1, Time = 1 }, new() { ID = 2, Time = 1, AreaIndex = 2 }, new() { ID = 21, Time = 1, BornType = EWaveBornType.Extraction },
            new() { ID = 22, Time = 3, BornType = EWaveBornType.Extraction });
        battle.units.SetActiveAreaIndex(2);
        Assert.Equal(float.MaxValue, waves.GetNextWaveRemainTime());
        Assert.Equal("1:2", Fired(3.5f));
        battle.units.SetActiveAreaIndex(0);
        battle.data.isWaitExtraction = true;
        Assert.Equal("5:21 7:22 8:21 10:22", Fired(6.5f));
        battle.data.isWaitExtraction = false;
        Assert.Equal("11:1", Fired(2));
    }

    [Fact]
    public void A_wave_ends_when_its_enemies_are_dead_and_the_next_has_begun()
    {
        Plan(new() { ID = 1, Time = 1, Wave = 1 }, new() { ID = 2, Time = 2, Wave = 2 }, new() { ID = 3, Time = 3, Wave = 3 }, new() { ID = 4, Time = 9, Wave = 4 });
        Fired(1.5f);
        Kill(1);
        Assert.DoesNotContain("end", told);
        Fired(1);
        Assert.Single(told, "end");
        Fired(1);
        Assert.Single(told, "end");
        Kill(2);
        Assert.Equal(2, told.Count(what => what == "end"));
    }

    /// <summary>Some come while the ship is on its way, others follow the hero out of a gate.</summary>
    [Theory]
    [InlineData(EWaveBornType.Extraction, 0)]
    [InlineData(EWaveBornType.Time, 2)]
    public void Those_who_belong_to_no_wave_end_none(EWaveBornType kind, int area)
    {
        Plan(new() { ID = 1, Time = 1, Wave = 1 }, new() { ID = 2, Time = 2, Wave = 2 }, new() { ID = 21, Time = 1, Wave = 1, BornType = kind, AreaIndex = area });
        Fired(1.5f);
        Kill(1);
        Fired(1);
        Assert.Single(told, "end");
        battle.data.isWaitExtraction = kind == EWaveBornType.Extraction;
        battle.units.SetActiveAreaIndex(area);
        Assert.NotEqual("", Fired(3));
        foreach (UnitState unit in battle.units.units.Values) unit.areaIndex = 0;
        Kill(21);
        Assert.Single(told, "end");
    }

    [Fact]
    public void A_missions_enemies_come_round_after_round_and_each_is_tougher()
    {
        Plan(new() { ID = 31, Time = 1, BornType = EWaveBornType.LoopAtModTask }, new() { ID = 32, Time = 3, BornType = EWaveBornType.LoopAtModTask });
        Assert.Equal("", Fired(4));
        waves.StartModTask(new() { WaveHpDelta = 0.5f });
        Assert.Equal("5:31 7:32 8:31 10:32 11:31", Fired(7.5f));
        EnemyCharState[] same = [.. battle.units.units.Values.OfType<EnemyCharState>().Where(static enemy => enemy.wave?.ID == 31).OrderBy(static enemy => enemy.Id)];
        float first = same[0].wave!.HpDelta;
        for (int round = 0; round < 3; round++) Assert.Equal((first + 0.5f * round) / first, (float)same[round].chaProp.hp / same[0].chaProp.hp, 0.02f);
    }

    [Theory]
    [InlineData(EParamType.UnlockRoomId, 7, MessageConst.UnlockRoom, 6, 7)]
    [InlineData(EParamType.UnlockBlock, 4, MessageConst.UnlockBlock, 3, 4)]
    public void A_condition_lets_its_boss_come_once(EParamType condition, int wanted, int message, int wrong, int right)
    {
        WaveCondition.Get(3001)!.Condition1 = condition;
        WaveCondition.Get(3001)!.Condition1Arg1 = [wanted];
        Plan(new WaveTemplate.Data { ID = 5, BornType = EWaveBornType.Condition, Character = 3001 });
        Assert.Equal((0, 1), waves.GetWaveKillProgress());
        MessageCenter.Broadcast(message, [wrong]);
        Assert.Equal("", Fired(0.1f));
        MessageCenter.Broadcast(message, [right]);
        MessageCenter.Broadcast(message, [right]);
        Assert.Equal("0:5", Fired(0.1f));
        Kill(5);
        Assert.Equal((1, 1), waves.GetWaveKillProgress());
    }

    /// <summary>Writes these rows into the map's table and lets a new module read it. Nobody else moves time on.</summary>
    void Plan(params WaveTemplate.Data[] rows)
    {
        battle.GetModule<WaveManager>()!.ExitBattle();
        string table = battle.data.mapConfig.WaveTemplate!;
        int next = 0;
        foreach (int key in WaveTemplate.GetKeys(table)!)
        {
            WaveTemplate.Data row = WaveTemplate.Get(table, key)!;
            row.BornType = EWaveBornType.None;
            if (next == rows.Length) continue;
            WaveTemplate.Data wanted = rows[next++];
            (row.ID, row.Time, row.AreaIndex, row.Wave, row.BornIds, row.Count) = (wanted.ID, wanted.Time, wanted.AreaIndex, wanted.Wave, [11], new(1, 0));
            row.BornType = wanted.BornType == EWaveBornType.None ? EWaveBornType.Time : wanted.BornType;
            row.Character = wanted.Character == 0 ? Mushroom : wanted.Character;
        }
        MessageCenter.Register(MessageConst.WaveHint, _ => told.Add("hint"));
        MessageCenter.Register(MessageConst.BattleWaveEnd, _ => told.Add("end"));
        waves.Init(battle.data.args);
    }

    /// <summary>Moves the waves on and tells which rows fired, and when.</summary>
    string Fired(float seconds)
    {
        List<string> fired = [];
        for (float end = clock + seconds; clock < end; clock += Time.Step)
        {
            waves.FixedUpdate(Time.Step);
            battle.units.FixedUpdate(0);
            foreach (EnemyCharState enemy in battle.units.units.Values.OfType<EnemyCharState>())
                if (known.Add(enemy.Id) && enemy.wave is { } row) fired.Add($"{clock + Time.Step:0}:{row.ID}");
        }
        return string.Join(' ', fired);
    }

    void Kill(int row)
    {
        foreach (EnemyCharState enemy in battle.units.units.Values.OfType<EnemyCharState>().Where(enemy => enemy.wave?.ID == row).ToArray()) enemy.Kill();
    }
}
