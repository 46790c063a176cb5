using Quelto.Norvek.Storage;

/// <summary>Unlocked features follow from the player's progress, so nothing is kept of them.</summary>
[StorageObject("FunctionUnlockData", false, false)]
public sealed class FunctionUnlockData : SaveBaseData<FunctionUnlockData>;
