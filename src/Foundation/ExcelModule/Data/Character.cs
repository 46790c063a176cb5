namespace ConfigData;

/// <summary>Everybody and everything that stands in a battle as a unit: its side, behaviour, looks and base stats.</summary>
public class Character : Table<Character, int, Character.Data>
{
    public class Data : Row
    {
        [Label("角色id")] public int Id;
        [Label("名字"), TextKey] public string? Name;
        [Label("种族")] public ERace Race;
        [Label("角色类型")] public ECharType Type;
        [Label("怪物类型")] public EEnemyType EnemyType; // also the place in lists that have one value a rank
        [Label("逻辑类"), ClassName<CharAttribute>] public string? Logic;
        [Label("Spine资源路径"), AssetPath] public string? SpineAsset;
        [Label("模型"), AssetPath] public string? Prefab;
        [Label("全身像图标"), AssetPath] public string? Icon;
        [Label("头像图标"), AssetPath] public string? Icon2;
        [Label("描述"), TextKey] public string? Desc;
        [Label("缩放")] public float Scale;
        [Label("降落速度")] public Float2 ParadropSpeed; // from, to
        [Label("是否有出生动画")] public bool HasBornAnim;
        [Label("是否有皮肤")] public bool HasSkin; // wears the suit that the player chose
        [Label("基础属性"), Key<CharacterProperty>] public int[] BaseProperty = []; // their sum is what the unit begins with
        [Label("最大移动速度")] public float MaxSpeed;
        [Label("死亡效果"), Key<CharacterDie>] public int DieId;
        [Label("不会被攻击")] public bool AtkIgnored;
        [Label("run动画数量")] public int RunCount; // it has the animations "run1" to this number and picks one
        [Label("怪物生命成长系数")] public float EnemyHpDelta; // hit points for each level above the first, as a share
        [Label("对受到的buffId时间减免"), Key<BuffType>] public int[] BuffId = []; // buff types that last longer or shorter on it
        [Label("对受到的buffId减免比例")] public float[] BuffIdTimeReduce = []; // by this share: -0.5 halves the time, -1 makes immune
        [Label("受到buff的最大时间"), Key<BuffType>] public Int2[] BuffMaxTime = []; // buff type, seconds
        [Label("参数"), Parameters] public string? Param; // for the behaviour

        /// <summary>The base stats, added up anew each time.</summary>
        public CharacterProperty.Data Property => CharacterProperty.Sum(BaseProperty);

        /// <summary>The skills of the base stats; null in place of one that doesn't exist.</summary>
        public List<Skill.Data?> Skills => [.. Property.Skills.Select(Skill.Get)];
    }
}
