/*
 * Gives battle code one shared way to the map: its updates and pauses, spawn points, drops, ladder
 * lock, extraction and search progress. OnUpdate, OnPause, OnResume and ExitBattle follow the
 * course of the battle, while the other calls serve single events in it.
 */
namespace GamePlay.Battle;

public sealed class MapObj : SingletonMono<MapObj>
{
    /// <summary>
    /// Starts out null in spite of its type, so it has to be assigned before anything reads it.
    /// </summary>
    public SceneObject transExtraction = null!;

    public int RoomUnlockCount => throw new NotImplementedException();

    public void OnUpdate(float deltaTime) => throw new NotImplementedException();
    public void OnPause() => throw new NotImplementedException();
    public void OnResume() => throw new NotImplementedException();
    public void ExitBattle() => throw new NotImplementedException();
    public void UnlockBorn(int bornId) => throw new NotImplementedException();
    /// <summary>
    /// The answer may be null, so check it before asking the point about its room.
    /// </summary>
    public MapBorn? GetBorn(int id) => throw new NotImplementedException();
    public int CheckBornId(int[] configBornIds, int areaIndex) => throw new NotImplementedException();
    public List<MapSearchDrop> CreateDrop(int itemId, int count, Vector2 position, UnitState unit, MapSearchDrop.EAnimType animType, (bool, int) groupInfo = default) => throw new NotImplementedException();
    public void LadderLock() => throw new NotImplementedException();
    public void StartExtraction() => throw new NotImplementedException();
    public void OnExtractionArrive(Action callback) => throw new NotImplementedException();
    /// <summary>
    /// Takes the tuple in the shape that WaveManager.GetHandInData returns: both arrays may be
    /// null, and a conditionId of 0 means no condition.
    /// </summary>
    public void CheckHandIn((int[]? ids, int[]? counts, int conditionId) data) => throw new NotImplementedException();
    public (int searched, int total) GetChapterSearchProgress() => throw new NotImplementedException();
}
