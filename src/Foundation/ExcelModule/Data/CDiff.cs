namespace ConfigData;

/// <summary>Hit points of all enemies, chapter by chapter. Which table of the family holds for a player is a setting.</summary>
public class CDiff : TableFamily<CDiff, CDiff.Data>
{
    protected override string LogName => "ChapterDifficultyTemplate";

    public class Data : Row
    {
        [Label("章节id")] public int Id;
        [Label("怪物生命系数")] public float MstHpMultiplier;
    }
}

public class dif1 : Table<dif1, int, CDiff.Data>;
public class dif2 : Table<dif2, int, CDiff.Data>;
public class dif3 : Table<dif3, int, CDiff.Data>;
public class dif4 : Table<dif4, int, CDiff.Data>;
public class dif5 : Table<dif5, int, CDiff.Data>;
public class dif6 : Table<dif6, int, CDiff.Data>;
public class dif7 : Table<dif7, int, CDiff.Data>;
public class dif8 : Table<dif8, int, CDiff.Data>;
