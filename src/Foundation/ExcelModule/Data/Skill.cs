namespace ConfigData;

/// <summary>When and how a unit attacks. Rows that are not <see cref="Data.Main"/> are upgrades, added to the main row of their skill.</summary>
public class Skill : VariantTable<Skill, Skill.Data>
{
    public static int GetSkillId(int keyId) => Rows[keyId].SkillId;

    public class Data : VariantRow
    {
        [Label("子技能id")] public int KeyId;
        [Label("主技能id")] public int SkillId;
        [Label("主属性")] public bool Main;
        [Label("系")] public int Series; // element, from ESeriesType
        [Label("技能表现逻辑"), ClassName<SkillAttribute>] public string? Logic;
        [Label("所属主技能id"), Key<Skill>] public int TypeSkillId; // the weapon to which it belongs; 0 when it is one itself
        [Label("名称"), TextKey] public string? Name;
        [Label("在UI中显示")] public bool UIShow; // has an icon in the battle
        [Label("触发概率")] public float Ratio; // chance
        [Label("动画")] public string? Anim;
        [Label("动画加快")] public float AnimSpeed; // more is slower
        [Label("寻敌类型")] public EFindTarget[] FindType = []; // round by round; the last goes on
        [Label("触发检查类型")] public ECheckTrigger[] CheckTrigger = []; // all of them must hold
        [Label("近战是否是范围伤害")] public bool Aoe;
        [Label("技能首轮CD")] public float FirstCd; // seconds
        [Label("技能冷却")] public float Cd; // seconds
        [Label("技能冷却加成")] public float CdDelta; // -0.2 makes it a fifth quicker
        [Label("攻击倍率")] public float Atk; // multiples of the owner's attack
        [Label("攻击倍率1")] public float Atk1; // and of that once more
        [Label("寻敌范围")] public float FindRange;
        [Label("攻击范围")] public float AtkRange;
        [Label("与怪物的距离")] public float NearRange; // closer than this an enemy doesn't come
        [Label("技能回合")] public int Round; // shots or waves in a row
        [Label("回合间隔")] public float RoundInterval; // seconds
        [Label("暴击率")] public float CritRatio;
        [Label("暴击伤害")] public float Crit;
        [Label("自身Buff"), Key<BuffTemplate>] public int[] SelfBuffIds = [];
        [Label("目标Buff"), Key<BuffTemplate>] public int[] TargetBuffIds = [];
        [Label("击退概率")] public float RepelRatio;
        [Label("击退速度")] public float RepelSpeed;
        [Label("持续时间")] public float Time;
        [Label("子弹Id"), Key<Bullet>] public int BulletKeyId;
        [Label("子弹缩放")] public float BulletScale;
        [Label("子弹Y轴偏移")] public float BulletOffsetY;
        [Label("召唤器"), Key<Summoner>] public int SummonerKeyId;
        [Label("攻击音效"), SoundName] public string? AtkSound;
        [Label("攻击特效"), AssetPath] public string? AtkEffect;
        [Label("未击中特效"), AssetPath] public string? MissEffect;
        [Label("子弹壳特效"), AssetPath] public string? ShellEffect;
        [Label("参数"), Parameters] public string[] Param = []; // later texts win

        internal override int GroupId => SkillId;
        internal override bool IsMain => Main;

        /// <summary>Adds the upgrade to the first row, which must be a copy.</summary>
        public static Data operator +(Data a, Data b)
        {
            if (b.Series > 0) a.Series = b.Series;
            a.Logic = Newer(a.Logic, b.Logic);
            if (b.TypeSkillId > 0) a.TypeSkillId = b.TypeSkillId;
            a.Name = Newer(a.Name, b.Name);
            a.UIShow |= b.UIShow;
            a.Ratio += b.Ratio;
            a.Anim = Newer(a.Anim, b.Anim);
            a.AnimSpeed += b.AnimSpeed;
            a.FindType = ExcelManager.Concat(a.FindType, b.FindType);
            a.CheckTrigger = ExcelManager.Concat(a.CheckTrigger, b.CheckTrigger);
            a.Aoe |= b.Aoe;
            a.FirstCd += b.FirstCd;
            a.Cd += b.Cd;
            a.CdDelta += b.CdDelta;
            a.Atk += b.Atk;
            a.Atk1 += b.Atk1;
            a.FindRange += b.FindRange;
            a.AtkRange += b.AtkRange;
            a.NearRange += b.NearRange;
            a.Round += b.Round;
            a.RoundInterval = MathF.Max(a.RoundInterval + b.RoundInterval, 0);
            a.CritRatio += b.CritRatio;
            a.Crit += b.Crit;
            a.SelfBuffIds = ExcelManager.Concat(a.SelfBuffIds, b.SelfBuffIds);
            a.TargetBuffIds = ExcelManager.Concat(a.TargetBuffIds, b.TargetBuffIds);
            a.RepelRatio += b.RepelRatio;
            a.RepelSpeed += b.RepelSpeed;
            a.Time += b.Time;
            if (b.BulletKeyId > 0) a.BulletKeyId = b.BulletKeyId;
            a.BulletScale += b.BulletScale;
            a.BulletOffsetY += b.BulletOffsetY;
            if (b.SummonerKeyId > 0) a.SummonerKeyId = b.SummonerKeyId;
            a.AtkSound = Newer(a.AtkSound, b.AtkSound);
            a.AtkEffect = Newer(a.AtkEffect, b.AtkEffect);
            a.MissEffect = Newer(a.MissEffect, b.MissEffect);
            a.ShellEffect = Newer(a.ShellEffect, b.ShellEffect);
            a.Param = ExcelManager.Concat(a.Param, b.Param);
            return a;
        }
    }
}
