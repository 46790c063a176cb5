using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Structure;

/// <summary>The base of the objects that the save records hold.</summary>
public abstract class SavedItem
{
    /// <summary>Members that only a newer program knows: the player's other device may have written them, and gets them back.</summary>
    [JsonExtensionData] Dictionary<string, JToken>? Others { get; set; }
}
