namespace ConfigData;

/// <summary>How clips may overlap. A clip without a row plays as often as it is asked for.</summary>
public class Sound : Table<Sound, string, Sound.Data>
{
    public class Data : Row
    {
        [Label("音乐名")] public string? Name;
        [Label("是否唯一")] public bool IsOnly; // never twice at the same time
        [Label("是否重新播放,唯一的才能重复播放")] public bool IsReplay; // of such a clip the newer request wins, instead of the older
    }
}
