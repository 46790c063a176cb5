/*
 * Binds the dice board's saved data to a manager, whose IsOpen is constantly false.
 */
namespace GamePlay.Manager;

/// <summary>The dice board.</summary>
public sealed class DiceGameManager : SingletonMgr<DiceGameManager, SaveDiceGameData>, IBaseMgr
{
    public bool IsOpen => false;

    public void Init() { }

    public void Destroy() { }
}
