namespace GamePlay.Manager;

/// <summary>The running festival.</summary>
public sealed class FestivalActivityManager : SingletonObject<FestivalActivityManager>
{
    /// <summary>The festival that runs now.</summary>
    public ConfigData.FestivalActivity.Data? Current => null;

    public int RemainSeconds => 0;

    public void Init() { }

    /// <summary>The survivor as he looks during the festival.</summary>
    public string ProcessSurvivorPrefabPath(string path) => path;
}
