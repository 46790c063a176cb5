namespace ConfigData;

/// <summary>Who comes, where, when and how many. Each map names its own table of the family.</summary>
public class WaveTemplate : TableFamily<WaveTemplate, WaveTemplate.Data>
{
    public class Data : Row
    {
        [Label("id")] public int ID;
        [Label("时间（秒）")] public float Time; // seconds, from the start or within the loop
        [Label("所在区域")] public int AreaIndex; // area of the map whose schedule it joins
        [Label("波次")] public int Wave;
        [Label("出生位置")] public int[] BornIds = []; // spawn points
        [Label("层级,C1,C2,C3")] public EEnemyLayer Layer;
        [Label("数量范围")] public Int2 Count; // from, to; with 0 for the second always the first
        [Label("刷怪间隔范围(秒)")] public Float2 Interval; // seconds between two, likewise
        [Label("刷怪方式")] public EWaveBornType BornType;
        [Label("怪物ID"), Key<Character>] public int Character; // for a wave with a condition also its WaveCondition
        [Label("怪物血量系数")] public float HpDelta;
        [Label("怪物攻击系数")] public float AtkF;
        [Label("怪物移速系数")] public float SpeedF;
        [Label("奖励"), Key<MoneyConfig>] public Int2[] Rewards = []; // money, amount
        [Label("玩家靠近时出生")] public bool BornNearPlayer; // waits until the hero comes near
        [Label("出生点无玩家")] public bool NoPlayer; // only where the hero isn't in the room
        [Label("播放音效概率")] public float SoundRatio; // chance
        [Label("播放音效"), SoundName] public string[] SoundPool = [];

        /// <summary>What missions add while a battle runs; no column.</summary>
        public float ExtraHpDelta { get; set; }

        public float FixedHpDelta => HpDelta + ExtraHpDelta;

        protected internal override Row Clone()
        {
            Data copy = (Data)base.Clone();
            copy.ExtraHpDelta = 0;
            return copy;
        }
    }
}

public class WaveTemplate0 : Table<WaveTemplate0, int, WaveTemplate.Data>;
public class WaveTemplate1 : Table<WaveTemplate1, int, WaveTemplate.Data>;
public class WaveTemplate2 : Table<WaveTemplate2, int, WaveTemplate.Data>;
public class WaveTemplate3 : Table<WaveTemplate3, int, WaveTemplate.Data>;
public class WaveTemplate4 : Table<WaveTemplate4, int, WaveTemplate.Data>;
public class WaveTemplate5 : Table<WaveTemplate5, int, WaveTemplate.Data>;
public class WaveTemplate6 : Table<WaveTemplate6, int, WaveTemplate.Data>;
public class WaveTemplate7 : Table<WaveTemplate7, int, WaveTemplate.Data>;
public class WaveTemplate101 : Table<WaveTemplate101, int, WaveTemplate.Data>;
public class WaveTemplate999 : Table<WaveTemplate999, int, WaveTemplate.Data>;
public class WaveTemplate9996 : Table<WaveTemplate9996, int, WaveTemplate.Data>;
public class WaveTemplate9999 : Table<WaveTemplate9999, int, WaveTemplate.Data>;
