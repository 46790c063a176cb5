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

    /// <summary>For the reports: "replay" for an earlier chapter, else "normal".</summary>
    public string mode = "normal";
}
