/*
 * Tells task lists apart; an unset field reads None, not DailyTask.
 */
namespace ConfigData;

/// <summary>Lists of tasks.</summary>
public enum ETaskSystem
{
    None = 0,
    DailyTask = 1,
    Tutorial = 2,
    DiceGame = 3,
    PetLottery = 4,
}
