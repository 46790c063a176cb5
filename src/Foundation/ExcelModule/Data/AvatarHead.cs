/*
 * Describes each selectable portrait in a row under an int key: its pictures, its text and what
 * unlocks it.
 */
namespace ConfigData;

/// <summary>Portraits to choose from.</summary>
public class AvatarHead : Table<AvatarHead, int, AvatarHead.Data>
{
    public class Data : Row
    {
        [Label("头像ID")] public int Id;
        [Label("图片名"), AssetPath] public string? Name;
        [Label("背景图"), AssetPath] public string? Bg;
        [Label("描述"), TextKey] public string? Desc;
        /// <summary>
        /// Starts as an empty array, not null, so check the length before reading either position.
        /// </summary>
        [Label("解锁条件")] public int[] Condition = []; // kind of condition, target
        [Label("解锁条件参数")] public string? Param;
    }
}
