namespace ConfigData;

/// <summary>Difficulties on the missions screen.</summary>
public class ChapterDiff : Table<ChapterDiff, int, ChapterDiff.Data>
{
    public class Data : Row
    {
        [Label("难度ID")] public int ID;
        [Label("名称"), TextKey] public string? Name;
        [Label("颜色")] public string? Color; // #RRGGBB
        [Label("概率")] public string? Ratio; // as it stands
        [Label("图标"), AssetPath] public string? Icon;
        [Label("解锁章节")] public int Unlock; // chapter
    }
}
