namespace GamePlay.Battle;

/// <summary>What a battle is started with.</summary>
public sealed class BattleArgs
{
    public int chapterId;

    /// <summary>The hero's character.</summary>
    public int charId;

    /// <summary>The spawn point of the hero and his pets.</summary>
    public int bornId;

    public EDiff diff;
    public EBattleType battleType;

    /// <summary>Whom the player has met on the way into a match: their names, by the spawn point of each.</summary>
    public IReadOnlyDictionary<int, string> opponents = new Dictionary<int, string>();

    /// <summary>The power that the player has spent on the battle. He gets it back when that can't load.</summary>
    public int power;

    /// <summary>For the reports: "replay" for an earlier chapter, else "normal".</summary>
    public string mode = "normal";
}
