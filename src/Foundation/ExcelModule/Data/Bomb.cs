namespace ConfigData;

/// <summary>Explosions. Upgrades are added to the main row of their bomb.</summary>
public class Bomb : VariantTable<Bomb, Bomb.Data>
{
    public static int GetBombId(int keyId) => Rows[keyId].BombId;

    public class Data : VariantRow
    {
        [Label("爆炸id")] public int KeyId;
        [Label("爆炸id")] public int BombId;
        [Label("主属性")] public bool Main;
        [Label("爆炸表现逻辑"), ClassName<BombAttribute>] public string? Logic;
        [Label("爆炸预制体"), AssetPath] public string? Prefab;
        [Label("爆炸概率")] public float BombRatio; // chance
        [Label("爆炸伤害倍率,主目标")] public float BombAtk1; // multiple for whom it hits first
        [Label("爆炸伤害倍率,其他目标")] public float BombAtk2; // and for everybody around
        [Label("爆炸范围")] public float BombRange; // size of the template
        [Label("最多受击目标")] public int MaxTarget;
        [Label("自身Buff"), Key<BuffTemplate>] public int[] SelfBuffIds = [];
        [Label("目标Buff"), Key<BuffTemplate>] public int[] TargetBuffIds = [];
        [Label("爆炸音效"), SoundName] public string? BombSound;
        [Label("爆炸命中特效"), AssetPath] public string? HitEffect;

        internal override int GroupId => BombId;
        internal override bool IsMain => Main;

        /// <summary>Adds the upgrade to the first row, which must be a copy.</summary>
        public static Data operator +(Data a, Data b)
        {
            a.Prefab = Newer(a.Prefab, b.Prefab);
            a.BombRatio += b.BombRatio;
            a.BombAtk1 += b.BombAtk1;
            a.BombAtk2 += b.BombAtk2;
            a.BombRange += b.BombRange;
            a.MaxTarget += b.MaxTarget;
            a.SelfBuffIds = ExcelManager.Concat(a.SelfBuffIds, b.SelfBuffIds);
            a.TargetBuffIds = ExcelManager.Concat(a.TargetBuffIds, b.TargetBuffIds);
            a.BombSound = Newer(a.BombSound, b.BombSound);
            a.HitEffect = Newer(a.HitEffect, b.HitEffect);
            return a;
        }
    }
}
