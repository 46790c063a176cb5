using Quelto.Norvek.Storage;

/// <summary>The dice board.</summary>
[StorageObject("SaveDiceGameData", false, false)]
public sealed class SaveDiceGameData : SaveBaseData<SaveDiceGameData>
{
    public int boardIndex;
    public int owedRatio; // of a roll whose landing isn't paid yet
}
