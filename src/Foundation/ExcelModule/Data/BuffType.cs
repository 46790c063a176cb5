namespace ConfigData;

/// <summary>Kinds of buffs. A unit has at most one of each kind.</summary>
public class BuffType : Table<BuffType, int, BuffType.Data>
{
    public class Data : Row
    {
        [Label("唯一id")] public int Id;
        [Label("名称"), TextKey] public string? Name;
        [Label("buff逻辑"), ClassName<BuffAttribute>] public string? Logic;
        [Label("预制体"), AssetPath] public string? Prefab;
        [Label("图标"), AssetPath] public string? Icon;
        [Label("添加buff时音效"), SoundName] public string? Sound;
        [Label("位置")] public int Pos; // 1 over the head, 2 at the feet, else at the middle
        [Label("Y轴偏移")] public float OffsetY;
        [Label("buff类型")] public int Type; // 1 harms its carrier
        [Label("不可移动")] public int CanMove; // other than 0 forbids it; the same for the next two
        [Label("不可攻击")] public int CanAttack;
        [Label("不可播放动画")] public int CanPlay;
        [Label("叠加方式")] public int StackFunc; // what a second one does: 0 starts anew, 1 adds a layer
        [Label("描述"), TextKey] public string? Desc;

        /// <summary>The buff harms its carrier.</summary>
        public bool IsHarmful => Type == 1;
    }
}
