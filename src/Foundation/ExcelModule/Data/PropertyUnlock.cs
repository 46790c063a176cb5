namespace ConfigData;

/// <summary>A card that comes with a pet's quality.</summary>
public sealed class PropertyUnlock
{
    public EQuality unlockQuality;
    public int chooseId;

    /// <summary>The card that its owner gets with it; 0 for none. The same one when it is for him alone.</summary>
    public int ownerChooseId;
    public string name = "";
}
