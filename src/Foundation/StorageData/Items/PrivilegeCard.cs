using Newtonsoft.Json;

namespace Structure;

/// <summary>A card with privileges for a time.</summary>
public sealed class PrivilegeCard : SavedItem
{
    public int id;
    public long endTime; // Unix seconds, -1 for none
    public bool got; // today's reward

    [JsonIgnore] public EPrivilegeCardType type => (EPrivilegeCardType)id;
}
