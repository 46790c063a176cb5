namespace ConfigData;

/// <summary>Buffs as skills and effects hand them out.</summary>
public class BuffTemplate : Table<BuffTemplate, int, BuffTemplate.Data>
{
    public class Data : Row
    {
        [Label("唯一id")] public int Id;
        [Label("名称")] public string? Name;
        [Label("buff类型id"), Key<BuffType>] public int BId;
        [Label("产生概率")] public float Ratio; // chance
        [Label("效果")] public float Effect; // strength, in the terms of its type
        [Label("间隔时间")] public float Tick; // seconds; 0 never ticks
        [Label("角色属性"), Key<CharacterProperty>] public int[] CharPropertyId = [];
        [Label("技能属性"), Key<Skill>] public int[] SkillKeyIds = []; // upgrades of the carrier's skills
        [Label("持续时间")] public float Time; // seconds; below 0 it stays until somebody takes it away
        [Label("层数变化")] public int Stack; // layers that one application adds
        [Label("最大叠加层数")] public int MaxStack;
        [Label("描述参数")] public string[] DescArgs = []; // for the description of its type

        /// <summary>The stats it gives to its carrier, in a row of the caller's own.</summary>
        public CharacterProperty.Data CharProp => CharacterProperty.Sum(CharPropertyId);

        /// <summary>
        /// The stats it gives to its carrier, for a fight, which asks with every hit: only to be read, for it may be the table's own row. Null when
        /// there are none.
        /// </summary>
        public CharacterProperty.Data? CharPropToRead => CharPropertyId switch { [] => null, [int only] => CharacterProperty.Get(only), _ => CharProp };

        /// <summary>The upgrades it gives to its carrier's skills, or null when there are none.</summary>
        public Skill.Data?[]? SkillProps => SkillKeyIds is { Length: > 0 } ? Array.ConvertAll(SkillKeyIds, Skill.Get) : null;

        /// <summary>Adds a buff of the same type to the first one, which must be a copy.</summary>
        public static Data operator +(Data a, Data b)
        {
            a.Ratio += b.Ratio;
            a.Effect += b.Effect;
            a.Tick += b.Tick;
            a.CharPropertyId = ExcelManager.Concat(a.CharPropertyId, b.CharPropertyId);
            a.SkillKeyIds = ExcelManager.Concat(a.SkillKeyIds, b.SkillKeyIds);
            a.Time += b.Time;
            a.Stack += b.Stack;
            return a;
        }
    }
}
