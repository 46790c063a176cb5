namespace Quelto.ZIF.Internal;

/// <summary>What the ad network is told about one format of adverts: in this run, unless a line says otherwise.</summary>
sealed class ZifFormatSignals
{
    /// <summary>Of the latest request.</summary>
    public string? ImpressionId;

    /// <summary>The number of the advert that will load next.</summary>
    public int LoadIndex = 1;

    /// <summary>Since the installation.</summary>
    public int ClickCount;

    public double SessionRevenue;

    /// <summary>Since the installation.</summary>
    public double TotalRevenue;

    // The advert that was shown last, and what it has earned.
    public double Cpm;
    public bool IsClicked;
    public string? ReviewCreativeId;
    public string? PromotedAppId;
}
