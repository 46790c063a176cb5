namespace ConfigData;

/// <summary>News of each version, page by page.</summary>
public class VersionTips : Table<VersionTips, int, VersionTips.Data>
{
    public class Data : Row
    {
        [Label("ID")] public int Id;
        [Label("版本号")] public string? Version;
        [Label("排序key")] public int Sort;
        [Label("功能ID")] public EFunction Func; // without it the page is left out
        [Label("标题"), TextKey] public string? Tittle;
        [Label("标题2"), TextKey] public string? Tittle2;
        [Label("内容1"), TextKey] public string? Content;
        [Label("内容2"), TextKey] public string? Content2;
        [Label("图片路径"), AssetPath] public string? ContentImage;
    }
}
