using Quelto.Norvek.Storage;

/// <summary>Claimed steps of the passes.</summary>
[StorageObject("ServerPassData", false, false)]
public sealed class ServerPassData : SaveBaseData<ServerPassData>
{
    public Dictionary<int, List<int>> passStatus = []; // pass and its claimed points
    public long festivalEnd; // of the festival whose passes these are, in Unix seconds
}
