using Quelto.Norvek.Storage;

/// <summary>Red dots are asked for anew at every start, so nothing is kept of them.</summary>
[StorageObject("SaveRedDotData", false, false)]
public sealed class SaveRedDotData : SaveBaseData<SaveRedDotData>;
