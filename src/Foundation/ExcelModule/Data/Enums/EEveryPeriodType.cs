namespace ConfigData;

/// <summary>How often an offer comes back.</summary>
public enum EEveryPeriodType
{
    All = 0,
    EveryDay = 1,
    EveryWeek = 2,
    EveryMonth = 3,
    DailyOffer = 4,
    StoreEveryDayAll = 5, // all daily offers in one
}
