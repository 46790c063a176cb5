namespace ConfigData;

/// <summary>Experience for the player's levels.</summary>
public class PlayerLevelup : Table<PlayerLevelup, int, PlayerLevelup.Data>
{
    public class Data : Row
    {
        [Label("等级")] public int Level;
        [Label("本级升级经验")] public int Exp; // from this level to the next
    }
}
