namespace ConfigData;

/// <summary>What lies on the ground and hurts. Upgrades are added to the main row of their trap.</summary>
public class Trap : VariantTable<Trap, Trap.Data>
{
    public static int GetTrapId(int keyId) => Rows[keyId].TrapId;

    public class Data : VariantRow
    {
        [Label("陷阱Id")] public int KeyId;
        [Label("陷阱Id")] public int TrapId;
        [Label("主属性")] public bool Main;
        [Label("爆炸表现逻辑"), ClassName<TrapAttribute>] public string? Logic;
        [Label("预制体"), AssetPath] public string? Prefab;
        [Label("层级")] public int Layer; // 2 draws it over the units
        [Label("概率")] public float Ratio; // chance
        [Label("创建时是否有伤害")] public bool CreateHit; // hurts as soon as it lies there
        [Label("伤害倍率")] public float TrapAtk;
        [Label("陷阱范围")] public float TrapRange; // size of the template
        [Label("最多受击目标")] public int MaxTarget;
        [Label("生命周期")] public float LifeTime; // seconds
        [Label("伤害间隔")] public float AtkInterval; // seconds
        [Label("自身Buff"), Key<BuffTemplate>] public int[] SelfBuffIds = [];
        [Label("目标Buff"), Key<BuffTemplate>] public int[] TargetBuffIds = [];
        [Label("陷阱音效"), SoundName] public string? TrapSound;
        [Label("命中特效"), AssetPath] public string? HitEffect;
        [Label("参数"), Parameters] public string[] Param = []; // later texts win

        internal override int GroupId => TrapId;
        internal override bool IsMain => Main;

        /// <summary>Adds the upgrade to the first row, which must be a copy.</summary>
        public static Data operator +(Data a, Data b)
        {
            a.Logic = Newer(a.Logic, b.Logic);
            a.Prefab = Newer(a.Prefab, b.Prefab);
            if (b.Layer > 0) a.Layer = b.Layer;
            a.Ratio += b.Ratio;
            a.CreateHit |= b.CreateHit;
            a.TrapAtk += b.TrapAtk;
            a.TrapRange += b.TrapRange;
            a.MaxTarget += b.MaxTarget;
            a.LifeTime += b.LifeTime;
            a.AtkInterval += b.AtkInterval;
            a.SelfBuffIds = ExcelManager.Concat(a.SelfBuffIds, b.SelfBuffIds);
            a.TargetBuffIds = ExcelManager.Concat(a.TargetBuffIds, b.TargetBuffIds);
            a.TrapSound = Newer(a.TrapSound, b.TrapSound);
            a.HitEffect = Newer(a.HitEffect, b.HitEffect);
            a.Param = ExcelManager.Concat(a.Param, b.Param);
            return a;
        }
    }
}
