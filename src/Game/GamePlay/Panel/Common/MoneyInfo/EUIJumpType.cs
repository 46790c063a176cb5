namespace GamePlay.Panel;

/// <summary>Where a jump can lead. Rows that tell how to get a thing have these numbers as their ids.</summary>
public enum EUIJumpType
{
    Main = 1, ChapterChest = 2, Patrol = 3, DailyTask = 4, Store = 5, PowerExchange = 6, LevelPassChapter = 7, LevelPassPlayerLv = 8, Gift3D1 = 9, Gift3D2 = 10,
    Gift3D3 = 11, StoreGem = 12, StoreGold = 13, DiceExchangeStore = 17, DiceGame = 18, CustomActivity = 23, Pvp = 24, LevelPassPower = 25, UIPetSummon = 26,
    UIPetLottery = 27, FestivalActivity = 28,
}
