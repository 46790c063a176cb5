/*
 * Ties the pass save data to the shared manager lifecycle, whose hooks do nothing here.
 */
namespace GamePlay.Manager;

/// <summary>Passes and their rewards.</summary>
public sealed class LevelPassManager : SingletonMgr<LevelPassManager, ServerPassData>, IBaseMgr
{
    public void Init() { }

    public void LaterInit() { }

    public void Destroy() { }
}
