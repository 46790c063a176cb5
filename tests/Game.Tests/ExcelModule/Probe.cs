namespace Game.Tests.ExcelModule;

/// <summary>A table with a column of every kind.</summary>
public class Probe : Table<Probe, int, Probe.Data>
{
    public class Data : Row
    {
        [Label("号")] public int Id;
        [Label("名")] public string? Name;
        [Label("快")] public float Speed;
        [Label("开")] public bool Open;
        public EQuality Quality;
        public Int2 Range;
        [Label("多")] public int[] Many = [];
        public EQuality[] Grades = [];
        public Float3[] Places = [];
        public string[] Words = [];
    }
}

public class PairProbe : Table<PairProbe, (EQuality Quality, int Level), Probe.Data>;

public class EnumProbe : Table<EnumProbe, EFunction, Probe.Data>;

public class TextProbe : Table<TextProbe, string, Probe.Data>;

/// <summary>Nobody but one test touches this one, since only the first touch loads a table by itself.</summary>
public class EarlyProbe : Table<EarlyProbe, int, Probe.Data>;
