using Quelto.Norvek.Storage;

/// <summary>How much the player has of every currency and item, and what he has claimed of the live events: neither is ever stored without the other.</summary>
[StorageObject("SaveMoneyData", false, false)]
public sealed class SaveMoneyData : SaveBaseData<SaveMoneyData>
{
    public Dictionary<int, int> moneys = [];
    public List<string> givenClaims = []; // the latest
    public Dictionary<string, Dictionary<string, int>> givenRewards = []; // what he got for the last of them, in the server's words
    public List<OpenClaim> openClaims = [];
}
