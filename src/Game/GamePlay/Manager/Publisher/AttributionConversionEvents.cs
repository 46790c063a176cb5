namespace GamePlay.Manager;

/// <summary>Tells the advertisers' network what adverts have earned.</summary>
public static class AttributionConversionEvents
{
    public static void Init() { }
}
