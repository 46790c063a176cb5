/*
 * Rows come from the document ExcelAvatarFrameData on first use, each cell going to the public
 * field of the same name.
 */
namespace ConfigData;

/// <summary>Frames around the portrait.</summary>
public class AvatarFrame : Table<AvatarFrame, int, AvatarFrame.Data>
{
    public class Data : Row
    {
        [Label("头像框ID")] public int Id;
        [Label("图片名"), AssetPath] public string? Name;
        [Label("描述"), TextKey] public string? Desc;
        [Label("解锁条件")] public int[] Condition = []; // kind of condition, target
        [Label("解锁条件参数")] public string? Param;
    }
}
