namespace ConfigData;

/// <summary>A card that comes with a pet's quality.</summary>
public sealed class PropertyUnlock
{
    public EQuality unlockQuality;
    public int chooseId;
    public string name = "";
}
