namespace ConfigData;

/// <summary>Skills that call helpers. Upgrades are added to the main row of their summoner.</summary>
public class Summoner : VariantTable<Summoner, Summoner.Data>
{
    public static int GetSummonerId(int keyId) => Rows[keyId].SummonerId;

    public class Data : VariantRow
    {
        [Label("召唤器id")] public int KeyId;
        [Label("召唤器id")] public int SummonerId;
        [Label("主属性")] public bool Main;
        [Label("逻辑类"), ClassName<SummonerAttribute>] public string? Logic;
        [Label("是否需要目标")] public bool HasTarget;
        [Label("召唤物"), Key<Character>] public int[] CharIds = [];
        [Label("移除召唤物"), Key<Character>] public int[] RemoveIds = []; // each takes one of its kind out of the list above
        [Label("每次召唤")] public int Num;
        [Label("最大召唤数")] public int Max;
        [Label("召唤方式")] public ESummonType SummonType;
        [Label("间隔")] public float Interval; // seconds
        [Label("召唤音效"), SoundName] public string? SummonSound;

        internal override int GroupId => SummonerId;
        internal override bool IsMain => Main;

        /// <summary>Adds the upgrade to the first row, which must be a copy.</summary>
        public static Data operator +(Data a, Data b)
        {
            a.Logic = Newer(a.Logic, b.Logic);
            a.HasTarget |= b.HasTarget;
            a.CharIds = ExcelManager.Concat(a.CharIds, b.CharIds);
            a.RemoveIds = ExcelManager.Concat(a.RemoveIds, b.RemoveIds);
            a.Num += b.Num;
            a.Max += b.Max;
            if (b.SummonType != 0) a.SummonType = b.SummonType;
            a.Interval += b.Interval;
            return a;
        }
    }
}
