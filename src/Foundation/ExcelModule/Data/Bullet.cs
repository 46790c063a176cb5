namespace ConfigData;

/// <summary>What an attack sends out. Upgrades are added to the main row of their bullet.</summary>
public class Bullet : VariantTable<Bullet, Bullet.Data>
{
    public static int GetBulletId(int keyId) => Rows[keyId].BulletId;

    public class Data : VariantRow
    {
        [Label("子子弹id")] public int KeyId;
        [Label("主子弹id")] public int BulletId;
        [Label("主属性")] public bool Main;
        [Label("技能表现逻辑"), ClassName<BulletAttribute>] public string? Logic;
        [Label("子弹路径")] public EBulletPath PathType;
        [Label("旋转类型")] public EBulletRotate RotateType;
        [Label("转速")] public float RotateSpeed; // turns a second
        [Label("转速2")] public float RotateSpeed2;
        [Label("子弹预制"), AssetPath] public string? Prefab;
        [Label("子弹数量")] public int Num;
        [Label("齐射数量")] public int VolleyNum; // further bullets side by side
        [Label("间隔角度")] public float IntervalAngle; // degrees between two of a shot
        [Label("间隔角度整体旋转")] public float IntervalAngleExt; // degrees by which the whole fan turns
        [Label("生命周期")] public float Duration; // seconds
        [Label("伤害间隔")] public float AtkInterval; // seconds
        [Label("子弹命中音效"), SoundName] public string? HitSound;
        [Label("子弹命中特效"), AssetPath] public string? HitEffect;
        [Label("子弹移速")] public float Speed;
        [Label("穿透概率")] public float PassRatio; // chance
        [Label("穿透次数")] public int PassNum; // enemies that it goes through
        [Label("穿透递减")] public float PassAttenuation; // share of the damage lost at each
        [Label("攻击相同目标的间隔")] public float SameHitInterval; // seconds
        [Label("爆炸Id"), Key<Bomb>] public int[] BombIds = [];
        [Label("陷阱Id"), Key<Trap>] public int[] TrapIds = [];
        [Label("目标Buff"), Key<BuffTemplate>] public int[] TargetBuffIds = [];
        [Label("参数"), Parameters] public string[] Param = []; // later texts win

        internal override int GroupId => BulletId;
        internal override bool IsMain => Main;

        /// <summary>Adds the upgrade to the first row, which must be a copy.</summary>
        public static Data operator +(Data a, Data b)
        {
            a.Logic = Newer(a.Logic, b.Logic);
            if (b.PathType != 0) a.PathType = b.PathType;
            if (b.RotateType != 0) a.RotateType = b.RotateType;
            a.RotateSpeed += b.RotateSpeed;
            a.Prefab = Newer(a.Prefab, b.Prefab);
            a.Num += b.Num;
            a.VolleyNum += b.VolleyNum;
            a.IntervalAngle += b.IntervalAngle;
            a.IntervalAngleExt += b.IntervalAngleExt;
            a.Duration += b.Duration;
            a.AtkInterval += b.AtkInterval;
            a.HitSound = Newer(a.HitSound, b.HitSound);
            a.HitEffect = Newer(a.HitEffect, b.HitEffect);
            a.Speed += b.Speed;
            a.PassRatio += b.PassRatio;
            a.PassNum += b.PassNum;
            a.PassAttenuation += b.PassAttenuation;
            a.SameHitInterval += b.SameHitInterval;
            a.BombIds = ExcelManager.Concat(a.BombIds, b.BombIds);
            a.TrapIds = ExcelManager.Concat(a.TrapIds, b.TrapIds);
            a.TargetBuffIds = ExcelManager.Concat(a.TargetBuffIds, b.TargetBuffIds);
            a.Param = ExcelManager.Concat(a.Param, b.Param);
            return a;
        }
    }
}
