namespace ConfigData;

/// <summary>A new player's expected chance in his first PvP battles.</summary>
public class PvpWinRate1 : Table<PvpWinRate1, int, PvpWinRate1.Data>
{
    public class Data : Row
    {
        [Label("PvP虚拟场次")] public int Count; // battle
        [Label("胜率")] public float WinRate;
    }
}
