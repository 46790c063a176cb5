using Quelto.Norvek.Storage;

/// <summary>Claimed steps of the passes.</summary>
[StorageObject("ServerPassData", false, false)]
public sealed class ServerPassData : SaveBaseData<ServerPassData>
{
    public Dictionary<int, List<int>> passStatus = []; // pass and its claimed points

    public override void InitFromDefaults()
    {
        passStatus = [];
    }
}
