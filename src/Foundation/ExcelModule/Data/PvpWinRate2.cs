namespace ConfigData;

/// <summary>A player's expected chance after his first PvP battles, day by day.</summary>
public class PvpWinRate2 : Table<PvpWinRate2, int, PvpWinRate2.Data>
{
    public class Data : Row
    {
        [Label("PvP天数")] public int DayCount;
        [Label("胜率")] public float WinRate;
        [Label("最大连胜数")] public int MaxWin; // after so many wins in a row a defeat is due
        [Label("最大连败数")] public int MaxLose; // and the reverse
    }
}
